// Numbers of the game's rules that the server sends once a login:
//
//     int price = resmng::gameParam(resmng::AddDepotPrice);
//
// They belong to the server, not to a character, and stay when another one is chosen.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "native/shared/SharedValues.h"

namespace resmng {

// In the order of the message. Status... is what one level of a status adds.
#define DEFENCE(status) status##AC, status##ACMax, status##MAC, status##MACMax
#define ATTACK(status) status##DC, status##DCMax, status##MC, status##MCMax, status##SC, status##SCMax
enum GameParam : int {
    SteelEquipCostBase,
    SteelEquipCostMul,
    MaxMagicAnti,
    WalkSpeedWarriorClientParam,
    StandRelivePrice,
    ChartOpenLimitLevel,
    AddDepotPrice,
    ExchangeUpdProbBase,
    ExchangeUpdProbGap,
    ExchangeUpdDropMax,
    ExchangeUpdCostGM,
    ExchangeUpdCostBV,

    DEFENCE(StatusQiseshendan),
    ATTACK(StatusQiseshendan),
    StatusQiseshendanHpmaxBase,
    StatusQiseshendanHpmaxGap,
    StatusQiseshendanMpmaxBase,
    StatusQiseshendanMpmaxGap,
    DEFENCE(StatusYuanshenhuti),
    ATTACK(StatusYuanshenhuti),
    DEFENCE(StatusVip),
    ATTACK(StatusVip),
    StatusVipHp,
    DEFENCE(StatusBaqihuti),
    ATTACK(StatusBaqihuti),
    ATTACK(StatusShenlihushen),
    ATTACK(StatusGuyongbing),
    StatusGuyongbingXishouProb,
    StatusGuyongbingXishouPres,
    DEFENCE(StatusFuQiTongXin),
    StatusTianshenhutiMAXHP,
    ATTACK(StatusTianshenhuti),
    StatusTianshenhutiSubDamageProb,
    StatusTianshenhutiSubDamagePres,
    DEFENCE(StatusXiuWei),
    ATTACK(StatusXiuWei),
    StatusXiuWeiHp,
    ATTACK(StatusZhuanSheng),
    StatusZhuanShenHPMaxPers,
    StatusHeroSuitMaxHP,
    StatusHeroSuitXiShou,
    ATTACK(StatusHeroSuit),

    GuildMemberMax = StatusHeroSuitSCMax + 11,  // ten unknown ones stand before it, and one behind
    StatusXinFaHPMax = GuildMemberMax + 2,
    StatusXinFaXiShou,
    DEFENCE(StatusXinFa),
    ATTACK(StatusXinFa),

    GAME_PARAM_COUNT
};
#undef DEFENCE
#undef ATTACK
static_assert(GAME_PARAM_COUNT == 134);

inline std::array<int, GAME_PARAM_COUNT> gameParams{};
inline int gameParam(GameParam param) {
    return gameParams[param];
}

// What the server does not send: the best guild's gain, from 0 up to this; and by status, the city lord's gain (DC, MC,
// SC with their upper bounds, HP) and the share that its popularity of level 1 to 5 adds.
constexpr int StatusHanghuiDCMax = 150, StatusHanghuiMCMax = 150, StatusHanghuiSCMax = 150;
inline const std::map<int, std::vector<double>> buffPropTbl{
    {STATUS_TYPE_WCBZ, {0, 300, 0, 300, 0, 300, 900}},
    {STATUS_TYPE_WANRENDI, {-0.1, -0.2, -0.3, -0.4, -0.5}},
    {STATUS_TYPE_WANRENMI, {0.1, 0.2, 0.3, 0.4, 0.5}},
};

}  // namespace resmng
