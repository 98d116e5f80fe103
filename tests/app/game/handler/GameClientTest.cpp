/*
 * Checks how GameClient finds the handler for a message, a script message or a client event, and
 * what it does when there is none or when one fails. The tables below enter small handlers that
 * write what they were given into `handled`, and the tests compare that record and the number of
 * logged errors. The last test stands apart and joins long texts from their parts.
 */
#include "app/game/handler/GameClient.h"

#include <gtest/gtest.h>

#include "CaughtLog.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/ChunkedPayload.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"
#include "native/world/GameData.h"

using namespace NetProtocol;

namespace {

// Messages that the client never receives stand in for ones that it does.
std::vector<int> handled;

// Never used by name: constructing the object enters its rows, and as a global it does so before
// the tests run.
const GameClient::Handlers rows{
    {cReqWalk, [](Packet &in) { handled.push_back(in.read_int()); }},
    {cReqTurn, [](Packet &) { handled.push_back(0); }},
    {cReqRun,
     [](Packet &in) {
         // Recorded before the throw, so the test can tell that the handler was reached and that
         // the chain went on after it.
         handled.push_back(in.read_int());
         throw std::runtime_error("a window failed");
     }},
};
const GameClient::EventHandlers events{
    {EventProtocol::EVENT_UC_PAY_RESPONSE, [](int parameter) { handled.push_back(parameter); }},
};
// The result depends on all three arguments: -2, 3 and "abc" give -2 * 3 + 3 = -3.
const GameClient::ScriptHandlers scripts{
    {scriptmsg::s2c_other, [](int a, int b, const std::string &s) { handled.push_back(a * b + int(s.size())); }},
};

class GameClientTest : public testing::Test {
protected:
    // The record is a global shared by all the tests, so each one has to start by emptying it.
    GameClientTest() { handled.clear(); }

    // Takes the packet by value, because reading moves through it. The id has to be read first;
    // the handler expects to stand at the first field.
    void receive(Packet packet) {
        int message = packet.read_short();
        GameClient::handleFunc(packet, message);
    }

    CaughtLog errors;
};

}  // namespace

TEST_F(GameClientTest, ChainedMessagesAreHandledInOrder) {
    // The second one fails after it has read its field, the last one has no fields.
    receive(Packet::make(cReqWalk, 1)
                .chain(Packet::make(cReqRun, 2))
                .chain(Packet::make(cReqWalk, 3))
                .chain(Packet(cReqTurn)));
    EXPECT_EQ(handled, (std::vector{1, 2, 3, 0}));
}

TEST_F(GameClientTest, WhatCannotBeUnderstoodEndsThePacket) {
    // After a handler the reader expects a chain mark or the end. A field left unread stands in
    // the way, so the rest is dropped with one error. Without a handler the same fields cost two
    // errors, but with no fields the next message is still handled. Half a field reads as 0 and
    // the handler runs on with it.
    struct {
        const char *what;
        Packet packet;
        std::vector<int> handled;
        size_t errors;
    } cases[] = {
        {"two bytes too many", Packet::make(cReqWalk, 1, int16_t(5)), {1}, 0},
        {"a mark without an id", Packet::make(cReqWalk, 1, MSG_CHAIN_MARK, uint8_t(1)), {1}, 0},
        {"fields that nobody read", Packet::make(cReqTurn, 7).chain(Packet::make(cReqWalk, 1)), {0}, 1},
        {"no handler", Packet::make(cReqAuthenticate, 7).chain(Packet::make(cReqWalk, 1)), {}, 2},
        {"no handler, no fields", Packet(cReqAuthenticate).chain(Packet::make(cReqWalk, 1)), {1}, 1},
        {"an id that is none", Packet(-5), {}, 1},
        {"half a field", Packet::make(cReqWalk, int16_t(5)), {0}, 1},
    };
    for (const auto &each : cases) {
        handled.clear();
        receive(each.packet);
        EXPECT_EQ(handled, each.handled) << each.what;
        EXPECT_EQ(errors.take().size(), each.errors) << each.what;
    }
}

TEST_F(GameClientTest, ScriptMessagesFindTheirHandlerAndLeaveTheRestAlone) {
    // Chained behind both script messages to show that their fields were used up, even where no
    // handler exists; that case logs the one error.
    Packet next = Packet::make(cReqWalk, 1);
    receive(Packet::make(cResScript2Client, scriptmsg::s2c_other, -2, 3, "abc").chain(next));
    receive(Packet::make(cResScript2Client, scriptmsg::s2c_pinglun_prize, 0, 0, "").chain(next));
    EXPECT_EQ(handled, (std::vector{-3, 1, 1}));
    EXPECT_EQ(errors.take().size(), 1u);
}

TEST_F(GameClientTest, EventsCountOnlyInTheWorld) {
    // The state is also passed as the parameter, so the record tells in which of the two the event
    // got through. The unknown event 99999 must leave no trace.
    for (int state : {resmng::GAME_STATE_LODING, resmng::GAME_STATE_RUNNING}) {
        GameData::s_game_state = state;
        GameClient::onClientRecvEvent(EventProtocol::EVENT_UC_PAY_RESPONSE, state);
        GameClient::onClientRecvEvent(99999, 1);
    }
    EXPECT_EQ(handled, std::vector{resmng::GAME_STATE_RUNNING});
}

TEST_F(GameClientTest, LongTextsAreJoined) {
    ChunkedPayload payload;
    // A part is given as its number and the total. This text stays unfinished, and the next first
    // part starts over without it.
    EXPECT_FALSE(payload.add({1, 3}, "left from before"));
    EXPECT_FALSE(payload.add({1, 2}, "5,3,1"));
    // The parts are joined with nothing between them, as a cut may fall inside a number: "1" and
    // "0" become 10.
    EXPECT_EQ(payload.add({2, 2}, "0,0"), "5,3,10,0");
    EXPECT_EQ(payload.add(ChunkedPayload::Part::packed(1001), "whole"), "whole");
    EXPECT_FALSE(payload.add({1, 3}, "the second part"));
    // The second of three parts never came, so the last one completes nothing.
    EXPECT_FALSE(payload.add({3, 3}, "is lost"));
}
