/*
 * Lends one list view to two panes that take turns in filling it. Selecting a pane empties the
 * list and has the pane fill it through update(), while refresh() goes to the pane in front alone.
 */
#include "app/game/panel/character/InlayTab.h"

#include "app/game/panel/character/GemComposePane.h"
#include "app/game/panel/character/SocketPane.h"
#include "native/shared/SharedValues.h"

InlayTab::InlayTab() : RoleTab("interface/UI_XiangQian_BG") {
    auto *list = view().get<engine::ListView>("ListView_10431");
    panes_.setHost(view().get("ImageView_1806"));
    panes_.setSound(false);
    panes_.add(view().get("Button_EquipStrengthen"), "inlay", [list] { return std::make_shared<SocketPane>(list); });
    panes_.add(view().get("Button_MysStoneStren"), "compose",
               [list] { return std::make_shared<GemComposePane>(list); });
    panes_.onSelect([this, list](int) {
        // The rows of the previous pane must go before the new one fills the list, and the count
        // for the empty label is right only after that.
        list->clear();
        static_cast<RoleTab *>(panes_.page())->update();
        list->scrollToTop();
        view().setVisible("Label_none", list->count() == 0);
    });
    panes_.select(0);
}

void InlayTab::refresh() {
    static_cast<RoleTab *>(panes_.page())->refresh();
    view().setVisible("Label_none", view().get<engine::ListView>("ListView_10431")->count() == 0);
}

ItemQuery gemStore() {
    return ItemQuery::range(resmng::ITEM_XUANJING_BEGIN, resmng::ITEM_XUANJING_END);
}
