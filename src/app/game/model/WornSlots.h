// The places where a character wears things, and the gems in them.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "native/shared/SharedValues.h"

struct WornSlot {
    int position;
    const char *label;
    const char *cell;  // its widget on the paper doll
};

// In the order of lists that show them all.
inline constexpr std::array<WornSlot, 23> WORN_SLOTS{{
    {resmng::ITEM_WEAPON_POSITION, "武器", "ImageView_Weapon"},
    {resmng::ITEM_CLOTH_POSITION, "衣服", "ImageView_Cloth"},
    {resmng::ITEM_HAT_POSITION, "头盔", "ImageView_Helmet"},
    {resmng::ITEM_NICKLACE_POSITION, "项链", "ImageView_BloodMagicStone"},
    {resmng::ITEM_GLOVE1_POSITION, "手镯", "ImageView_Wrist_L"},
    {resmng::ITEM_GLOVE2_POSITION, "手镯", "ImageView_Wrist_R"},
    {resmng::ITEM_RING1_POSITION, "戒指", "ImageView_Ring_L"},
    {resmng::ITEM_RING2_POSITION, "戒指", "ImageView_Ring_R"},
    {resmng::ITEM_BELT_POSITION, "腰带", "ImageView_Waist"},
    {resmng::ITEM_BOOT_POSITION, "靴子", "ImageView_Shoe"},
    {resmng::ITEM_CLOAK_POSITION, "翅膀", "ImageView_Wing"},
    {resmng::ITEM_HUNQI_POSITION, "魂器", "ImageView_Horcrux"},
    {resmng::ITEM_HUIZHANG_POSITION, "徽章", "ImageView_Medal"},
    {resmng::ITEM_LIGHT_CLOAK_POSITION, "光翼", "ImageView_Avatar_Wing"},
    {resmng::ITEM_FASHION_CLOTH_POSITION, "服装", "ImageView_Avatar_Cloth"},
    {resmng::ITEM_FASHION_WEAPON_POSITION, "道具", "ImageView_Avatar_Weapon"},
    {resmng::ITEM_FASHION_WEDDING_RING_POSITION, "婚戒", "ImageView_Avatar_wedding"},
    {resmng::ITEM_FASHION_SPECIAL_RING_POSITION, "特戒", "ImageView_Avatar_special"},
    {resmng::ITEM_HEADDRESS_POSITION, "头饰", "ImageView_toushi"},
    {resmng::ITEM_ORNAMENTS_POSITION, "挂饰", "ImageView_guashi"},
    {resmng::ITEM_PIFENG_POSITION, "披风", "ImageView_pifeng"},
    {resmng::ITEM_PAULDRON1_POSITION, "护肩", "ImageView_jianbang1"},
    {resmng::ITEM_PAULDRON2_POSITION, "护肩", "ImageView_jianbang2"},
}};

const WornSlot *wornSlotAt(int position);  // null: nothing is worn there
bool isFashionPos(int position);           // on the paper doll's second page

// The type ids in the four sockets of a text such as "10300,00000,10312,00000"; 0 for an empty one.
std::vector<int> get_xqitemid(std::string_view sockets);
