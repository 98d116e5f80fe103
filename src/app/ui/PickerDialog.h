// Lets the player choose one of his items.
//
//     ui::showPopup(*this, std::make_shared<ui::PickerDialog>(
//         "神符", charms, [this](const std::shared_ptr<NetItem> &charm) { useCharm(charm); }));
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

struct NetItem;

namespace ui {

class PickerDialog : public Popup {
public:
    using Items = std::vector<std::shared_ptr<NetItem>>;
    // The dialog has closed when `picked` is called.
    PickerDialog(std::string_view caption, Items items, std::function<void(const std::shared_ptr<NetItem> &)> picked);

    // The player may also choose nothing, which `picked` gets as null. `current` is ticked at first.
    void allowNone(const std::shared_ptr<NetItem> &current);
    void pickAtOnce();  // a tap on a row is the choice

private:
    void showItem(const NetItem &item, const LayoutView &row) const;
    void tapped(int index);
    void mark(int index);
    void pick();

    Items items_;
    std::function<void(const std::shared_ptr<NetItem> &)> picked_;
    RowList rows_;
    int marked_ = -1;
    bool noneAllowed_ = false, atOnce_ = false;
};

}  // namespace ui
