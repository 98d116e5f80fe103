// The four wines of the bonfire: to be bought, merged into older ones, and drunk. The server does the drinking.
#pragma once

#include <string>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class GouHuoPanel : public FeaturePanel {
public:
    explicit GouHuoPanel(CloseCallback close);

    void refresh() override;
    engine::Widget *getActionBg() override { return nullptr; }

    void update(const std::string &counter);

private:
    void fillRow(size_t grade, const ui::LayoutView &row);
    void addBuyDialog();

    ui::RowList list_item_;
    ui::PopupSlot add_dialog_;
};
