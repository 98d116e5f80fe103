// Wings and light wings: the first of each is given, every further level takes one feather of that level.

#include "app/game/data/Wings.h"

#include "app/game/data/PropItem.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/TopUp.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int WING_INFO_TAG = 900902;

struct Gift {
    data::WingLine line;
    int kind;  // as the client numbers them
    std::string_view note;
    bool (*isEarned)(const Character &me);

    bool waitsFor(const Character &me) const { return isEarned(me) && !me.number(note); }
};
constexpr Gift GIFTS[]{
    {data::WINGS, 1, "wing given", [](const Character &me) { return me.level >= data::WING_LEVEL; }},
    {data::LIGHT_WINGS, 2, "light wing given",
     [](const Character &me) { return vipLevel(me) >= data::LIGHT_WING_VIP; }},
};

void tellGifts(Player &player) {
    for (const Gift &gift : GIFTS)
        if (gift.waitsFor(player.me)) player.sendScript(scriptmsg::s2c_ishave_guangyi, 1, gift.kind);
}

bool claim(Player &player, const Gift &gift) {
    if (!gift.waitsFor(player.me)) {
        player.alert(player.me.number(gift.note) ? "已经领取过了" : "尚未达到领取条件");
        return false;
    }
    // Without the client's offer to wear it, which would stand in the way of the guide that teaches just that.
    if (!player.bag.add(gift.line.first, 1, Bag::PLAIN)) return false;
    player.alert(data::propItem.find(gift.line.first)->name + "已放入背包");
    player.me.setNumber(gift.note, 1);
    player.sendScript(scriptmsg::s2c_ishave_guangyi, 0, gift.kind);
    return true;
}

// The worn one, else one in the bag.
const Item *findWing(Player &player, int wing) {
    for (const Item &item : player.me.items)
        if (item.type == wing && item.position < 0) return &item;
    return player.bag.find(wing);
}

// The wing stays where it is, and keeps all that was done to it.
bool raise(Player &player, const data::WingLine &line, int current) {
    const Item *wing = line.has(current) ? findWing(player, current) : nullptr;
    if (!wing || current == line.last) {
        player.alert(wing ? "已经是最高等级" : "没有找到要升级的羽翼");
        return false;
    }
    const Item old = *wing;
    int next = line.next(current), feather = data::needOfWing(next);
    const std::vector<Item> given = player.bag.portions(feather, 1);
    if (given.empty()) {
        player.alert("需要" + data::propItem.find(feather)->name);
        return false;
    }
    const auto grow = [&] {
        if (!hasRoomToReforge(player, old, next)) return false;
        reforge(player, old, next);
        return true;
    };
    if (!player.bag.trade(given, grow)) return false;
    did(player, "raised wing", next - line.first + 1);
    return true;
}

// Rest: the current wing, the next one.
void upgrade(Player &player, uint32_t, const std::string &rest) {
    int current = numberIn(rest, 0), next = numberIn(rest, 1);
    auto gift = std::ranges::find_if(GIFTS, [next](const Gift &one) { return one.line.has(next); });
    if (gift == std::end(GIFTS)) return player.alert("没有这种羽翼");
    if (!(current == 0 ? claim(player, *gift) : raise(player, gift->line, current))) return;
    player.send(cNotifyListTalkContent, "{ret=1,tag=1,wingid=" + std::to_string(gift->line.next(current)) + "}",
                WING_INFO_TAG);
}

// Rest: the feather that is wanted, how many. Bound and free ones are exchanged apart; only the last may take of both.
void exchange(Player &player, uint32_t, const std::string &rest) {
    int wanted = numberIn(rest, 0), count = numberIn(rest, 1);
    if (!data::FEATHERS.has(wanted) || wanted == data::FEATHERS.first || count < 1) return player.alert("无法兑换");
    const int given = wanted - 1, held = player.bag.count(given);
    if (held / data::FEATHERS_FOR_ONE < count) return player.alert(data::propItem.find(given)->name + "不足");

    int bound = 0;
    for (const Item &stack : player.bag.itemsIn(Store::Bag))
        if (stack.type == given && isBound(stack)) bound += stack.count;
    for (const int alike : {bound / data::FEATHERS_FOR_ONE, (held - bound) / data::FEATHERS_FOR_ONE, 1}) {
        const int some = std::min(alike, count);
        if (some == 0) continue;
        const std::vector<Item> feathers = player.bag.portions(given, some * data::FEATHERS_FOR_ONE);
        if (!player.bag.trade(feathers, [&] { return player.bag.add(wanted, some); })) return;
        count -= some;
    }
}

const WordAnswers words{{cReqGiftHandle, "wingUpgrade", upgrade}, {cReqGiftHandle, "wingExchange", exchange}};
const Greetings greetings{{tellGifts}};
const DeedRows deeds{
    {deed::REACHED_LEVEL, [](Player &player, const Deed &) { tellGifts(player); }},
    {deed::TOPPED_UP, [](Player &player, const Deed &) { tellGifts(player); }},
};

}  // namespace
}  // namespace localserver
