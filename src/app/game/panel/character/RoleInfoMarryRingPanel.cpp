/*
 * Shows how far a marriage has come and which wedding ring is worn, lets the player browse the
 * rings, and sends the two requests that raise the worn one. The worn ring and the days are worked
 * out from the role and its items at every use, not stored. The browsed ring lives in the widgets
 * and tap handlers that showRange() sets. Both ways to rise pass through whyNoRise() before
 * anything is sent.
 */
#include "app/game/panel/character/RoleInfoMarryRingPanel.h"

#include "app/game/data/RuleTexts.h"
#include "app/game/model/ItemRef.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/GoTo.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using data::WeddingRing;
using namespace resmng;

namespace {

constexpr int BY_RANK = 0, FOR_INGOTS = 1;
constexpr int SECONDS_A_DAY = 86400;
constexpr int FIRST_LEVEL_LABEL = 67804;
const ui::Destination MATCHMAKER{"v103", 57, 146};

// The way from one rank to the next, in days of marriage. The last one stays full.
struct RankStep {
    const char *from, *to;
    int begin, end;
};
// Begin and end are equal, so both the span and the days left come out as 0.
constexpr RankStep UNMARRIED{"单身贵族", "心有灵犀", 0, 0};
// Each step begins where the one before it ends, and the ends must rise, because presentStep()
// takes the first end that lies above the days.
constexpr RankStep STEPS[]{
    {"心有灵犀", "心心相印", 0, WeddingRing::DAYS[0]},
    {"心心相印", "比翼齐飞", WeddingRing::DAYS[0], WeddingRing::DAYS[1]},
    {"比翼齐飞", "矢志不渝", WeddingRing::DAYS[1], WeddingRing::DAYS[2]},
};

bool isMarried() {
    return role().mCoupleID > 0;
}

int daysMarried() {
    // Whole days only: 200000 seconds are 2 days. A negative time counts as 0.
    return isMarried() ? std::max(role().mWeddingData / SECONDS_A_DAY, 0) : 0;
}

const RankStep &presentStep() {
    if (!isMarried()) return UNMARRIED;
    // The comparison is strict, so on the very day that equals an end the next step has begun.
    // Past the last end the loop finds nothing and the last step is returned.
    for (const RankStep &step : STEPS)
        if (daysMarried() < step.end) return step;
    return STEPS[std::size(STEPS) - 1];
}

std::shared_ptr<NetItem> wornRingItem() {
    // An ordinary ring may sit in these places, so each item is tested for being a wedding ring.
    // If several are worn, the first in this order counts.
    for (int position : {ITEM_RING1_POSITION, ITEM_RING2_POSITION, ITEM_FASHION_WEDDING_RING_POSITION})
        if (auto item = ItemRef::at(position).get(); item && WeddingRing::of(item->mTypeID)) return item;
    return nullptr;
}

std::optional<WeddingRing> wornRing() {
    std::shared_ptr<NetItem> item = wornRingItem();
    return item ? WeddingRing::of(item->mTypeID) : std::nullopt;
}

// "" when the worn ring can rise.
std::string whyNoRise(std::optional<WeddingRing> ring) {
    if (!ring) return "在你身上找不到戒指";
    return ring->isHighest() ? "婚戒已达到最高级别" : "";
}

// With today's discount.
double priceOfRise() {
    // Needs a worn ring, so callers ask whyNoRise() first. The factor from the event record scales
    // the price: 0.8 turns 500 into 400.
    return wornRing()->ingotsToRise() * info().marry_act_info.real(3, 1);
}

}  // namespace

RoleInfoMarryRingPanel::RoleInfoMarryRingPanel() : RoleTab("interface/UI_marriage") {
    ui::onQuietPay(view(), "Button_level1", [this] { raiseByRank(); });
    ui::onQuietPay(view(), "Button_level2", [this] { raiseForIngots(); });
    view().onQuietTap("Button_68339", [this] { showBrief(); });
    for (int grade = 1; grade <= WeddingRing::GRADES; ++grade) {
        ui::ItemCell &cell = ui::cellIn(*view().get("ImageView_ring" + std::to_string(grade)));
        cell.show({.typeId = WeddingRing{grade, 1}.typeId()});
        ui::onQuietTap(&cell, [this, grade] { showRange({grade, 1}); });
    }
}

void RoleInfoMarryRingPanel::update() {
    // Kept apart from showRange() so that a plain refresh() leaves the ring being browsed alone.
    // With no ring worn, the range starts at a default WeddingRing.
    refresh();
    showRange(wornRing().value_or(WeddingRing()));
}

