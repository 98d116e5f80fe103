/*
 * Answers questions about items, nearly all from the type id alone, and keeps no state. Kinds are
 * tested by a range, by a list of ranges through isIn, or by a lookup in the data tables. Worn
 * positions and batch limits come from the first row that fits. A quality becomes a colour through
 * Quality2color, and getItemBgName chooses by that colour.
 */
#include "app/resmng/ItemKinds.h"

#include "app/game/data/Artifacts.h"
#include "app/game/data/Gems.h"
#include "app/game/data/Parting.h"
#include "app/game/data/PropItem.h"
#include "app/game/data/Recycling.h"
#include "app/game/data/Wings.h"
#include "app/resmng/Texts.h"
#include "native/items/NetItem.h"
#include "native/items/QualityColors.h"

namespace resmng {

namespace {

// Both ends belong to the range, unlike the bounds of Worn; a single id is written twice, as in
// {10042, 10042}.
struct Range {
    int first, last;
    constexpr bool holds(int id) const { return id >= first && id <= last; }
};

template <size_t N>
bool isIn(const Range (&ranges)[N], int id) {
    return std::any_of(std::begin(ranges), std::end(ranges), [id](const Range &range) { return range.holds(id); });
}

constexpr Range MEDICINES[] = {{10042, 10042}, {10044, 10059}, {10062, 10066}, {10074, 10075},
                               {10116, 10120}, {10227, 10228}, {10263, 10263}, {10297, 10297}};
constexpr Range QUICK_USE[] = {{10061, 10061}, {10063, 10066}, {10082, 10082}, {10131, 10138},
                               {10141, 10141}, {10171, 10171}, {10174, 10174}, {10206, 10208},
                               {10231, 10232}, {10281, 10282}, {10432, 10448}};

// Type ids above `above` and below `below` are worn there. The first row that fits counts.
struct Worn {
    // Both bounds are outside: {50200, 50213} covers 50201 to 50212.
    int above, below;
    WornPositions positions;
};
// The two narrow rows for wedding and special rings must stand before the wide ring row that
// contains them. So 50205 finds the wedding ring position, while 50250 falls through to the two
// ring positions.
constexpr Worn WORN[] = {
    {20000, 30000, {ITEM_WEAPON_POSITION}},
    {30000, 40000, {ITEM_CLOTH_POSITION}},
    {40000, 50000, {ITEM_HAT_POSITION}},
    {50200, 50213, {ITEM_FASHION_WEDDING_RING_POSITION}},
    {50299, 50400, {ITEM_FASHION_SPECIAL_RING_POSITION}},
    {50000, 60000, {ITEM_RING1_POSITION, ITEM_RING2_POSITION}},
    {60000, 70000, {ITEM_GLOVE1_POSITION, ITEM_GLOVE2_POSITION}},
    {70000, 80000, {ITEM_NICKLACE_POSITION}},
    {80000, 80013, {ITEM_HUIZHANG_POSITION}},
    {90000, 100000, {ITEM_BELT_POSITION}},
    {100000, 110000, {ITEM_BOOT_POSITION}},
    {110000, 110011, {ITEM_HUNQI_POSITION}},
    {139999, 145001, {ITEM_FASHION_CLOTH_POSITION}},
    {149999, 159001, {ITEM_FASHION_WEAPON_POSITION}},
};

// Rows are sorted by limit, not by id. An id should stand in one row only, since the first match
// decides.
constexpr struct {
    int limit;
    Range ids;
} BATCH_LIMITS[] = {
    {1, {10002, 10002}},  {1, {10063, 10066}},  {1, {10089, 10090}},  {1, {10128, 10128}},  {1, {10196, 10196}},
    {1, {10298, 10298}},  {1, {10415, 10415}},  {1, {10449, 10449}},  {1, {10451, 10452}},  {1, {10454, 10462}},
    {1, {10501, 10518}},  {1, {15157, 15157}},  {2, {10224, 10224}},  {3, {10079, 10081}},  {3, {10136, 10136}},
    {3, {10180, 10180}},  {5, {10060, 10060}},  {5, {10135, 10135}},  {5, {10171, 10171}},  {6, {10139, 10139}},
    {10, {10134, 10134}}, {10, {10138, 10138}}, {10, {10179, 10179}}, {10, {10223, 10223}}, {20, {10174, 10174}},
};

}  // namespace

bool IsDissipative(int typeId) {
    // Holds for 10001 to 19998; the two bounds themselves do not count.
    return typeId > 10000 && typeId < 19999;
}
bool IsDrugDissipative(int typeId) {
    // Holds for 10045 to 10058.
    return typeId > 10044 && typeId < 10059;
}
bool isMedicine(int typeId) {
    return isIn(MEDICINES, typeId);
}
bool isEquipMent(int typeId) {
    // Holds for 20001 to 219998.
    return typeId > 20000 && typeId < 219999;
}
bool isSEquip(int typeId) {
    // Here the lower bound counts: 180000 to 219998, all of which isEquipMent accepts too.
    return typeId >= 180000 && typeId < 219999;
}
bool isWing(int typeId) {
    return data::isWing(typeId);
}
bool IsWeddingRing(int typeId) {
    // The same ids as the wedding ring row of WORN; change both together.
    return typeId >= 50201 && typeId <= 50212;
}
bool IsSpecialRing(int typeId) {
    // Whole-number division makes this 50300 to 50399, the same ids as the special ring row of
    // WORN.
    return typeId / 100 == 503;
}
bool isArtifcatEquip(int typeId) {
    return data::artifactOfType(typeId).chain;
}
bool isXunBaoLing(int typeId) {
    return typeId == 10482 || typeId == 10483;
}
bool isQuickUseItem(int typeId) {
    return isIn(QUICK_USE, typeId);
}

bool isCannotDestroyItem(std::string_view name) {
    return data::isIndestructible(name);
}

int BatchUseTbl(int typeId) {
    for (const auto &row : BATCH_LIMITS)
        if (row.ids.holds(typeId)) return row.limit;
    // Ids without a row get this as their limit.
    return 10000;
}

int getItemStarlv(const NetItem &item) {
    // The stars are bits 4 to 7 of the flags. For flags 0x1A5 the mask leaves 0xA5 and the shift
    // gives 10.
    return (item.mItemFlags & 0xFF) >> 4;
}

bool jifenwuqi(int typeId) {
    return data::isPointGear(typeId);
}

int xianshizhuangbei(int typeId) {
    return data::stonesADayOfLoan(typeId);
}

int getRecycleType(int typeId) {
    return data::recycleKind(typeId);
}

// A type id that fits no row gives 0 for both positions, which means none. Where only one position
// exists, the second stays 0.
WornPositions get_equip_pos_by_typeid(int typeId) {
    for (const Worn &row : WORN)
        if (typeId > row.above && typeId < row.below) return row.positions;
    return {};
}

bool isPosInBag(int position) {
    // The end is the first position after the bag; the depots below count in the same way.
    return position >= ITEM_BAG_BEGIN && position < ITEM_BAG_END;
}
bool isPosInTreasureDepot(int position) {
    return position >= ITEM_TREASURE_DEPOT_BEGIN && position < ITEM_TREASURE_DEPOT_BEGIN + ITEM_TREASURE_DEPOT_SIZE;
}
bool isCopyDepotBag(int position) {
    return position >= ITEM_COPYDEPOT_BEGIN && position < ITEM_COPYDEPOT_END;
}

int Quality2color(int quality) {
    // Only 1 to 6 are used as an index, so a value that is already a colour passes unchanged and
    // cannot read outside the table.
    return quality >= 1 && quality <= 6 ? QUALITY_COLORS[quality] : quality;
}

// Compares colours rather than numbers, so it takes a quality or a ready colour. Whatever is not
// one of the three common colours counts as rare.
bool isRareEquip(int quality) {
    const int color = Quality2color(quality);
    return color != QUALITY_COLORS[1] && color != QUALITY_COLORS[2] && color != QUALITY_COLORS[3];
}

// Expects a colour, not a quality: a bare 3 matches no case and gets the plain frame.
const char *getItemBgName(int color) {
    switch (color) {
        case 0x00FF00:
            return "item_bg2.png";
        case 0x00FFFF:
            return "item_bg3.png";
        case 0x3300FF:
            return "item_bg4.png";
        // Two shades share one frame.
        case 0xFF00FF:
        case 0xEE00EE:
            return "item_bg5.png";
        case 0xFF8A00:
            return "item_bg6.png";
        default:
            return "item_bg.png";
    }
}

engine::Color convertHexToRgb(int color) {
    // Negative values and those above 0xFFFFFF give a default colour.
    return color < 0 || color > 0xFFFFFF ? engine::Color{} : engine::Color::rgb(uint32_t(color));
}

const char *getColorById(int gemTypeId) {
    const data::InlayGem *gem = data::xj_data.find(gemTypeId);
    // A gem without a row counts as kind 0 and gets the red dot, like every kind other than 2, 3
    // and 4.
    switch (gem ? gem->xqtype : 0) {
        case 2:
            return "stone_yellow.png";
        case 3:
            return "stone_blue.png";
        case 4:
            return "stone_green.png";
        default:
            return "stone_red.png";
    }
}

std::optional<ItemLink> isShowItem(std::string_view text) {
    const std::vector<std::string> parts = split(text, ",");
    // A name that contains a comma gives more than two parts and is therefore no link.
    if (parts.size() != 2) return std::nullopt;

    const int typeId = toNumber(parts[1]);
    const data::PropItem *row = data::propItem.find(typeId);
    // For 10152 to 10161 the name in the link may differ from the table's, but the row must still
    // exist.
    const bool anyName = typeId >= 10152 && typeId <= 10161;
    if (!row || (row->name != parts[0] && !anyName)) return std::nullopt;
    // The name comes from the link, so for those ten ids it is the one the sender wrote.
    return ItemLink{parts[0], typeId};
}

}  // namespace resmng
