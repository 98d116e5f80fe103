// Every item can be had by playing: it is sold, dropped or won, lies in a box that can be had, or is made of something
// that can.
#include <gtest/gtest.h>

#include <set>

#include "app/game/data/Artifacts.h"
#include "app/game/data/Bosses.h"
#include "app/game/data/Composing.h"
#include "app/game/data/Events.h"
#include "app/game/data/Gems.h"
#include "app/game/data/GodPower.h"
#include "app/game/data/HolyEquipment.h"
#include "app/game/data/LoginCalendars.h"
#include "app/game/data/Lotteries.h"
#include "app/game/data/RewardLists.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/data/SoulStoneShop.h"
#include "app/game/data/SoulVessels.h"
#include "app/game/data/SpecialRings.h"
#include "app/game/data/Titles.h"
#include "app/game/data/Vip.h"
#include "app/game/data/VitalityData.h"
#include "localserver/Boxes.h"
#include "localserver/Growth.h"
#include "localserver/LimitedSale.h"
#include "localserver/Mall.h"
#include "localserver/SideTasks.h"
#include "localserver/world/Loot.h"

using namespace localserver;

namespace {

struct Ids {
    int first, last = first;
};

// Handed out by an answer of their own, not by a table.
constexpr Ids GIVEN[]{
    {10042},          {10114},          {10121, 10124},  // herbs and ores
    {10449},                                             // in the trial tower
    {12010, 12012},                                      // to the city's lord
    {20132, 20134},                                      // out of the box of weapons
    {50201},          {50205},          {50209},         // weddings
    {140013, 140015}, {144013, 144015},                  // their clothes
    {120001},         {130001},                          // the first wings
};
// Each is raised from the one before.
constexpr Ids GROWN[]{{10265, 10276}, {50201, 50204},   {50205, 50208},
                      {50209, 50212}, {120001, 120012}, {130001, 130012}};
// Pictures of something that is no item: mounts that others grow into, money, privileges.
constexpr Ids SHOWN[]{{12001, 12003}, {12005, 12006}, {12008, 12009}, {19000, 19001}, {19003, 19010}};

class Hoard {
public:
    bool has(int type) const { return types_.contains(type); }
    size_t size() const { return types_.size(); }

    void add(int type) { types_.insert(type); }
    void add(std::string_view name) { add(typeOf(name)); }
    void add(const ItemTypes &types) {
        for (const data::PropItem *item : types) add(item->id);
    }
    void add(Ids ids) {
        for (int type = ids.first; type <= ids.last; ++type) add(type);
    }
    void make(int from, int to) {
        if (!from || has(from)) add(to);
    }
    static int typeOf(std::string_view name) { return name.empty() ? 0 : resmng::simpleItem(name)->type_id; }

    // Whatever these name, at any depth.
    template <class... Field>
    void addNamedBy(const Field &...fields) {
        (look(fields), ...);
    }

private:
    template <class Field>
    void look(const Field &field) {
        if constexpr (std::is_same_v<Field, data::ItemId>) {
            add(field.value);
        } else if constexpr (std::is_same_v<Field, data::ItemName>) {
            add(std::string_view(field));
        } else if constexpr (requires { field.begin(); }) {
            for (const auto &element : field) look(element);
        } else if constexpr (std::is_class_v<Field> && !requires { field.exists(); }) {
            Field(field).fields([this](const data::FieldNames &, auto &...all) { this->addNamedBy(all...); });
        }
    }

    std::set<int> types_;
};

// The treasure hunt and the daily cards have no button, and the days of the tigers are over: they don't count.
void addFirstHand(Hoard &hoard) {
    using namespace data;
    hoard.addNamedBy(mallGoods, saleOffers, quests, sideTasks, propBoss, propShengZhuangZC, propPersonalBoss,
                     rankPrizeInfo, boardFloors, propServerGift, propThirtyLogin, propTotalLogin, propVip, memberCards,
                     dailyTopUpGift, firstTopUpWeapons, eventLadders, REWARD_DATA_LIST, VitalityData::rewardStage,
                     propSoulStone, soulVessels, demonMedals, artifactChains, pointsMalls, propScoreShopItems,
                     monsters);
    for (const Chest &chest : propBaoXiang) hoard.addNamedBy(chest.prizes);
    for (const MapRow &map : maps)
        for (const NpcRow &npc : map.npcs)
            if (const ShopRow *shop = shops.find(npc.shop)) hoard.addNamedBy(*shop);
    for (const Boss &boss : propBoss)
        for (const std::string &line : boss.drop) hoard.add(promisedBy(line));
    for (int level = 1; level <= HIGHEST_LEVEL; ++level) hoard.add(gearAt(level));
    for (Ids ids : GIVEN) hoard.add(ids);
}

void addSecondHand(Hoard &hoard) {
    using namespace data;
    for (const Box &box : allBoxes())
        for (const Rewards &content : {box.all, box.oneOf})
            for (const Reward &reward : content) hoard.make(box.type, reward.typeId);
    for (const MergeItem &recipe : MERGE_ITEM_INFO) hoard.make(recipe.id, recipe.up_id);
    for (const GemMerge &recipe : hc_data) hoard.make(recipe.id, recipe.target_id);
    for (const RingRecipe &recipe : ringRecipes) hoard.make(recipe.id, recipe.target);
    for (const PointGear &gear : pointGear) hoard.make(Hoard::typeOf(gear.id), Hoard::typeOf(gear.target));
    for (const HolyPart &part : upStarAttr) hoard.make(part.piece, part.base);
    for (int kind = 0; kind < RING_KINDS; ++kind)
        for (int level = 1; level < HIGHEST_RING_LEVEL; ++level)
            hoard.make(ringType(kind, level), ringType(kind, level + 1));
    for (Ids ids : GROWN)
        for (int type = ids.first; type < ids.last; ++type) hoard.make(type, type + 1);
}

TEST(ItemSources, EveryItemCanBeHadByPlaying) {
    Hoard hoard;
    addFirstHand(hoard);
    for (size_t known = 0; std::exchange(known, hoard.size()) != hoard.size();) addSecondHand(hoard);
    for (Ids ids : SHOWN) hoard.add(ids);
    for (const data::PropItem &item : data::propItem) EXPECT_TRUE(hoard.has(item.id)) << item.id << " " << item.name;
}

}  // namespace
