// An item as a small square: its icon on a frame of its quality, with all marks that say more of it. A tap shows its
// tip.
//
//     row->add(ui::ItemCell::make({.typeId = 10053, .number = 3}));
//     cell->show({.item = item, .mark = ui::Mark::Better});      // one that somebody owns
//     ui::cellIn(view().get("ImageView_RewardItem1")).show(ui::itemNamed("双倍宝典", 2));
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "app/ui/Amounts.h"
#include "engine/ui/Widget.h"

namespace engine {
class ImageView;
}
struct NetItem;

namespace ui {

enum class Mark : uint8_t { None, Better, Worse };

struct ItemView {
    int typeId = 0;
    std::shared_ptr<NetItem> item = nullptr;  // one that exists: gives type, count, level, bound and broken
    int64_t number = 0;                       // instead of the item's own count
    bool bound = false;
    CountStyle count = CountStyle::Stack;
    bool stars = false;  // strengthening shines from +6
    Mark mark = Mark::None;
    bool isNew = false;
    std::vector<int> gems = {};              // type ids of those inlaid; 0 for an empty socket
    int tip = 6;                             // what the item's tip offers, see ItemTipsPanel; 0: a tap does nothing
    std::function<void()> tapped = nullptr;  // instead of the tip
    std::function<void()> exchanged = nullptr, destroyed = nullptr;  // after the tip's actions of these names
    int icon = 0;  // of a quantity that is no item, such as 伏魔值: it has no type and no tip
};
ItemView itemNamed(std::string_view displayName, int64_t number = 1);  // as texts and reward lists call it

class ItemCell : public engine::Widget {
public:
    static constexpr float SIZE = 66;

    ItemCell();                                                   // an empty place
    static std::shared_ptr<ItemCell> make(const ItemView &view);  // null for an unknown item

    bool show(const ItemView &view);  // false, and an empty place, for an unknown item
    void clear();
    int typeId() const;  // 0: empty
    void setSelected(bool selected);

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &) override {}

private:
    void addMarks();
    void addText(std::string_view text, engine::Vec2 corner, float lower = 0);
    void addPicture(std::string_view name, engine::Vec2 place, float scale = 1);
    void tapped();

    ItemView view_;
    engine::ImageView *frame_, *icon_;
    engine::Node *marks_;
};

// For an item's name: the tone of its quality that can be read on dark ground. Takes the colour of its definition.
engine::Color qualityColor(int color);

// The cell in a layout's slot, made when it is first asked for and as large as the slot.
ItemCell &cellIn(engine::Widget &slot);

}  // namespace ui
