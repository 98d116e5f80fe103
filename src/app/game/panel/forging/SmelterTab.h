// One kind of work in the smelter. The window owns the list at the left; a tab says what stands in it, hears of taps
// on it, and draws its own page. It is built when it is first chosen and keeps its choices until the window closes.
//
// A choice is an ItemRef, looked up anew before it is drawn and before it is sent: what has moved or gone is not
// chosen.
#pragma once

#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/SmelterItemList.h"

class SmelterPanel;

class SmelterTab : public ForgePage {
public:
    using ListNames = std::vector<const char *>;
    static inline const ListNames WORN_AND_BAG{"身上", "背包"}, BAG_ONLY{"背包"};

    SmelterTab(SmelterPanel &window, std::string_view layout, ListNames lists = WORN_AND_BAG);

    const ListNames &lists() const { return lists_; }
    int list() const { return list_; }  // from 0
    virtual void setList(int list) { list_ = list; }
    std::vector<SmelterItemCell> cells() const;  // of that list

    virtual void pick(const ItemEntry &item) = 0;  // a tap in the list; the window redraws afterwards
    virtual bool isPicked(const NetItem &item) const = 0;

    void itemChanged(const NetItem &item);

protected:
    virtual ItemQuery::Items candidates() const;  // the equipment that is worn, or that in the bag
    virtual bool takes(const NetItem &) const { return true; }
    virtual SmelterItemCell cellOf(const ItemEntry &item) const { return SmelterItemCell::plain(item); }
    bool showsWorn() const { return lists_ == WORN_AND_BAG && list_ == 0; }

    std::function<void()> dropping(ItemRef &choice);             // for the tap on a slot
    static void toggle(ItemRef &choice, const NetItem &tapped);  // a second tap takes a choice back

    // For requests without an answer of their own: they have succeeded when such an item arrives.
    void awaitResult(std::function<bool(const NetItem &)> isResult) { isResult_ = std::move(isResult); }

    SmelterPanel &window_;

private:
    ListNames lists_;
    int list_ = 0;
    std::function<bool(const NetItem &)> isResult_;
};
