// A page of a forging window: a layout in the middle of whatever it is added to, and what all work at the forge shows.
#pragma once

#include <memory>
#include <string_view>

#include "app/ui/LayoutView.h"

namespace engine {
class ProgressBar;
}
struct NetItem;

// An item as it was when it was listed. Whatever is kept for later is an ItemRef.
using ItemEntry = std::shared_ptr<NetItem>;

class ForgePage : public engine::Node {
public:
    explicit ForgePage(std::string_view layout);

    void onEnter() override;

    virtual void update() { redraw(); }  // its tab was chosen
    virtual void redraw() {}             // shows what is true now; sends nothing and keeps the choices

    const ui::LayoutView &view() const { return view_; }

    // Sparks and a fanfare, or smoke and a jolt, on the layout's "Panel_stage".
    void showOutcome(bool success);

protected:
    void offerRules(std::string_view button, std::string ruleId);  // a row of data::ruleTexts
    bool isTicked(std::string_view checkBox) const;
    void runBar(std::string_view bar);  // fills while the hammer falls, and empties again
    void showCost(std::string_view label, int64_t cost, int64_t have) const;

private:
    void endBar(double seconds);  // full for so long, then empty

    ui::LayoutView view_;
    engine::ProgressBar *bar_ = nullptr;  // the last one that ran
};
