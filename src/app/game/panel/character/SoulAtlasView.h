// The atlas of boss souls: its pages side by side, or one page with its entries, which fragments activate.
#pragma once

#include "app/game/panel/character/RoleTab.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

namespace data {
struct AtlasEntry;
struct AtlasPage;
}  // namespace data

class SoulAtlasView : public RoleTab {
public:
    SoulAtlasView();

    void update() override;  // back to the pages
    void refresh() override;

private:
    void turnTo(const data::AtlasPage *page);
    void showPage();
    void showEntry(const ui::LayoutView &row, const data::AtlasEntry &entry);
    void showListAction();
    void activate(const data::AtlasEntry &entry);

    ui::LayoutView detailPanel;
    ui::RowList pages_, entries_;
    const data::AtlasPage *page_ = nullptr;  // null: all pages show
    ui::PopupSlot refusal_{ui::PopupSlot::Replace};
};
