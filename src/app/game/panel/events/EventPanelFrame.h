// The window that the operator's events share: up to six tabs, each with its rules, a list of rewards or a showcase, a
// status line and a button that leads to where one takes part. An event only says what its tabs hold.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/game/panel/events/TierList.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/TabGroup.h"

struct EventAction {
    std::string caption;
    ui::GoTo target = {};

    static EventAction topUp();
};

// What follows the third rule.
struct DateTail {
    std::string text;
    bool over = false;

    static DateTail expired() { return {"(当前活动已过期)", true}; }
    static DateTail today();  // month and day
};

// What a tab holds just now.
struct EventPage {
    std::array<std::string, 3> rules = {};
    DateTail tail = {};
    std::string status = {};
    std::optional<EventAction> action = {};
    RewardTiers tiers = {};
    std::function<std::shared_ptr<engine::Widget>()> showcase = nullptr;  // as a rule instead of the tiers
};

class EventPanelFrame : public FeaturePanel {
public:
    static constexpr int TABS = 6;

    engine::Widget *getActionBg() override { return view().get("ImageView_8640"); }
    void show() override { onSelect(1); }
    void refresh() override;  // the date alone: what else changes comes with update()

    void onSelect(int tab);  // from 1; builds it anew, also the current one
    void update();           // the event's state has changed
    void update(int tab);    // that of one tab has

protected:
    struct Style {
        const char *title = nullptr;  // null: the layout's
        bool compact = false;         // tabs close up
        bool clicks = false;          // a tab does, whenever it is built
        bool tapRebuilds = true;      // the current tab, too
        bool slides = true;           // rows do, when they come
    };
    EventPanelFrame(CloseCallback close, Style style);

    // By position; a tab without a caption is hidden. Until this is called they are as in the layout.
    void setTabs(const std::vector<std::string> &captions);
    void setTitle(std::string_view title) { view().setText("Label_8654", title); }
    void setStatus(std::string_view status) { view().setText("Label_PresentStatus", status); }
    void setNTips();  // of all tabs

    virtual EventPage pageOf(int tab) = 0;
    virtual int getTipsNumber(int) const { return 0; }

    TierList tiers_{*this};

private:
    void build(int tab);
    void showTexts(const EventPage &page);
    void showLastRule(const EventPage &page);
    void showContent(const EventPage &page);
    void onClickRightBottomBtn();

    const Style style_;
    ui::TabGroup tabs_;
    int tag = 0;  // the current tab; 0 before the first
    std::string tail_;
    std::optional<EventAction> action_;
    engine::Node *showcase_ = nullptr;
};
