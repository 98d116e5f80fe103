/*
 * Rates one category of growth at a time and lists its steps. Choosing a category rebuilds the
 * steps, forgets the shown score and calls refresh(), which rates again only if the score differs
 * from the one shown. That way repeated refreshes don't restart the bar's animation.
 */
#include "app/game/panel/rewards/CombatPowerPage.h"

#include <algorithm>

#include "engine/ui/ListView.h"
#include "engine/ui/ProgressBar.h"

namespace {

// In the order of guide::Growth.
constexpr const char *CATEGORIES[]{"Button_fabao", "Button_shenli",    "Button_yuanshen",
                                   "Button_yuyi",  "Button_zhuangbei", "Button_shenqi"};

// Ordered from the highest bound down, as the first match wins. The bounds are exclusive: 90 gets
// the second text, 91 the first. The last bound of -1 catches 0, so a score within 0 to 100 always
// finds a row.
constexpr struct Rating {
    double above;
    const char *text;
    engine::Color color;
} RATINGS[]{
    {90, "表现完美", {51, 255, 0}},
    {70, "有待提升", {0, 255, 255}},
    {40, "需要提升", {255, 241, 0}},
    {-1, "急需提升", {245, 0, 4}},
};

constexpr double FILL_SECONDS = 1;

}  // namespace

CombatPowerPage::CombatPowerPage() : view_("interface/UI_ZhanLi") {
    add(view_.take())->align({0, 0}, {0, 0});
    for (const char *button : CATEGORIES) categories_.add(view_.get(button), button);
    categories_.setSound(false);
    categories_.onSelect([this](int category) { select(guide::Growth(category)); });
    // Must follow onSelect(), whose handler fills the page for the first category.
    categories_.select(0);
}

void CombatPowerPage::select(guide::Growth growth) {
    auto *steps = view_.get<engine::ListView>("ListView_186991");
    steps->clear();
    guide::addGrowthSteps(*steps, growth);
    steps->scrollToTop();

    view_.setVisible("ImageView_Progress", guide::isRated(growth));
    // Lies outside 0 to 100, so refresh() rates the new category even if its score equals the last
    // one's.
    score_ = UNKNOWN;
    refresh();
}

void CombatPowerPage::refresh() {
    const auto growth = guide::Growth(categories_.selected());
    // One locked step brings the whole score down to 0.
    const double score = guide::hasLockedStep(growth) ? 0 : std::clamp(guide::scoreOf(growth), 0.0, 100.0);
    if (std::exchange(score_, score) != score) rate(score);
}

void CombatPowerPage::rate(double score) {
    const Rating *rating = std::ranges::find_if(RATINGS, [score](const Rating &one) { return score > one.above; });
    view_.setText("Label_State", rating->text);
    view_.setColor("Label_State", rating->color);

    auto *bar = view_.get<engine::ProgressBar>("LoadingBar_189728");
    // Ends a fill that is still running, which would otherwise move the bar along with the new
    // one.
    bar->stopAll();
    bar->setPercent(0);
    bar->run(engine::ProgressBar::fill(FILL_SECONDS, 0, score));
}
