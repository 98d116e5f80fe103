// Composing: several crystals, wines or books of one type make one of the next. The player chooses the stacks. With
// the box ticked the button goes on by itself, one result a round, until something runs out.
#pragma once

#include "app/game/panel/forging/SmelterTab.h"

namespace data {
struct MergeItem;
}

class ComposeTab : public SmelterTab {
public:
    explicit ComposeTab(SmelterPanel &window);

    void setList(int list) override;
    void pick(const ItemEntry &item) override;
    bool isPicked(const NetItem &item) const override;
    void redraw() override;
    void onExit() override { stop_auto_merge(Stop::TabLeft); }

private:
    // Why composing ends, as the log has it.
    enum class Stop {
        Cancelled = 0,
        TabLeft = 1,
        Pressed = 2,
        TooFew = 3,
        TooPoor = 4,
        NothingChosen = 6,
        NoRecipe = 31
    };

    // The chosen stacks that are still there.
    struct Heap {
        int typeId = 0;
        int64_t total = 0;
        bool bound = false, unbound = false;  // some of them are
        std::string positions;                // "3,5,12"
    };
    Heap heap() const;

    ItemQuery::Items candidates() const override;
    void dropAll();

    void pressed();
    void compose();
    void round(int typeId);
    const data::MergeItem *recipeFor(const Heap &heap);  // null, and composing ends, when it can't be paid
    void send();
    bool isLooping() const;
    void stop_auto_merge(Stop reason);

    std::vector<ItemRef> picks_;  // of one type, in the order of their choice
    ForgeSlot source_, result_;
};
