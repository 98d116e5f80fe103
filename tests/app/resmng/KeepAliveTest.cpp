/*
 * Lets the clock run to show that pings start only after a long silence, then follow each second,
 * and stop once the server answers.
 */
#include "app/resmng/KeepAlive.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "native/net/Protocol.h"

TEST(KeepAlive, PingsEachSecondWhileTheServerIsSilent) {
    Game game;
    game.sent();
    resmng::add_timer_ping();
    game.stage.advance(9.5);
    EXPECT_EQ(game.sent().size(), 0u);
    game.stage.advance(2);
    EXPECT_EQ(game.sent(), (Game::Lines{"cReqPing", "cReqPing"}));
    game.receive(Packet(NetProtocol::cResPing));
    game.stage.advance(2);
    EXPECT_EQ(game.sent().size(), 0u);
}
