/*
 * Lists the bag's stacks that are worth soul value, lets the player tick some and sends one charge
 * request for each ticked stack. The state lives in stacks_, filled once in the constructor; a tap
 * changes a tick there, and redraw() rebuilds the rows and the total from it.
 */
#include "app/game/panel/character/LianHunChongneng.h"

#include "app/game/data/SoulAtlas.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/panel/character/LianHun.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/ui/CheckBox.h"
#include "native/net/Protocol.h"

int64_t LianHunChongneng::Stack::value() const {
    // The count is widened before multiplying, so a large stack can't overflow a 32-bit product.
    return int64_t(count) * data::soulValueOf(item.typeId);
}

LianHunChongneng::LianHunChongneng(int entry, int room)
    : Popup("interface/UI_Lianhun_chongneng", Outside::Nothing, "Button_closesell"),
      entry_(entry),
      room_(room),
      rows_(view().get<engine::ListView>("ListView_repairlist"), view().get("ImageView_selllist")) {
    for (const auto &item : ItemQuery::bag().ofKind([](int type) { return data::soulValueOf(type) > 0; }).items())
        stacks_.push_back({ItemRef(*item), item->mNumber});
    rows_.setEmptyText("背包中没有魂魄");
    ui::onPay(view(), "Button_sell", [this] { recharge(); });
    view().onTap("Button_selectall", [this] {
        for (Stack &stack : stacks_) stack.ticked = true;
        redraw();
    });
    redraw();
}

void LianHunChongneng::redraw() {
    rows_.fill(stacks_.size(), [this](int i, const ui::LayoutView &row) {
        Stack &stack = stacks_[size_t(i)];
        ui::cellIn(*row.get("ImageView_iconboard")).show({.typeId = stack.item.typeId, .number = stack.count});
        ui::showItemName(row, "Label_itemname", stack.item.typeId, "正在获取...");
        row.setText("Label_sellmoney", stack.value());
        row.get<engine::CheckBox>("CheckBox_11461")->setSelected(stack.ticked);
        // The handler keeps a reference into stacks_, which holds because the vector doesn't grow
        // or shrink after the constructor. Adding or removing stacks later would leave it
        // dangling.
        ui::onTap(row.root(), [this, &stack] {
            stack.ticked = !stack.ticked;
            redraw();
        });
    });
    view().setText("Label_recycletitle", total());
}

int64_t LianHunChongneng::total() const {
    int64_t sum = 0;
    for (const Stack &stack : stacks_)
        if (stack.ticked) sum += stack.value();
    return sum;
}

void LianHunChongneng::recharge() {
    // Filling the entry exactly loses nothing: with room for 100, a total of 100 is sent at once
    // and 101 asks first.
    if (total() <= room_) return send();
    ui::confirmThen(*this, "充能值超过充满上限后多余魂值将会消失,继续充能?", [this] { send(); });
}

void LianHunChongneng::send() {
    for (const auto &[item, count, ticked] : stacks_) {
        // A stack may have left the bag since the window was opened or while the question stood,
        // so its existence is checked at the moment of sending.
        if (!ticked || !item.exists()) continue;
        NetSend::to_server(
            scriptmsg::c2s_lianhun, LianHun::CHARGE, entry_,
            std::to_string(item.typeId) + "#" + std::to_string(item.position) + "#" + std::to_string(count));
    }
    close();
}
