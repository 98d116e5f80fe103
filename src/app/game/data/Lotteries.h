// Games of chance and festivals. The server draws; the client shows prizes, prices and dates.
#pragma once

#include "app/game/data/Prizes.h"

namespace data {

// --- the chest dial: bronze, silver, gold
struct Chest {
    int id = 0;
    ItemId chest, key;
    int price = 0;  // of a key, in ingots
    std::string name;
    std::vector<WeightedPrize> prizes;  // by the dial's eight cells
    DATA_FIELDS(id, chest, key, price, name, prizes)
};
inline const DataTable<Chest> propBaoXiang{"propBaoXiang"};
const Prize *dialPrize(int chest, int cell);  // both from 1; null when there is none

// --- the dice board: three floors of 26 cells behind the start
constexpr int ITEM_DICE_ID = 10847, DICE_VCOIN = 200;  // a roll costs one or the other
constexpr int QBG_LAYER_LEN = 26, QBG_MAX_LAYER = 3;
struct BoardFloor {
    int id = 0;
    std::vector<Prize> cells;           // propPosItem
    std::vector<WeightedPrize> prizes;  // propLayerItem: the four great ones
    DATA_FIELDS(id, cells, prizes)
};
inline const DataTable<BoardFloor> boardFloors{"boardFloors"};

struct BoardPlace {
    int floor = 0, cell = 0;  // floors from 0; cell 0 is the start
};
BoardPlace parseQbgPos(int position);  // of a position as the server counts it

// --- the treasure hunt, by box
constexpr int bindCoinXBMaxFreeTm = 10;                       // free draws a day from box 1
constexpr int bindCoinXBFreeCD = 1200, coinXBFreeCD = 86400;  // seconds between the free draws of box 1, of box 2
constexpr int TOKEN_USES_A_DAY = 20;
struct TreasureBox {
    int id = 0;
    int price1 = 0, price5 = 0;  // one draw, five draws; bound ingots for box 1, ingots for the others
    ItemId token;                // pays for one draw, before the ingots do; 0: none
    std::vector<Prize> prizes;
    DATA_FIELDS(id, price1, price5, token, prizes)

    int price(int draws) const { return draws == 1 ? price1 : price5; }
};
inline const DataTable<TreasureBox> propXunBaoBox{"propXunBaoBox"};

// --- what the points of both games buy
struct PointsExchange {
    ItemName name;
    int price = 0;
    std::string job;
    ItemName source;  // a piece of this is given up as well; "": none
    DATA_FIELDS(name, price, job, source)
};
struct PointsMall {
    std::vector<std::string> servers;   // that have this one; the last mall serves all others
    std::vector<PointsExchange> goods;  // a request names one by its place, from 1
    DATA_FIELDS(servers, goods)
};
inline const DataTable<PointsMall> pointsMalls{"pointsMalls"};
const PointsMall &pointsMallOf(const std::string &server);

// --- beat the tiger
constexpr int TIGER_TIME_NEED = 1500;  // ingots topped up for a free hit
constexpr int TIGER_REFRESH_VCOIN = 50, TIGER_NUM_MAX = 8;
constexpr int TIGER_RARE_RATE = 10;  // percent of the tigers are white
struct TigerSeason {
    int TIGER_OPEN_TIME = 0, TIGER_CLOSE_TIME = 0;  // days as yyyymmdd, both included
    DATA_FIELDS(TIGER_OPEN_TIME, TIGER_CLOSE_TIME)
};
inline const DataTable<TigerSeason> propTiger{"propTiger"};
bool isTigerOpen(int yyyymmdd);

inline const DataTable<WeightedPrize> propNormalTigerItem{"propNormalTigerItem"};    // of one tiger
inline const DataTable<WeightedPrize> propAllKillTigerItem{"propAllKillTigerItem"};  // for the whole board

// --- the festive tree
constexpr int GIFT_ITEM_1 = 10829, GIFT_ITEM_2 = 10830, GIFT_ITEM_3 = 10831;
constexpr int GIFT_VCOIN_1 = 288, GIFT_VCOIN_2 = 588, GIFT_VCOIN_3 = 888;
constexpr int SERVER_PRIZE_LV_LIMIT = 70;  // character level for the server's prizes
struct ServerGift {
    int need = 0;  // ornaments that all players hung up
    std::vector<Prize> item;
    DATA_FIELDS(need, item)
};
inline const DataTable<ServerGift> propServerGift{"propServerGift"};

}  // namespace data
