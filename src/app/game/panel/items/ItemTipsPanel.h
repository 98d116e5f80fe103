// The one window that describes an item, compares it with what the main character wears, and offers what can be done
// with it where it was touched. It is built once and never refreshed.
//
//     ItemManager::showItemTips(*this, item);      to look at it; an ItemCell does that by itself
//
//     ItemTipsPanel &tip = ItemTipsPanel::open(*this, item, 0, TipTag::GOODS);
//     tip.after(TipAction::Buy, [this, &tip] {
//         buy();
//         tip.close();
//     });
//
// Some buttons act by themselves, others only run what the opener hands in. Only 取出 closes the window by itself.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/game/panel/items/CreateItemTipsInfo.h"
#include "app/game/panel/items/TipActions.h"
#include "app/ui/FeaturePanel.h"

class ItemTipsPanel : public FeaturePanel {
public:
    // `position` is the item's in the main character's map, 0 also for items that it doesn't own. `showOnly` leaves out
    // the dimmer and the comparison. `srcid` is the id of the player who wears the item, 0 for the main character.
    explicit ItemTipsPanel(std::shared_ptr<NetItem> item, int position = 0, int context = TipTag::BAG,
                           bool showOnly = false, unsigned srcid = 0);
    static ItemTipsPanel &open(engine::Node &owner, std::shared_ptr<NetItem> item, int position = 0,
                               int context = TipTag::VIEW, unsigned srcid = 0);

    using Callback = std::function<void()>;
    void after(TipAction action, Callback callback);        // after that button's own action, if the tip has it
    void setCallBackTable(std::vector<Callback> byButton);  // the same by their order, from the top
    void setCloseCallback(Callback callback) { close_callback_ = std::move(callback); }  // instead of closing
    Callback duihuan_callback, destroy_callback;  // what the guild's 兑换 and 捐献, and what 摧毁 do

    engine::Widget *getActionBg() override { return frame_; }

    const std::shared_ptr<NetItem> net_item;
    const int pos, tag;
    const StackChoices stack;
    engine::Widget *bg_layout = nullptr;  // the dimmer
    ItemTipsPanel *my_equip = nullptr;    // the worn item beside it

private:
    void addDimmer();
    void fillFrame(const TipText &text);
    void fillFooter(const TipText &text);
    void wireButtons();
    void showMyEquick();
    void act(size_t button);
    void runOwnAction(TipAction action);
    void dismiss();

    engine::Widget *frame_ = nullptr;
    std::vector<TipAction> actions_;
    std::vector<Callback> external_tbl;
    Callback close_callback_;
};
