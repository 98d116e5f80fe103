// What the server sends while a warrior comes into the world, message by message, each with its real wire form.
#pragma once

#include <vector>

#include "native/net/AlertCodes.h"
#include "native/net/Packet.h"
#include "native/net/Protocol.h"

namespace entrance {

// The ids tie the messages together: meet() introduces a ghost under one of them, later messages
// refer to it, and the tests look the ghost up by it.
constexpr unsigned ROLE = 1001, WOLF = 7, LIBAI = 8, SMITH = 9, CART = 10, COIN = 11;

using s = int16_t;
using b = uint8_t;

// The type of each argument decides the width of its field on the wire: s(...) writes two bytes, a
// plain int four. A missing cast would shift everything behind it. Most of the fixed numbers count
// upwards so that a value read into the wrong member shows: mAddAC has to be 1, mUpdSC 10,
// mBaoshangjm 20.
inline Packet item(int position, int type, int count = 1, int reason = 0, int level = 0, int uses = 10) {
    return Packet::make(NetProtocol::cNotifyItemChange, position, type, 100, uses, 1, level, s(1), s(2), s(3), s(4),
                        s(5), s(6), s(7), s(8), s(9), s(10), s(11), reason, s(12), s(13), s(14), 1700000000, 15, count,
                        0, "gems", 16, 17, 18, 19, 20);
}

// The description is a table in text form. Where it contains ##task_param_1##, the client puts in
// `param`, so "kill ##task_param_1##" is shown as "kill 3" by default.
inline Packet task(int id, int state, const char *description, int param = 3) {
    return Packet::make(NetProtocol::cNotifyTaskChange, id, 0, s(state), s(param), s(5), s(0), 0, "task", description);
}

inline Packet mapEnter(const char *id = "v103", const char *file = "v103", int flags = 2) {
    return Packet::make(NetProtocol::cNotifyMapEnter, id, 40, 41, 4, 103, file, "capital", flags, 1, 2);
}

// Leads out of v103, the map that mapEnter() names by default. On another map the client would not
// keep this connection.
inline Packet portal() {
    return Packet::make(NetProtocol::cNotifyMapConn, "v103", "v105", "village", 10, 11, 12, 13, 2);
}

inline Packet alert(int type, int subtype, const char *text) {
    return Packet::make(NetProtocol::cNotifyAlert, type, subtype, text);
}
// The code travels in the field that otherwise holds the type of the message; the fixed subtype
// marks the text as data.
inline Packet push(AlertDataCode::Code code, const char *text) {
    return alert(code, ALERT_DATA_SUBTYPE, text);
}

// Fits the kinds 500, 501, 502 and 508 as used below. A thing on the ground, kind 503, has other
// fields behind its position, which is why messages() builds the coin by hand.
inline Packet meet(unsigned id, int kind, const char *name, int x, int y, int level = 12) {
    return Packet::make(NetProtocol::cNotifyMapMeet, id, kind, name, x, y, 4, 3, 0, 0, level, 0, 50, 60, 0, 200, 0, 0);
}

inline Packet gameParam() {
    Packet packet(NetProtocol::cNotifyGameParam);
    // Each value is its own place in the list, counted from 1. A test can therefore tell from the
    // number which field was read: the last one has to be 134.
    for (int i = 1; i <= 134; ++i) packet.write_int(i);
    return packet;
}

// Part of this is replaced further down the list: cNotifyLevelChange sets the level to 13 and
// cNotifyHPMPChange the hit points to 95.
inline Packet characterLoad() {
    return Packet::make(NetProtocol::cNotifyCharacterLoad, "李白", "0", ROLE, 5, 6, 2, 3, 0, 4, 1, 500, 12, 90, 100, 40,
                        50, 7, 100, 200, 0, "AbcdE-12345678901234", 0);
}

inline Packet itemDescription() {
    Packet packet = Packet::make(NetProtocol::cNotifyItemDesp, "dragon tooth", "sharp", 29001);
    // As in gameParam(), the numbers count their own places, apart from the tenth, which is 6. The
    // last one, 46, is what the test finds in maxNumber.
    for (int i = 1; i <= 46; ++i) packet.write_int(i == 10 ? 6 : i);
    // Of these three entries only the two numbers end up in the list; the "x" is passed over.
    return packet.write_string("12,x,15");
}

// The order matters, because many messages build on earlier ones. The description of 29001 comes
// before the item of that type, mapEnter() before the connections and ghosts of the map, and
// meet() before whatever refers to the ghost. The tests send the list both as one chained packet
// and message by message, so a new entry has to work in both ways at its place.
inline std::vector<Packet> messages() {
    using namespace NetProtocol;
    // The order of the fields differs even between messages that look alike, so don't align them.
    // cNotifyWalk sends x first and the id third, which takes the wolf from 42 to 43 on row 41,
    // while cNotifyTurn begins with the id.
    return {
        Packet::make(cResEnterGame, 100),
        gameParam(),
        characterLoad(),
        Packet::make(cNotifySlotAdd, 5, 6, 30),
        Packet::make(cNotifyAttributeChange, 120, 60, 70, 7, 80, 8, 90, 9, 11, 1, 12, 2, 13, 3, 14, 4, 15, 5, 16, 17,
                     250, 125, 18, 19),
        Packet::make(cNotifyExpChange, 510, 1000, 10, 0),
        Packet::make(cNotifyLevelChange, 13),
        Packet::make(cNotifyGameMoneyChange, 1000, 200, 30, 0, 40, 50, 100, 0, 0, 0, 0),
        itemDescription(),
        item(-4, 20001, 1, 0, 7),
        item(0, 10002, 5),
        item(3, 10057, 2),
        item(4, 29001),
        Packet::make(cNotifySkillChange, 103, 2, 30, 1, 0),
        Packet::make(cNotifySkillDesp, 103, 50, 7, 200, 11, 800, 15, 0, 0),
        Packet::make(cNotifyGuideList, "2,1,3,4"),
        task(1, 2, R"({{"主线"}, {"title"}, {"kill ##task_param_1##"}, {2, {"local", "go", "v103", 52, 81}}})"),
        Packet::make(cNotLoadShortcut, 2, 1, 2, 103, 9, 0, 1),
        Packet::make(cNotifyXinFaList, 1, 2, 1, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, "inner power"),
        Packet::make(cNotifyGiftList, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8),
        Packet::make(cNotifyCountDown, 60, "soon"),
        Packet::make(cNotifyGuildInfo, "dragons", 102),
        Packet::make(cNotifyWarInfo, 1, "dragons"),
        Packet::make(cNotifyFreeDirectFly, 1),
        Packet::make(cNotifySlave, 1),
        Packet::make(cNotifyChangeCombatGS, 4321),
        Packet::make(cResChangeAttackMode, 104),
        Packet::make(cNotifyURL, "", "", "", "", "", "", "", "", "", "", "", "", "last"),
        mapEnter(),
        portal(),
        Packet::make(cNotifyMapConn, "v999", "v105", "village", 10, 11, 12, 13, 2),
        Packet::make(cNotifyMiniMapConn, "v103", "secret"),
        Packet::make(cNotifyMapMiniNpc, 2, "v103", "smith", 20, 21, "v103", "healer", 22, 23),
        Packet::make(cNotifyMapSafeArea, "v103", 40, 41, 9),
        Packet::make(cNotifyMapOption, "v103", b(1), b(0), b(1)),
        meet(WOLF, 502, "wolf", 42, 41),
        meet(LIBAI, 501, "杜甫", 43, 41),
        meet(SMITH, 500, "smith", 20, 21),
        meet(CART, 508, "cart", 44, 41),
        Packet::make(cNotifyMapMeet, COIN, 503, "gold", 45, 41, 0, 600, 0, 77, int(ROLE), 0),
        Packet::make(cNotifyMeetPlayerInfo, LIBAI, "tigers", 102, 3, "group", "杜甫", 2, 5, 1, 2, 44, 101, 201, 300, 0,
                     4, "team", "<", ">"),
        Packet::make(cNotifyMonsterAddInfo, int(WOLF), 15, 0),
        Packet::make(cNotifyPlayerAddInfo, LIBAI, 45, 101, 201, 310, 0),
        Packet::make(cNotifyNpcShowFlags, SMITH, 10),
        Packet::make(cNotifyMapItemOwner, int(COIN), int(ROLE), 0),
        Packet::make(cNotifyAvatarChange, int(LIBAI), 5, 0, 6, 0, 1, "0"),
        Packet::make(cNotifyFashionChange, int(LIBAI), 8, 3, 9, 4, 1, 1, ""),
        Packet::make(cNotifyFabaoChange, int(LIBAI), 1, 0, 0, 0),
        Packet::make(cNotifyReinAttr, int(LIBAI), 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0),
        Packet::make(cNotifyTeamInfo, int(ROLE), 5, "team"),
        Packet::make(cNotifyGroupInfo, LIBAI, 3, "group", "杜甫", 3u, 5u),
        Packet::make(cNotifyGroupInfoChange, 3, 1, "group", "杜甫", 2, "杜甫", 101, "李白", 100),
        Packet::make(cNotifyNameAdd, int(ROLE), "[", "]"),
        Packet::make(cNotifyStatusChange, ROLE, 20, 5, 1),
        Packet::make(cNotifyPKStateChange, ROLE, 3, 1),
        Packet::make(cNotifyHPMPChange, int(ROLE), 95, 45),
        Packet::make(cNotifyWalk, 43, 2, WOLF, 41),
        Packet::make(cNotifyRun, 45, LIBAI, 41, 2),
        Packet::make(cNotifyTurn, WOLF, 6),
        Packet::make(cNotifyForceMove, CART, 46, 42, 3),
        Packet::make(cNotifyUseSkill, WOLF, 100, 40, 41, int(ROLE), 0),
        Packet::make(cNotifyInjury, WOLF, 40, -10, 300, int(ROLE)),
        Packet::make(cResWalk, 0, 2, 41, 41),
        Packet::make(cResRun, 41, 0, 2, 41),
        Packet::make(cResUseSkill, 0, 103),
        alert(11, 0, "<b>welcome</b>"),
        push(AlertDataCode::VIP_LEVEL, "3"),
    };
}

}  // namespace entrance
