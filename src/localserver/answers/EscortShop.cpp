// What the points of the escorts buy.

#include "app/game/data/Titles.h"
#include "localserver/Rewards.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace scriptmsg;

// Answers two script messages about a point balance kept as a named number on the character: one
// reports it, the other trades points for an item in the shop table. A completed trade sends the
// new balance under the same message as the report.
constexpr std::string_view POINTS = "escort points";

void exchange(Player &player, int category, int typeId, const std::string &) {
    auto goods = std::find_if(data::propScoreShopItems.begin(), data::propScoreShopItems.end(),
                              [&](const auto &row) { return row.category == category && row.itemid == typeId; });
    if (goods == data::propScoreShopItems.end()) return player.alert("没有这件商品");
    int left = player.me.number(POINTS) - goods->costScore;
    if (left < 0) return player.alert("积分不足");
    // Points are written only once give has succeeded, so a failed one costs nothing. With 50
    // points and a price of 30, 20 stay.
    if (!give(player, {{typeId}})) return;
    player.me.setNumber(POINTS, left);
    player.sendScript(s2c_yb_jf, left);
}

const ScriptAnswers scripts{
    {c2s_yb_jf,
     [](Player &player, int, int, const std::string &) { player.sendScript(s2c_yb_jf, player.me.number(POINTS)); }},
    {c2s_jf_exc, exchange},
};

}  // namespace
}  // namespace localserver
