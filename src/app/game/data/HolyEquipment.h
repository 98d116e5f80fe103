// Holy equipment: four parts, each composed from pieces and then raised star by star.
#pragma once

#include "app/game/data/DataTable.h"

namespace data {

constexpr int HEADDRESS = 1, ORNAMENTS = 2, PIFENG = 3, PAULDRON = 4;

// What a star adds in all: life, the three attacks, damage reduction, combat power.
struct HolyStar {
    int hp = 0, dc = 0, dcmax = 0, mc = 0, mcmax = 0, sc = 0, scmax = 0, dr = 0, drmax = 0, gs = 0;
    DATA_FIELDS(hp, dc, dcmax, mc, mcmax, sc, scmax, dr, drmax, gs)
};
struct HolyPart {
    int id = 0;
    std::string name;
    ItemId piece;                 // feeds this part
    ItemId base;                  // composed from pieces; the part's type ids begin here
    std::vector<HolyStar> stars;  // star 1 first
    DATA_FIELDS(id, name, piece, base, stars)
};
inline const DataTable<HolyPart> upStarAttr{"upStarAttr"};

// What composing (0) and each star (1 to 7) cost.
struct HolyStarCost {
    int id = 0;
    int needPieceNum = 0;
    int needStoneNum = 0;    // rebirth stones
    int needZhuanSheng = 0;  // rebirths
    DATA_FIELDS(id, needPieceNum, needStoneNum, needZhuanSheng)
};
inline const DataTable<HolyStarCost> upStarCost{"upStarCost"};

constexpr int REBIRTH_STONE = 10298;

int getEquipUpStarNeedPiece(int typeId);               // the piece that feeds this item; 0 for other items
int holyEquipmentOf(int piece);                        // what is composed of it; 0 for other items
const HolyPart *getUpStarAttrPropByPos(int position);  // the part worn there; null elsewhere

}  // namespace data
