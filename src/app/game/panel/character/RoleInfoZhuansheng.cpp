/*
 * Compares the character's rebirth level with the next one and sends the request to be reborn. The
 * constructor wires the buttons and fills the skill icons once, while refresh rebuilds the levels,
 * the cost and the attribute table from the role and the rebirth table. Both columns hang on one
 * lookup: nextAfter gives the next row or null, and null hides the cost, dims the rebirth button
 * and shows the label for the highest level. The previews and skill tips share one popup slot, and
 * the rule text opens apart from it.
 */
#include "app/game/panel/character/RoleInfoZhuansheng.h"

#include "app/game/data/Rebirth.h"
#include "app/game/data/RuleTexts.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/RebirthPreviews.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

using namespace resmng;
using data::RebirthLevel;

namespace {

constexpr const char *SKILL_ICONS[]{"ImageView_JiNeng", "ImageView_JiNeng_1", "ImageView_JiNeng_2"};
constexpr int STAR_UP_TAB = 7;

struct Attribute {
    const char *caption, *label;
    std::string (*text)(const RebirthLevel &row);
};
// The label named here takes the current value. The next value goes to the same name with "_1"
// added, so the layout needs both, as in Label_WLGJ and Label_WLGJ_1. The lambdas capture nothing,
// which lets them be stored as plain function pointers.
constexpr Attribute ATTRIBUTES[]{
    {"物理攻击", "Label_WLGJ", [](const RebirthLevel &row) { return rangeText(row.dc, row.dcmax); }},
    {"魔法攻击", "Label_MFGJ", [](const RebirthLevel &row) { return rangeText(row.mc, row.mcmax); }},
    {"道术攻击", "Label_DSGJ", [](const RebirthLevel &row) { return rangeText(row.sc, row.scmax); }},
    {"生命上限", "Label_SMSX", [](const RebirthLevel &row) { return std::to_string(row.hpmax) + "%"; }},
    {"魔法上限", "Label_MFSX", [](const RebirthLevel &row) { return std::to_string(row.mpmax) + "%"; }},
    {"物理防御", "Label_WLFY", [](const RebirthLevel &row) { return rangeText(row.ac, row.acmax); }},
    {"魔法防御", "Label_MFFY", [](const RebirthLevel &row) { return rangeText(row.mac, row.macmax); }},
    {"暴击几率", "Label_BJJL", [](const RebirthLevel &row) { return std::to_string(row.baojiprob) + "%"; }},
    {"暴击伤害", "Label_BJSH", [](const RebirthLevel &row) { return std::to_string(row.baojipres); }},
    {"战力提升", "Label_ZLTS", [](const RebirthLevel &row) { return std::to_string(row.fight); }},
};

// The table ends with a row that nobody can reach.
const RebirthLevel *nextAfter(const RebirthLevel *now) {
    // Levels are consecutive ids, so level 3 looks for row 4. A chance of 0 marks the closing row,
    // and it's turned into null here so that callers have a single test for "no next level".
    const RebirthLevel *next = now ? data::zhuansheng_data.find(now->id + 1) : nullptr;
    return next && next->succeed > 0 ? next : nullptr;
}

// Exactly meeting a demand is enough: with 5 stones needed, 5 in the bag give the good colour and
// 4 the bad one. The level is judged in the same way.
void showCost(const ui::LayoutView &view, const RebirthLevel &next) {
    ui::ItemView stone = ui::itemNamed("转生石");
    bool enough = ItemQuery::bag().ofType(stone.typeId).count() >= next.needstone;
    ui::cellIn(*view.get("ImageView_DaoJu")).show(stone);
    view.setText("Label_WuPin_1", "x" + std::to_string(next.needstone));
    view.setColor("Label_WuPin_1", engine::Layout::color(enough ? "good" : "bad"));
    view.setText("Label_DengJi_1", std::to_string(next.needlevel) + "级");
    view.setColor("Label_DengJi_1", engine::Layout::color(role().mLevel >= next.needlevel ? "good" : "bad"));
    view.setText("Label_JiLv_1", std::to_string(next.succeed) + "%");
}

}  // namespace

RoleInfoZhuansheng::RoleInfoZhuansheng()
    : RoleTab("interface/UI_ZhuanSheng"), attributes_(view().get("Panel_attributes")) {
    auto reborn = [] { NetSend::GetPanelActionInfo("showproperty", "panelshowproperty", "btnZS"); };
    ui::onQuietPay(view(), "Button_ZhuanSheng", reborn);
    view().onQuietTap("Button_GotoUpstar", [] { openPanel(BOTTOM_SMELTER_INFO, STAR_UP_TAB); });
    view().onQuietTap("Button_GuiZhe", [this] { showBrief(); });
    view().onQuietTap("Button_YuLan", [this] { popup_.open(*this, rebirthEquipmentPreview); });
    view().onQuietTap("Button_JiNeng", [this] { popup_.open(*this, skillBookExchange); });
    // showSkills reads just the job and a fixed table, so it runs once here and isn't repeated by
    // refresh.
    showSkills();
}

void RoleInfoZhuansheng::refresh() {
    const RebirthLevel *now = data::zhuansheng_data.find(role().mZSLevel), *next = nextAfter(now);
    view().setActive("Button_GotoUpstar", isShowSzzc(role().mLevel, info().zhuan_sheng_level));
    view().setBright("Button_ZhuanSheng", next);
    view().setVisible("Panel_cost", next);
    view().setVisible("Label_highest", !next);
    if (next) showCost(view(), *next);
    // A level without a row makes next null as well. The labels and the table below read now, so
    // they keep their former content in that case.
    if (!now) return;

    // Row 0 is the character that hasn't been reborn, so it gets words in place of a number.
    view().setText("Label_present", now->id ? std::to_string(now->id) + "转" : "未转生");
    view().setText("Label_coming", next ? std::to_string(next->id) + "转" : "");
    std::vector<ui::AttributeLine> lines;
    for (const auto &[caption, label, text] : ATTRIBUTES)
        lines.push_back({caption, text(*now), next ? text(*next) : "", label, std::string(label) + "_1"});
    attributes_.show(lines);
}

// A taoist's first skill doesn't lead to his second.
void RoleInfoZhuansheng::showSkills() {
    view().setVisible("ImageView_5", role().mJob != CARRER_DS);
    size_t place = 0;
    for (const data::RebirthSkill &skill : data::zhuansheng_skill) {
        // Skills of other jobs are skipped, and so are those beyond the last icon, which keeps the
        // index below within SKILL_ICONS.
        if (skill.job != role().mJob || place == std::size(SKILL_ICONS)) continue;
        // The increment happens here, so icons count from 0 and labels from 1: the first matching
        // skill uses SKILL_ICONS[0] and Label_skill1.
        const char *icon = SKILL_ICONS[place++];
        view().setPicture(icon, skillPicture(skill));
        view().setText("Label_skill" + std::to_string(place), skill.name);
        // The handler refers to the row in the skill table, not to a copy, so that table has to
        // outlive this tab.
        view().onQuietTap(icon, [this, &skill] { popup_.open(*this, [&skill] { return rebirthSkillTip(skill); }); });
    }
}

void RoleInfoZhuansheng::showBrief() {
    ui::showPopup(*this, std::make_shared<ui::BriefPopup>(data::ruleTexts.find("zhuansheng_desc")->text));
}
