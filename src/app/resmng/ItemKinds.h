// What an item is, by its type id alone: its kind, where it is worn, how its quality looks.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Types.h"
#include "native/shared/SharedValues.h"

struct NetItem;

namespace resmng {

// --- kinds
bool IsDissipative(int typeId);      // consumables and everything else that is not worn
bool IsDrugDissipative(int typeId);  // what an apothecary sells
bool isMedicine(int typeId);
bool isEquipMent(int typeId);
bool isSEquip(int typeId);  // holy equipment
bool isWing(int typeId);
bool IsWeddingRing(int typeId);
bool IsSpecialRing(int typeId);
bool isArtifcatEquip(int typeId);
bool isXunBaoLing(int typeId);    // the two treasure-hunt tokens
bool isQuickUseItem(int typeId);  // the HUD offers to use a new one at once

bool isCannotDestroyItem(std::string_view name);
int BatchUseTbl(int typeId);             // how many one batch use may spend; 1 means never in a batch
int getItemStarlv(const NetItem &item);  // stars from 0 to 15

// Recycling takes points weapons and equipment on loan apart from the rest.
bool jifenwuqi(int typeId);
int xianshizhuangbei(int typeId);  // soul stones for each whole day that is left; 0 for what is not on loan
int getRecycleType(int typeId);    // 100 experience and soul stones, 101 points weapon, 102 on loan, 0 no recycling

// --- positions of the one item map
struct WornPositions {
    int first = 0, second = 0;  // 0: none; worn positions are negative
};
WornPositions get_equip_pos_by_typeid(int typeId);
bool isPosInBag(int position);
bool isPosInTreasureDepot(int position);
bool isCopyDepotBag(int position);

// --- quality: 1 white, 2 green, 3 cyan, 4 blue, 5 purple, 6 orange
int Quality2color(int quality);        // 0xRRGGBB; any other value is a colour already
bool isRareEquip(int quality);         // neither white nor green nor cyan
const char *getItemBgName(int color);  // the cell frame of a colour
engine::Color convertHexToRgb(int color);

const char *getColorById(int gemTypeId);  // the dot that stands for an inlaid gem

// --- links to items in chat lines: "name,type id"
struct ItemLink {
    std::string name;
    int typeId = 0;
};
std::optional<ItemLink> isShowItem(std::string_view text);  // nothing when it is no such link

}  // namespace resmng
