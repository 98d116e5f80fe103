/*
 * Draws the event window from the page that the derived class returns for a tab. A tap or onSelect
 * goes through tabs_ to build, which fetches a new page, fills in texts, list and showcase, and
 * then renews the badges. update() builds the current tab again, while refresh() redraws no more
 * than the line with the date. Tabs count from 1 here and from 0 in tabs_.
 */
#include "app/game/panel/events/EventPanelFrame.h"

#include <utility>

#include "app/game/model/OpenTimes.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "engine/ui/RichText.h"

namespace {

struct TabNames {
    const char *button, *caption;
};
// In the order of the tabs: tab 1 is the first entry, and setTabs pairs captions with it by index.
constexpr TabNames TAB_NAMES[EventPanelFrame::TABS]{
    {"Button_ChargeRebate", "Label_53844"},     {"Button_ConsumeReward", "Label_53845"},
    {"Button_StrengthenReward", "Label_53846"}, {"Button_SoulReward", "Label_53847"},
    {"Button_UltimateDragon", "Label_53848"},   {"Button_GreenHandHelp", "Label_53849"},
};
constexpr const char *POSTERS[]{"Activity_Artifact", "Activity_Mall", "Activity_Strengthen", "Activity_Treasure"};
constexpr int SHOWCASE = 55;
constexpr engine::Color RULE{183, 74, 76, 255}, RUNNING{0, 255, 0, 255}, OVER{255, 0, 0, 255};

}  // namespace

EventAction EventAction::topUp() {
    return {"立即充值", ui::GoTo::panel(resmng::BOTTOM_PAY_INFO)};
}

DateTail DateTail::today() {
    const engine::LocalTime date = resmng::serverTime();
    return {"(今天是" + std::to_string(date.month) + "月" + std::to_string(date.day) + "日)"};
}

EventPanelFrame::EventPanelFrame(CloseCallback close, Style style)
    : FeaturePanel(std::move(close), "interface/UI_SprintActivity_Bg", "Button_CloseNSActivity"), style_(style) {
    if (style.title) setTitle(style.title);
    for (const TabNames &names : TAB_NAMES) tabs_.add(view().get(names.button), names.button);
    tabs_.setSound(false);
    tabs_.setRepeat(style.tapRebuilds);
    // No tab is selected in this constructor, because build calls pageOf, which is pure virtual
    // until the derived class is under construction.
    tabs_.onSelect([this](int index) { build(index + 1); });
    view().onQuietTap("Button_NSOperation_0", [this] { onClickRightBottomBtn(); });
    for (const char *poster : POSTERS) releaseAtEnd(std::string("interface/big_pucture/") + poster + ".jpg");
}

void EventPanelFrame::setTabs(const std::vector<std::string> &captions) {
    std::vector<engine::Vec2> places;
    size_t taken = 0;
    for (size_t i = 0; i < TABS; ++i) {
        const bool shown = i < captions.size() && !captions[i].empty();
        engine::Widget *button = tabs_.button(int(i));
        // Hidden buttons leave their place here too. When compact, captions A, "" and C move C to
        // the second place; taken never passes i, so that place is already in the list.
        places.push_back(button->position());
        view().setActive(TAB_NAMES[i].button, shown);
        if (!shown) continue;
        view().setText(TAB_NAMES[i].caption, captions[i]);
        if (style_.compact) button->setPosition(places[taken++]);
    }
}

void EventPanelFrame::onSelect(int tab) {
    tabs_.select(tab - 1);
}

void EventPanelFrame::refresh() {
    if (tag == 0) return;
    // Compares with the text last drawn, so the line is fitted again only when it has changed, as
    // at midnight.
    if (const EventPage page = pageOf(tag); page.tail.text != tail_) showLastRule(page);
}

void EventPanelFrame::update() {
    update(tag);
}

void EventPanelFrame::update(int tab) {
    // A change in another tab, or before any was built, touches only the badges; build renews them
    // itself.
    if (tab == tag && tag > 0) return build(tab);
    setNTips();
}

void EventPanelFrame::build(int tab) {
    if (style_.clicks) ui::playClick();
    const EventPage page = pageOf(tab);
    showTexts(page);
    auto &list = *view().get<engine::ListView>("ListView_Content");
    // Only a change of tab sends the list to its top, so an update leaves the player where he was.
    // This needs the old tag, which is why it is set further down.
    tiers_.show(list, page.tiers, {.slides = style_.slides, .toTop = tab != tag});
    showContent(page);
    tag = tab;
    setNTips();
}

void EventPanelFrame::showTexts(const EventPage &page) {
    view().setText("Label_CurrentPointDesc", page.rules[0]);
    view().setText("Label_8652", page.rules[1]);
    showLastRule(page);
    setStatus(page.status);
    // Kept beyond the page, for the tap on the button comes later.
    action_ = page.action;
    view().setActive("Button_NSOperation_0", action_.has_value());
    if (action_) view().setText("Label_53843_0", action_->caption);
}

// The longer it is, the smaller.
void EventPanelFrame::showLastRule(const EventPage &page) {
    constexpr float LARGEST = 20, SMALLEST = 10;
    tail_ = page.tail.text;
    auto &line = *view().get<engine::RichText>("Label_97449_0");
    float font = LARGEST;
    // Goes down from 20 by one until the text fits. If it is too tall even at 10, the size drops
    // to 9 and ends the loop, and the text stays as drawn at 10.
    do {
        line.clear();
        line.addText(page.rules[2], {.color = RULE, .size = font});
        line.addText(page.tail.text, {.color = page.tail.over ? OVER : RUNNING, .size = font});
    } while (line.contentSize().height > line.size().height && --font >= SMALLEST);
}

void EventPanelFrame::showContent(const EventPage &page) {
    view().setActive("ListView_Content", !page.tiers.empty());
    view().setVisible("ImageView_93412_0", !page.tiers.empty());
    // Cleared together with the removal, so that a page without a showcase, which returns just
    // below, leaves no pointer to a removed node.
    if (showcase_) std::exchange(showcase_, nullptr)->remove();
    std::shared_ptr<engine::Widget> showcase = page.showcase ? page.showcase() : nullptr;
    if (!showcase) return;
    engine::Widget &area = *view().get("ImageView_8642");
    // Centres it: in an area of 400 by 300 its middle goes to (200, 150), less the origin from
    // which the area places its children.
    showcase->align({0.5f, 0.5f}, engine::Vec2{area.size().width / 2, area.size().height / 2} - area.childOrigin());
    showcase_ = area.add(std::move(showcase), 0, SHOWCASE);
}

void EventPanelFrame::setNTips() {
    // Asks for all six tabs, hidden ones too, so getTipsNumber must have an answer for tabs that
    // an event does not use.
    for (int tab = 1; tab <= TABS; ++tab) ui::setBadge(tabs_.button(tab - 1), getTipsNumber(tab));
}

void EventPanelFrame::onClickRightBottomBtn() {
    if (action_) action_->target.go();
}