void RoleInfoMarryRingPanel::refresh() {
    const Fields &event = info().marry_act_info;
    view().setText("Label_info1", event.num(0) == 1 ? event.text(1) : "");
    view().setText("Label_info2", event.num(0) == 1 ? event.text(2) : "");
    std::shared_ptr<NetItem> ring = wornRingItem();
    view().setPicture("ImageView_67894",
                      isMarried() ? "interface/big_pucture/marriage-2.png" : "interface/big_pucture/marriage-1.png");
    ui::cellIn(*view().get("ImageView_ring")).show({.item = ring});
    ui::showItemName(view(), "Label_worn", ring ? ring->mTypeID : 0, "未佩戴婚戒");
    showRank();
}

void RoleInfoMarryRingPanel::showRank() {
    const RankStep &step = presentStep();
    // For a step from 30 to 100 days, 45 days of marriage give a span of 70 with 55 left, and the
    // bar stands at 15 of 70. Beyond the end the days left stop at 0, which keeps the bar full.
    int span = step.end - step.begin, left = std::max(step.end - daysMarried(), 0);
    view().setText("Label_67878", step.from);
    view().setText("Label_67879", step.to);
    view().setPercent("LoadingBar_67940", span - left, span);
    view().setText("Label_date", isMarried() ? "共" + std::to_string(span) + "天，还剩" + std::to_string(left) + "天"
                                             : "结婚就能激活下一等级“心有灵犀”");
}

void RoleInfoMarryRingPanel::showRange(WeddingRing chosen) {
    for (int grade = 1; grade <= WeddingRing::GRADES; ++grade)
        ui::cellIn(*view().get("ImageView_ring" + std::to_string(grade))).setSelected(grade == chosen.grade);
    for (int level = 1; level <= WeddingRing::LEVELS; ++level) {
        WeddingRing ring{chosen.grade, level};
        std::string button = "Button_" + std::to_string(level);
        // The label names run on from the first: level 1 uses Label_67804 and level 3 Label_67806.
        ui::showItemName(view(), "Label_" + std::to_string(FIRST_LEVEL_LABEL + level - 1), ring.typeId());
        view().setVisible("ImageView_dot" + std::to_string(level), level == chosen.level);
        view().get(button)->setFocused(level == chosen.level);
        // Set anew at each call, because the handler carries the grade now chosen. Otherwise a
        // level button would lead back to the grade shown before.
        view().onQuietTap(button, [this, ring] { showRange(ring); });
    }
    ui::cellIn(*view().get("ImageView_ring4")).show({.typeId = chosen.typeId()});
    ui::showItemName(view(), "Label_67803", chosen.typeId());
}

void RoleInfoMarryRingPanel::showBrief() {
    popup_.open(*this, [] {
        auto rules = std::make_shared<ui::BriefPopup>(data::ruleTexts.find("marriage")->text);
        rules->offer("找红娘", [] { ui::GoTo::walk(MATCHMAKER).go(); });
        return rules;
    });
}

void RoleInfoMarryRingPanel::raiseByRank() {
    std::optional<WeddingRing> ring = wornRing();
    // Comes before the days are compared, since the ring is dereferenced there and may be absent.
    if (std::string why = whyNoRise(ring); !why.empty()) return refuse(why);
    if (daysMarried() < ring->daysToRise()) return refuse("尚未达到升阶所需的结婚等级");
    NetSend::to_server(scriptmsg::c2s_marry_upgrade, BY_RANK);
}

void RoleInfoMarryRingPanel::raiseForIngots() {
    if (std::string why = whyNoRise(wornRing()); !why.empty()) return refuse(why);
    if (role().mVCoin < priceOfRise()) return refuse("元宝不足" + numberText(priceOfRise()));
    // A function instead of a finished text, so the ring and price are read when it is called. It
    // tests whyNoRise() again, because priceOfRise() can't do without a ring, and gives an empty
    // text if the ring can't rise.
    auto question = [] {
        return whyNoRise(wornRing()).empty() ? "确认使用" + numberText(priceOfRise()) + "元宝升级婚戒？" : "";
    };
    ui::confirmThen(*this, question, [] { NetSend::to_server(scriptmsg::c2s_marry_upgrade, FOR_INGOTS); });
}

void RoleInfoMarryRingPanel::refuse(const std::string &why) {
    // Uses the same slot as the rules of showBrief(), so the two share one place on this tab.
    popup_.open(*this, [&why] { return ui::messageBox(why); });
}
