// Items at a glance: their pictures, their cells (ui::ItemCell) and their tip, of which one is open at a time.
#pragma once

#include <memory>
#include <string>

#include "app/ui/ItemCell.h"

namespace ItemManager {

std::string iconName(int iconNumber);     // 563 gives "00563.png"
std::string getItemIconRes(int typeId);   // "", and a log line, for an unknown type
std::string getItemFrameRes(int typeId);  // by its quality
inline const char *getItemBgRes() {       // an empty place
    return "item_bg.png";
}

// Null for an unknown item.
inline std::shared_ptr<ui::ItemCell> getCommontItemView(const ui::ItemView &view) {
    return ui::ItemCell::make(view);
}

// An item of this type that nobody owns, for display. Null for an unknown type.
std::shared_ptr<NetItem> getLocalNetItem(int typeId);

struct Tip {
    std::shared_ptr<NetItem> item;
    int position = 0;  // in the main character's map; 0 also for items that the character doesn't own
    int context = 6;   // what the tip offers, see ItemTipsPanel
    std::function<void()> exchanged = nullptr, destroyed = nullptr;  // after its actions of these names
};
// The tip's window says here how it is made.
inline std::shared_ptr<engine::Node> (*makeItemTips)(const Tip &tip) = nullptr;

// False, and nothing new opens, while one is open.
bool showItemTips(engine::Node &owner, const Tip &tip);
inline bool showItemTips(engine::Node &owner, std::shared_ptr<NetItem> item, int position = 0, int context = 6) {
    return showItemTips(owner, Tip{std::move(item), position, context});
}
void clearItemTips();

// The treasure chests and their keys: bronze, silver, gold.
bool isBaoxiang(int typeId);
bool isBaoxiangYs(int typeId);
int getBaoxiangId(int pair);  // from 1; 0: no such pair
int getBaoxiangYaoshiId(int pair);

}  // namespace ItemManager
