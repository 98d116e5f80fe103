// Makes one gem of the next grade out of three, once or for as long as the stack lasts.
#pragma once

#include "app/game/model/ItemRef.h"
#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

namespace data {
struct GemMerge;
}

class GemComposePane : public RoleTab {
public:
    explicit GemComposePane(engine::ListView *list);  // for the gems

    void update() override;
    void refresh() override;  // an automatic compose goes on with each
    void onExit() override { stop(); }

private:
    void redraw();
    void showGems();
    void showRecipe();
    const data::GemMerge *possibleMerge() const;  // null: no gems are chosen, or too few

    void chooseMaterial(ItemRef gem);
    void showSelectView();
    void compose();
    void send();
    void stop();

    ui::RowList gems_;
    ui::PopupSlot item_list_view;
    ItemRef material_, charm_;  // the charm serves one attempt
    bool automatic_ = false;
};
