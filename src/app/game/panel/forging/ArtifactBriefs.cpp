/*
 * Builds the rule texts of the forging windows as markup strings. Small helpers colour names,
 * break them into lines and pick rows from the gear table; the three public functions join their
 * results with fixed sentences. Nothing is cached, so each call reads the tables again.
 */
#include "app/game/panel/forging/ArtifactBriefs.h"

#include "app/game/data/Artifacts.h"

namespace forging {

namespace {

using Names = std::vector<std::string>;

constexpr const char *WEAPON_PRAYER = "star";

std::string heading(const std::string &text) {
    return "<b><font size='14px'>" + text + "</font></b>\n";
}

std::string highlighted(const std::string &text) {
    return "<font color='#FFCC33'>" + text + "</font>";
}

// Ends a line after every perLine names and after the last one, so four names at three a line give
// two lines. No names give an empty text.
std::string inLines(const Names &names, size_t perLine) {
    std::string text;
    for (size_t i = 0; i < names.size(); ++i)
        text += highlighted(names[i]) + ((i + 1) % perLine == 0 || i + 1 == names.size() ? "\n" : " ");
    return text;
}

// The points both pick the gear and appear in its cost line, so a title has to fit the number
// passed with it.
std::string weaponUpgrades(const std::string &title, int points) {
    std::string text = heading(title) + "<font color='#FF6D56'>注意:升级武器成功与否,都将消耗女娲石!</font>\n";
    for (const data::PointGear &gear : data::pointGear) {
        if (gear.prayer != WEAPON_PRAYER || gear.points != points) continue;
        text += highlighted(gear.target) + "升级(" + std::to_string(gear.rate) + "%成功)\n";
        text += "需要:" + gear.id + "+" + std::to_string(points) + "BOSS积分\n";
    }
    return text + "\n";
}

std::string weaponsPrayedUpTo(int limit) {
    Names names;
    for (const data::PointGear &gear : data::pointGear)
        if (gear.prayer == WEAPON_PRAYER && gear.prayerLimit == limit) names.push_back(gear.id);
    return inLines(names, 3) + "最高祈灵属性" + std::to_string(limit) + "点\n";
}

}  // namespace

// Weapons stand by tier, armour by chain.
std::string artifactPrayerBrief() {
    Names weapons, armour;
    // The loops are nested differently on purpose: here the tier is outermost, so the first tier
    // of each weapon chain comes before any second tier. The armour loop below finishes one chain
    // before it starts the next.
    for (size_t tier = 0; tier < std::tuple_size_v<decltype(data::ArtifactChain::tiers)>; ++tier) {
        for (const data::ArtifactChain &chain : data::artifactChains)
            if (chain.isWeapon()) weapons.push_back(chain.tiers[tier].name);
    }
    for (const data::ArtifactChain &chain : data::artifactChains) {
        for (const data::ArtifactTier &tier : chain.tiers)
            if (!chain.isWeapon()) armour.push_back(tier.name);
    }
    return heading("以下积分武器祈灵极品属性") + inLines(weapons, 3) + "\n" + heading("以下积分衣服祈灵极品属性") +
           inLines(armour, 2) + "\n每次祈灵需要<span class='info'>4</span>点神器积分!";
}

std::string gearUpgradeBrief() {
    return weaponUpgrades("60级积分武器升级列表", 3000) + weaponUpgrades("70级积分武器升级列表", 4000) +
           "失败:女娲石消失,装备和积分不损失\n成功:装备的强化等级,极品属性保留";
}

std::string gearPrayerBrief() {
    const std::string terms = "每次祈灵需要3点BOSS积分\n极品属性越高成功几率就越低\n";
    // These names are written out, not read from data::pointGear as the weapons are, so a change
    // in that table has to be repeated here by hand.
    const Names armour{"傲天战甲·至尊", "神威战甲·至尊", "九幽魔袍·浑元", "玄天魔袍·浑元",
                       "太乙道袍·北冥", "元始道袍·北冥", "皓月神甲·至尊", "皓月神衣·至尊",
                       "皓月神甲·浑元", "皓月神衣·浑元", "皓月神甲·北冥", "皓月神衣·北冥"};
    return heading("积分武器祈灵极品属性") + "以下武器可以祈灵\n" + weaponsPrayedUpTo(50) + weaponsPrayedUpTo(60) +
           terms + "\n" + heading("积分衣服祈灵极品属性") + inLines(armour, 2) + terms +
           "祈灵多次为自动循环祈灵,具体扣除的积分以实际为准!";
}

}  // namespace forging
