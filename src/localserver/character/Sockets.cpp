/*
 * Stores gems by worn position and socket in the character's notes, apart from the items, and
 * turns them into bonuses and client messages. Inlaying and taking out check the request against
 * the bag and the notes, then go through setSocket(), which writes the notes, recounts the
 * character and tells the client. Composing touches the bag alone and leaves the sockets as they
 * are. The same addGems() feeds both the real bonus and the gains shown to clients, so the two
 * agree.
 */
#include "localserver/character/Sockets.h"

#include "app/game/data/Gems.h"
#include "localserver/Bonus.h"
#include "localserver/Deeds.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/PanelActions.h"
#include "localserver/Wording.h"
#include "native/net/Protocol.h"
#include "native/shared/SocketPositions.h"

namespace localserver {

namespace {

using namespace NetProtocol;
using namespace resmng;

using Gems = std::array<int, 4>;  // type ids; 0: empty

// Worn positions are negative and the sign is dropped: socket 0 of position -3 is "gem 3 0". These
// names are stored with the character, so changing them would lose the inlaid gems.
std::string noteOf(int position, size_t socket) {
    return "gem " + std::to_string(-position) + " " + std::to_string(socket);
}

// Keeps whether the gem was bound when it went in, because the socket stores just its type;
// takeOut() needs it to restore the flag.
std::string bindingNoteOf(int position, size_t socket) {
    return noteOf(position, socket) + " bound";
}

Gems gemsAt(const Character &me, int position) {
    Gems gems;
    for (size_t i = 0; i < gems.size(); ++i) gems[i] = me.number(noteOf(position, i));
    return gems;
}

// Empty sockets are written as "00000", so there are always four fields in socket order: one gem
// 12345 in the first gives "12345,00000,00000,00000".
std::string textOf(const Gems &gems) {
    std::string text;
    for (int gem : gems) appendTo(text, ",", gem ? std::to_string(gem) : "00000");
    return text;
}

// From 5 to 24, each range owns four indexes, of which the odd ones are skipped. Index 6 gives (6
// - 5) / 4 = 0, armour, and 6 % 4 = 2, its low end; 8 is the high end of armour; 10 is the low end
// of magic armour; 24 is the high end of spirit.
void addAttribute(data::GemAttribute attribute, Bonus &bonus) {
    constexpr int LIFE = 2, MANA = 4, FIRST_RANGE = 5, POWER = 25;
    constexpr Range Bonus::*RANGES[]{&Bonus::armour, &Bonus::magicArmour, &Bonus::attack, &Bonus::magic,
                                     &Bonus::spirit};
    auto [index, amount] = attribute;
    if (index == LIFE) bonus.hp += amount;
    if (index == MANA) bonus.mp += amount;
    if (index == POWER) bonus.power += amount;
    if (index < FIRST_RANGE || index >= POWER || index % 2) return;  // no gem gives a share
    Range &range = bonus.*RANGES[(index - FIRST_RANGE) / 4];
    (index % 4 ? range.low : range.high) += amount;
}

void addGems(const Gems &gems, Bonus &bonus) {
    for (int type : gems) {
        const data::InlayGem *gem = data::xj_data.find(type);
        // Types without a row in the gem table add nothing.
        if (!gem) continue;
        for (const data::GemAttribute &attribute : gem->attr) addAttribute(attribute, bonus);
    }
}

// What the gems of a position give, for the tip of the item that is worn there. Wire form: [int actor,] position, 24
// floats: share and amount of life and of mana, the shares of the five ranges, their amounts.
void tellGain(const Player &viewer, uint32_t actor, int position, const Gems &gems) {
    constexpr int RANGE_SHARES = 10;
    Bonus gain;
    addGems(gems, gain);
    Packet packet = actor == viewer.id ? Packet::make(cNotifyScriptItemChange, position)
                                       : Packet::make(cNotifyScriptItemInfoChange, int(actor), position);
    // Gems give no shares, so those floats are 0: four for life and mana, ten for the shares of
    // the ranges and ten for their amounts make up the 24.
    for (int amount : {gain.hp, gain.mp}) packet.write_float(0).write_float(float(amount));
    for (int i = 0; i < RANGE_SHARES; ++i) packet.write_float(0);
    for (Range range : {gain.armour, gain.magicArmour, gain.attack, gain.magic, gain.spirit})
        packet.write_float(float(range.low)).write_float(float(range.high));
    viewer.send(packet);
}

// Both notes are written before recount(), since addBonus() reads the gems from them. Emptying a
// socket is the same call with gem 0 and no binding.
void setSocket(Player &player, int position, size_t socket, int gem, bool bound) {
    player.me.setNumber(noteOf(position, socket), gem);
    player.me.setNumber(bindingNoteOf(position, socket), bound);
    player.recount();
    tellGain(player, player.id, position, gemsAt(player.me, position));
    player.send(cNofityScriptItemSingleInfo, position, textOf(gemsAt(player.me, position)));
}

// Position and type come from the client, so both are compared with what really lies there. A
// wrong store, an empty cell or another type counts as 0, which callers treat as missing.
int countAt(Player &player, Store store, int position, int typeId) {
    const Item *item = player.bag.isIn(store, position) ? player.bag.at(position) : nullptr;
    return item && item->type == typeId ? item->count : 0;
}

// Line: worn position, the gem's position, its type. A position takes one gem of each colour.
void inlay(Player &player, const ActionLines &lines) {
    int position = numberAt(lines[0], 0), cell = numberAt(lines[0], 1);
    const data::InlayGem *gem = data::xj_data.find(numberAt(lines[0], 2));
    if (!std::ranges::count(SOCKET_POSITIONS, position)) return player.alert("该部位无法镶嵌");
    if (!gem || !countAt(player, Store::Gems, cell, gem->id)) return player.alert("没有找到这颗宝石");

    Gems gems = gemsAt(player.me, position);
    auto free = std::ranges::find(gems, 0);
    if (free == gems.end()) return player.alert("该部位已没有空孔");
    for (int inlaid : gems) {
        const data::InlayGem *other = data::xj_data.find(inlaid);
        if (other && other->xqtype == gem->xqtype) return player.alert("同一部位不能镶嵌同类宝石");
    }
    if (!payWithAnyGold(player, gem->money)) return;
    // Read before take(), which may remove the very item that is looked at.
    const bool bound = isBound(*player.bag.at(cell));
    player.bag.take(cell);
    setSocket(player, position, size_t(free - gems.begin()), gem->id, bound);
    did(player, "inlaid gem");
}

// Line: worn position, the gem's type.
void takeOut(Player &player, const ActionLines &lines) {
    int position = numberAt(lines[0], 0), gem = numberAt(lines[0], 1);
    if (!std::ranges::count(SOCKET_POSITIONS, position)) return player.alert("该部位无法镶嵌");
    Gems gems = gemsAt(player.me, position);
    auto socket = std::ranges::find(gems, gem);
    // Without the test for 0, a request for type 0 would match an empty socket and count it as
    // found.
    if (!gem || socket == gems.end()) return player.alert("没有找到这颗宝石");
    const size_t number = size_t(socket - gems.begin());
    Item taken = makeItem(gem);
    if (player.me.number(bindingNoteOf(position, number))) taken.flags |= ITEM_FLAG_BIND;
    // The socket is cleared only when the bag has accepted the gem; with no room the gem stays
    // inlaid.
    if (player.bag.give(taken)) setSocket(player, position, number, 0, false);
}

// Lines: the gems' position and type; the charm's, or -1. A failure costs all that went in.
void compose(Player &player, const ActionLines &lines) {
    int cell = numberAt(lines[0], 0), charmCell = numberAt(lines[1], 0, -1);
    const data::GemMerge *merge = data::hc_data.find(numberAt(lines[0], 1));
    const data::GemCharm *charm = data::hcfu_data.find(numberAt(lines[1], 1));
    if (!merge || countAt(player, Store::Gems, cell, merge->id) < merge->neednum) return player.alert("宝石数量不足");
    if (charm && countAt(player, Store::Bag, charmCell, charm->id) < charm->neednum)
        return player.alert("保护神符不足");

    std::vector<Item> given = portionsOf({*player.bag.at(cell)}, merge->neednum);
    if (charm) given.push_back({.position = charmCell, .count = charm->neednum});  // it only helps, and binds nothing
    // Room and gold are settled before the roll, and either one lacking returns false. A failed
    // roll still returns true, because the trade itself went through and the materials are spent.
    // A charm adds its chance to the recipe's: 60 and 20 are rolled as 80.
    player.bag.trade(given, [&] {
        if (!player.bag.hasRoomFor(merge->target_id, 1) || !payWithAnyGold(player, merge->game_money_bind))
            return false;
        const bool made = succeeds(player, merge->prob + (charm ? charm->prob : 0));
        if (made) player.bag.add(merge->target_id);
        player.alert(made ? "合成成功" : "合成失败");
        return true;
    });
}

// Goes by the worn items, so the gems of a position without one are kept but add nothing.
void addBonus(const Character &me, Bonus &bonus) {
    for (const Item &worn : me.items)
        if (worn.position < 0) addGems(gemsAt(me, worn.position), bonus);
}

const PanelActions actions{
    {"basalt", "xjinfo", [](Player &player, const ActionLines &) { tellSockets(player, player.me, player.id); }},
    {"basalt", "xjxq", inlay},
    {"basalt", "xjzc", takeOut},
    {"basalt", "xqhc", compose},
};
const BonusSources bonuses{{addBonus}};

}  // namespace

// Builds one packet with a text for each socket position, in the order of SOCKET_POSITIONS, and
// sends it after the separate gain messages. For the owner, positions without gems send no gain;
// for another viewer each position sends one, even if it is all zeros.
void tellSockets(const Player &viewer, const Character &owner, uint32_t actor) {
    Packet packet = Packet::make(cNotifyScriptItemInfo, int(actor));
    for (int position : SOCKET_POSITIONS) {
        Gems gems = gemsAt(owner, position);
        packet.write_string(textOf(gems));
        if (gems != Gems() || actor != viewer.id) tellGain(viewer, actor, position, gems);
    }
    viewer.send(packet);
}

}  // namespace localserver
