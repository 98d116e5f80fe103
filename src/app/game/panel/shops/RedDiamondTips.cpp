/*
 * Builds a tip from one number, the level passed as the first panel argument. textOf() turns the
 * level into wording, and the constructor puts that into a scroll view of fixed size.
 */
#include "app/game/panel/shops/RedDiamondTips.h"

#include "app/ui/Backdrop.h"
#include "app/ui/UnlistedPanels.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace {

constexpr engine::Size TEXT_AREA{300, 190};

struct WeeklyGift {
    int boundIngots;
    const char *crystal;  // its grade
};
constexpr WeeklyGift GIFTS[]{{500, "一"},  {800, "二"},  {1000, "三"}, {1500, "四"},
                             {2000, "五"}, {3000, "六"}, {5000, "七"}};

// Level 0 has a text of its own; levels 1 to 7 read GIFTS one place lower, so level 3 takes
// GIFTS[2]: 1000 ingots and grade 三. A level outside the table gives an empty text instead of
// reading past the array.
std::string textOf(int level) {
    if (level == 0) return "红钻[未激活]\n成为红钻后,每周可领取丰厚奖励！";
    if (level < 0 || level > int(std::size(GIFTS))) return "";
    const WeeklyGift &gift = GIFTS[level - 1];
    return "红钻[" + std::to_string(level) + "级]\n每周可领取\n1、" + std::to_string(gift.boundIngots) +
           "绑定元宝\n2、" + gift.crystal + "品玄晶*2\n\n可在福利礼官处领取奖励";
}

const PanelRow row = unlistedPanelRow<RedDiamondTips>("RedDiamondTips");

}  // namespace

RedDiamondTips::RedDiamondTips(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Smelter_BriefBG", "Button_CloseBriefTips") {
    ui::onQuietTap(&ui::addBackdrop(*this, {0, 0, 0, 0}), [this] { this->close(); });
    auto *scroll = view().get<engine::ScrollView>("ScrollView_BriefContent");
    scroll->setSize(TEXT_AREA);

    auto *text =
        scroll->add(std::make_shared<engine::Label>(textOf(args.num(0)), 20, engine::Color{245, 211, 44, 255}));
    text->setArea({TEXT_AREA.width, 0});
    // Hung by its upper left corner from the top of the inner area, so that a short text starts at
    // the top.
    text->align({0, 1}, {0, scroll->innerSize().height});
}
