/*
 * Shows what one grade of wedding costs and brings, and tells the matchmaker if the player chooses
 * it. make turns away unknown grades before the panel is built, the constructor fills the view
 * from GRADES, and the second button leads to choose, by way of a warning if a ring is already
 * owned.
 */
#include "app/game/panel/social/MarryRingPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/MarryPrompts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/core/Decimal.h"

namespace {

// price counts in unit: 500 with "万金币" is five million gold.
struct Grade {
    const char *title, *ring, *term;
    int price;
    const char *unit;
};
// Grade n is row n - 1, so the order of the rows must agree with the grades sent to the
// matchmaker.
constexpr Grade GRADES[]{
    {"普通婚礼", "普通结婚戒指", "三日", 500, "万金币"},
    {"高级婚礼", "高级结婚戒指", "一周", 28800, "元宝"},
    {"豪华婚礼", "豪华结婚戒指", "永久", 68800, "元宝"},
};
constexpr int PRICE_FACTOR = 3;  // its field of the marriage event

bool isGrade(int grade) {
    return grade >= 1 && grade <= int(std::size(GRADES));
}

std::shared_ptr<FeaturePanel> make(FeaturePanel::CloseCallback close, const PanelArgs &args) {
    return isGrade(args.num(1)) ? std::make_shared<MarryRingPanel>(std::move(close), args.num(0), args.num(1))
                                : nullptr;
}

const PanelRow row = panelRow<MarryRingPanel>(resmng::MARRY_RING_INFO, {.make = make});

}  // namespace

MarryRingPanel::MarryRingPanel(CloseCallback close, int npc, int grade)
    : FeaturePanel(std::move(close), "interface/UI_marriage2", "Button_CloseNpcDialog"), npc_(npc), grade_(grade) {
    // No check here: the grade must be 1 to 3, which make sees to.
    const Grade &wedding = GRADES[grade - 1];
    const std::string ring = wedding.ring, term = std::string("(") + wedding.term + ")";
    // A factor of 0.8 turns 28800 into 23040. The result is only for display, as choose sends the
    // grade and no price.
    const double price = resmng::numberRound(wedding.price * info().marry_act_info.real(PRICE_FACTOR, 1), 2);
    view().setText("Label_67967", wedding.title);
    view().setText("Label_67968", "新郎新娘皆可获得" + ring + "一枚，以及结婚礼服" + term + "或衣服婚纱" + term);
    view().setText("Label_67969", "结婚费用:" + engine::decimalText(price) + wedding.unit);
    showGift("ImageView_67966", ring);
    showGift("ImageView_67967", "新婚礼服" + term);
    showGift("ImageView_67968", "新婚婚纱" + term);

    view().onTap("Button_1", [this] { this->close(); });
    ui::onPay(view(), "Button_2", [this] {
        if (!checkIsHadRing()) return choose();
        ui::confirmThen(*this, SECOND_RING_WARNING, [this] { choose(); });
    });
}

void MarryRingPanel::showGift(const char *slot, const std::string &name) {
    ui::cellIn(*view().get(slot)).show(ui::itemNamed(name));
}

void MarryRingPanel::choose() {
    // Grade 2 is sent as "MarryType2".
    NetSend::NpcTalk(npc_, "MarryType" + std::to_string(grade_));
    close();
}

const char *weddingName(int grade) {
    return GRADES[isGrade(grade) ? grade - 1 : 0].title;
}
