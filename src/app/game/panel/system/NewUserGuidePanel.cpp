/*
 * Darkens the screen and leads through the pages of one guide step, a box per page. The
 * constructor picks the step and shows its first page; each new touch goes to showTxt(), which has
 * addPage() put up the next page or, after the last, marks the guide as played and removes the
 * panel. A tagged delay makes it ignore touches while a new box is on its way.
 */
#include "app/game/panel/system/NewUserGuidePanel.h"

#include "app/game/data/Guides.h"
#include "app/ui/StyledText.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/ImageView.h"

using engine::Engine;

namespace {

constexpr engine::Color DARK{0, 0, 0, 150};
constexpr engine::Size BOX{460, 86};
constexpr float TEXT_WIDTH = 400, LINE = 26, RISE = 90;
constexpr double RISING = 0.2, APART = 0.03, BEFORE_NEXT = 0.3;
constexpr size_t SEEN_AT_ONCE = 3;
constexpr int ARRIVING = 1;

// Runs during static initialisation and fills the hook through which resmng makes this panel.
const bool made = [] {
    resmng::makeGuidePanel = [](resmng::GuideInfo info) { return std::make_shared<NewUserGuidePanel>(info); };
    return true;
}();

}  // namespace

NewUserGuidePanel::NewUserGuidePanel(resmng::GuideInfo info) : info_(info) {
    engine::coverScreen(*this);
    setName("NewUserGuidePanel");
    setFill(DARK);
    onTouch([this](const engine::Touch &touch) {
        if (touch.phase == engine::TouchPhase::Began) showTxt();
    });
    const data::Guide *guide = data::prop_guide.find(info.panel);
    if (!guide) return;
    // A guide with a single step serves whatever info.step says. Otherwise steps count from 1, and
    // a step of 0 wraps to a huge index that the next check refuses.
    size_t step = guide->steps.size() == 1 ? 0 : size_t(info.step - 1);
    if (step < guide->steps.size()) pages_ = &guide->steps[step];
    if (pages_ && !pages_->empty()) showTxt();
}

void NewUserGuidePanel::showTxt() {
    if (isRunning(ARRIVING)) return;
    if (pages_ && next_ < pages_->size()) return addPage((*pages_)[next_++]);
    resmng::setGuidePlayed(info_);
    remove();
}

void NewUserGuidePanel::addPage(const Page &page) {
    // The newest box starts first, the others 0.03 seconds apart. With three boxes the last one
    // arrives after 0.09 + 0.2 = 0.29 seconds, just before BEFORE_NEXT lets the new box appear.
    for (size_t age = 0; age < boxes_.size(); ++age)
        boxes_[age]->run(engine::sequence({engine::delay(APART * double(age + 1)), engine::moveBy(RISING, {0, RISE})}));
    if (boxes_.size() == SEEN_AT_ONCE) {
        boxes_.back()->run(engine::sequence({engine::fadeOut(RISING), engine::removeSelf()}));
        boxes_.pop_back();
    }

    auto box = std::make_shared<engine::Panel>(BOX);
    box->setBackground("#img_name_bg.png");
    engine::centerOnScreen(*box);
    // Top of a text block centred in the box: two lines reach from 43 + 26 = 69 down to 17.
    float y = BOX.height / 2 + LINE * float(page.size()) / 2;
    for (const std::string &line : page) {
        box->add(ui::styledLine(line, "@@", TEXT_WIDTH))->align({0.5, 1}, {BOX.width / 2, y});
        y -= LINE;
    }
    if (!boxes_.empty()) {
        box->setVisible(false);
        box->run(engine::sequence({engine::delay(BEFORE_NEXT), engine::show()}));
        run(engine::delay(BEFORE_NEXT), ARRIVING);
    }
    boxes_.insert(boxes_.begin(), add(std::move(box)));
}
