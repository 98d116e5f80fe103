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
    std::vector<Prize> prizes;  // by the dial's eight cells
    DATA_FIELDS(id, chest, key, price, name, prizes)
};
inline const DataTable<Chest> propBaoXiang{"propBaoXiang"};

// --- the dice board: three floors of 26 cells behind the start
constexpr int ITEM_DICE_ID = 10847, DICE_VCOIN = 200;  // a roll costs one or the other
constexpr int QBG_LAYER_LEN = 26, QBG_MAX_LAYER = 3;
struct BoardFloor {
    int id = 0;
    std::vector<Prize> cells;   // propPosItem
    std::vector<Prize> prizes;  // propLayerItem: the four great ones
    DATA_FIELDS(id, cells, prizes)
};
inline const DataTable<BoardFloor> boardFloors{"boardFloors"};

struct BoardPlace {
    int floor = 0, cell = 0;  // floors from 0; cell 0 is the start
};
BoardPlace parseQbgPos(int position);  // of a position as the server counts it

// --- the treasure hunt, by box
constexpr int bindCoinXBMaxFreeTm = 10;  // free draws a day from box 1
struct TreasureBox {
    int id = 0;
    int price1 = 0, price5 = 0;  // one draw, five draws; bound ingots for box 1, ingots for the others
    std::vector<Prize> prizes;
    DATA_FIELDS(id, price1, price5, prizes)
};
inline const DataTable<TreasureBox> propXunBaoBox{"propXunBaoBox"};

// --- beat the tiger: days as yyyymmdd, both included
constexpr int TIGER_OPEN_TIME = 20160406, TIGER_CLOSE_TIME = 20160419;
constexpr int TIGER_TIME_NEED = 1500;  // ingots topped up for a free hit
struct TigerPrize {
    Prize prize;
    DATA_FIELDS(prize)
};
inline const DataTable<TigerPrize> propAllKillTigerItem{"propAllKillTigerItem"};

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
