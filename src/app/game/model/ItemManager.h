// Items at a glance: their pictures, their cells (ui::ItemCell) and their tip, of which one is open at a time.
#pragma once

#include <memory>
#include <string>

#include "app/ui/ItemCell.h"

class ItemTipsPanel;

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

// Null, and nothing new opens, while one is open. `context` tells what the tip offers, see ItemTipsPanel.
ItemTipsPanel *showItemTips(const std::shared_ptr<NetItem> &item, int position = 0, int context = 6);
void clearItemTips();

// The treasure chests and their keys: bronze, silver, gold.
bool isBaoxiang(int typeId);
bool isBaoxiangYs(int typeId);
int getBaoxiangId(int pair);  // from 1; 0: no such pair
int getBaoxiangYaoshiId(int pair);

}  // namespace ItemManager
