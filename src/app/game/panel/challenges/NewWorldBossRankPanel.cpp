/*
 * Keeps a damage ranking for a world boss at the side of the screen, where it can slide out of the
 * way. showWorldBossRank builds the view and moves the task list away, updateRankInfo fills it
 * from a table of damage by name, and close undoes both. Whether view_ is set tells if the ranking
 * is shown. The prize window takes its contents from local data, found by the boss's name.
 */
#include "app/game/panel/challenges/NewWorldBossRankPanel.h"

#include <algorithm>

#include "app/game/data/Bosses.h"
#include "app/game/main/InstanceOverlay.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/RankRewards.h"
#include "app/ui/Hud.h"
#include "native/role/GameRole.h"

using std::to_string;

namespace {

constexpr engine::Vec2 PLACE{6, 100};  // of its upper left corner
constexpr float WAY_OUT = 280;
constexpr double SLIDE = 0.2, MOST_DAMAGE = 1e15;
constexpr int PLACES_WITH_PRIZE = 10, MOST_ROWS = 100, SLIDING = 1;

struct Hitter {
    std::string name;
    int64_t damage;
};

int64_t wholeDamage(double damage) {
    // The cap keeps the conversion within the range of int64_t, and a value that isn't above 0,
    // NaN included, becomes 0.
    return damage > 0 ? int64_t(std::min(damage, MOST_DAMAGE)) : 0;
}

// Equal damage stays in the order of the names.
std::vector<Hitter> byDamage(const resmng::LiteralValue &damages) {
    std::vector<Hitter> hitters;
    if (!damages.isTable()) return hitters;
    // Only entries keyed by a string become hitters; anything but a table gives an empty ranking.
    for (const auto &[key, damage] : damages.table()->entries())
        if (const auto *name = std::get_if<std::string>(&key))
            hitters.push_back({*name, wholeDamage(damage->number())});
    std::stable_sort(hitters.begin(), hitters.end(), [](auto &a, auto &b) { return a.damage > b.damage; });
    return hitters;
}

std::shared_ptr<ui::Popup> prizeTiers(const data::RankPrizes *prizes) {
    auto popup = std::make_shared<ui::Popup>("interface/UI_World_Boss_3");
    ui::RowList tiers(popup->view().get<engine::ListView>("ListView_195173"),
                      ui::LayoutView("interface/UI_World_Boss_3_0").root());
    tiers.setEmptyText("没有排名奖励");
    // Without prize data no rows are made and the empty text appears. Indexes 0 to 9 are named by
    // place, and from index 10 on the row is called the prize for taking part.
    tiers.fill(prizes ? prizes->places.size() : 0, [prizes](int i, const ui::LayoutView &tier) {
        tier.setText("Label_paiming1", i < PLACES_WITH_PRIZE ? "第" + to_string(i + 1) + "名奖励" : "参与奖励");
        showRankPrizes(tier, prizes->places[size_t(i)]);
    });
    return popup;
}

const HudPartRow row = hudPartRow<NewWorldBossRankPanel>(corner::LEFT, 2);

}  // namespace

void NewWorldBossRankPanel::showWorldBossRank(const std::string &bossName) {
    // While a ranking is shown a second call does nothing, so the prize button stays with the
    // first boss until close.
    if (view_) return;
    hudPart<InstanceOverlay>()->setTasksAway(true);
    view_ = addLayout("interface/UI_World_Boss_2", {0, 1}, PLACE);
    rows_ = ui::RowList(view_.get<engine::ListView>("ListView_402967"),
                        ui::LayoutView("interface/UI_World_Boss_2_0").root());
    showBossRankFlag = true;
    view_.onQuietTap("Button_413715", [this] { HideWorldBossRank(); });
    view_.onQuietTap("Button_prize", [this, bossName] { showPrizeInfo(bossName); });
}

void NewWorldBossRankPanel::close() {
    if (!view_) return;
    prizes_.close();
    rows_ = {};
    // view_ is emptied as its root is removed, which lets a later showWorldBossRank build a new
    // one.
    std::exchange(view_, {}).root()->remove();
    hudPart<InstanceOverlay>()->setTasksAway(false);
}

void NewWorldBossRankPanel::updateRankInfo(const resmng::LiteralValue &damagesByName, double ownDamage) {
    std::vector<Hitter> hitters = byDamage(damagesByName);
    // Only the rows stop at 100. The player's own place is sought in the whole list, so someone in
    // place 140 still reads that number.
    rows_.fill(std::min<size_t>(hitters.size(), MOST_ROWS), [&](int i, const ui::LayoutView &row) {
        row.setText("Label_name", to_string(i + 1) + "、" + hitters[size_t(i)].name);
        row.setText("Label_shuliang", hitters[size_t(i)].damage);
    });
    auto own = std::find_if(hitters.begin(), hitters.end(), [](const Hitter &one) { return one.name == role().mName; });
    view_.setText("Label_shanghaishu", wholeDamage(ownDamage));
    view_.setText("Label_paimingxianshi",
                  own == hitters.end() ? "未上榜" : "第" + to_string(own - hitters.begin() + 1) + "名");
}

void NewWorldBossRankPanel::HideWorldBossRank() {
    showBossRankFlag = !showBossRankFlag;
    view_.get("Button_413715")->setMirrored(!showBossRankFlag);
    // The panel is made visible before either slide, so that it can be seen moving; arrived hides
    // it at the end if it was tucked away. Tucked away, x is 6 - 280 = -274.
    view_.setVisible("Panel_392934", true);
    engine::Vec2 place = PLACE - engine::Vec2{showBossRankFlag ? 0 : WAY_OUT, 0};
    auto arrived = [this] { view_.setVisible("Panel_392934", showBossRankFlag); };
    // A quick second tap stops the slide under way, so that two moves don't pull at the same view.
    view_.root()->stopByTag(SLIDING);
    view_.root()->run(engine::sequence({engine::moveTo(SLIDE, place), engine::call(arrived)}), SLIDING);
}

void NewWorldBossRankPanel::showPrizeInfo(const std::string &bossName) {
    prizes_.open(*this, [&] { return prizeTiers(data::rankPrizeInfo.find(bossName)); });
}
