/*
 * Compares the packets that NetSend's functions produce with the bytes expected on the wire. The
 * fixture connects a client to a test server within the process, a request is made, and take hands
 * over the oldest packet that arrived. When none is waiting, take gives a packet with id 0, which
 * is how the tests show that nothing was sent.
 */
#include "app/game/protocol/NetSend.h"

#include <gtest/gtest.h>

#include "app/resmng/LocalStorage.h"
#include "engine/core/Clock.h"
#include "native/net/Protocol.h"
#include "native/net/TestServer.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

using namespace NetProtocol;

namespace {

class NetSendTest : public testing::Test {
protected:
    // The connection is made ready here, so that each test can send at once.
    NetSendTest() {
        net.connect("", 0);
        net.poll();
    }

    // The order of these members matters: net is built from the clock and the server, so both must
    // be declared before it, and they are destroyed after it.
    engine::ManualClock clock;
    TestServer server;
    NetClient net{clock, server.dial()};
};

}  // namespace

// The requests whose wire form is more than their arguments in order.
TEST_F(NetSendTest, WireForms) {
    // The expected packets show what the functions add by themselves, such as fixed numbers, empty
    // strings or the words male and female. The item id 4000000000 lies above the largest signed
    // 32-bit value and must arrive unchanged.
    struct {
        std::function<void()> request;
        Packet expected;
    } cases[] = {
        {[] { NetSend::sendAuthenticate("sign"); }, Packet::make(cReqAuthenticate, 101, "sign", 0, 11)},
        {[] { NetSend::creatRole("李白", 100, 200); }, Packet::make(cReqCreateCharacter, "李白", 100, 200, "")},
        {[] { NetSend::to_server(scriptmsg::c2s_horseInfo, 0, 1); }, Packet::make(cReqClient2Script, 10120, 0, 1, "")},
        {[] { NetSend::addBagCell(3); }, Packet::make(cReqClient2Script, 11215, 3, 0, "")},
        {[] { NetSend::GetPanelActionInfo("basalt", "panelbasalt", "xjinfo"); },
         Packet::make(cReqAs2ScriptInfo, "basalt", "panelbasalt", "xjinfo", 0)},
        {[] {
             // The number of rows comes first, then three strings for each row. A shorter row is
             // filled up with "nil", so this one goes out as 1, "1", "2", "nil".
             NetSend::GetPanelActionInfo("m", "p", "a", {{"1", "2"}});
         },
         Packet::make(cReqAs2ScriptInfo, "m", "p", "a", 1, "1", "2", "nil")},
        {[] {
             NetSend::GetPanelActionInfo("m", "p", "a", {{"1"}, {"-2", "3", "4"}});
         },
         Packet::make(cReqAs2ScriptInfo, "m", "p", "a", 2, "1", "nil", "nil", "-2", "3", "4")},
        {[] { NetSend::sendNpcBuy(4000000000u, 1, 2, 3, 110001); },
         Packet::make(cReqNPCBuy, 4000000000u, 1, 2, 3, 110001, 1)},
        {[] { NetSend::sendNormalSell(5, 110001); }, Packet::make(cReqNormalSell, 0, 5, 110001)},
        {[] { NetSend::VipRepair(7, -4, 40001); }, Packet::make(cReqVIPRepair, 7, -4, 40001, 0)},
        {[] { NetSend::VcoinShopList(6); }, Packet::make(cReqVcoinShopList, 6, 0)},
        {[] { NetSend::equipStrengthen(-4, 12); }, Packet::make(cReqUpgradeEquip, -4, 12, -1, 100)},
        {[] { NetSend::agreeMarryInvite(1, 2, "her", "him"); },
         Packet::make(cReqAgreeOrNotMarryInvite, 1, 2, "her", "male", "him", "female")},
        {[] { NetSend::getLevelReward(0); }, Packet::make(cResLevelReward, 0)},
    };
    for (const auto &each : cases) {
        each.request();
        // Comparing whole packets also catches a number written in the wrong width, which
        // comparing values one by one could miss.
        EXPECT_EQ(server.take().bytes(), each.expected.bytes()) << name(each.expected.id());
    }
}

TEST_F(NetSendTest, RequestsWithoutContentAreNotSent) {
    NetSend::sendAuthenticate("");
    NetSend::getGiftReward("");
    NetSend::addBagCell(0);
    NetSend::addWareHouseCell(-1);
    EXPECT_EQ(server.take().id(), 0);

    // Depot cells are asked for one at a time, so 2 makes two packets. Bag cells differ: their
    // number travels inside a single request.
    NetSend::addWareHouseCell(2);
    EXPECT_EQ(server.take().id(), cReqAddDepotSlot);
    EXPECT_EQ(server.take().id(), cReqAddDepotSlot);
    EXPECT_EQ(server.take().id(), 0);
}

TEST_F(NetSendTest, RequestsThatNeedTheCharacter) {
    NetSend::useItem(3, 10002);  // nobody is signed in
    NetSend::addSaveShortCut();
    EXPECT_EQ(server.take().id(), 0);

    auto userData = std::make_shared<UserData>();
    userData->m_pMainRole = GameRole::create(0);
    GameData::setUserData(userData);

    NetSend::useItem(3, 10002);
    NetSend::useItem(3, 10002);
    // The last number counts the uses, so two equal requests can be told apart. The call made
    // without a character took no number.
    EXPECT_EQ(server.take().bytes(), Packet::make(cReqBagUseItem, 3, 10002, 1).bytes());
    EXPECT_EQ(server.take().bytes(), Packet::make(cReqBagUseItem, 3, 10002, 2).bytes());

    userData->m_pMainRole->replaceShortCut({2, 2, 405, 1}, 2);
    NetSend::addSaveShortCut();
    Packet wheel = server.take();
    // An entry is three ints, 12 bytes in all, and all ten slots are written even when they are
    // empty. The reads below rely on that layout, hence the assertion.
    ASSERT_EQ(wheel.readCount(12), 10);
    // Skips slots 0 and 1 to reach slot 2, which was set above. The shortcut's fourth value, 1, is
    // not sent.
    for (int slot = 0; slot < 2; ++slot) wheel.read_int(), wheel.read_int(), wheel.read_int();
    EXPECT_EQ(wheel.read_int(), 2);
    EXPECT_EQ(wheel.read_int(), 2);
    EXPECT_EQ(wheel.read_int(), 405);
}

TEST_F(NetSendTest, EnteringRemembersTheCharacter) {
    NetSend::onEnterGame("李白", "seed");
    EXPECT_EQ(server.take().bytes(), Packet::make(cReqEnterGame, "李白", "seed").bytes());
    const engine::Storage &store = resmng::localStorage();
    // Joining both values checks them at once: the name and the seed must each be stored under its
    // own key.
    EXPECT_EQ(store.text("character_name") + store.text("seed_name"), "李白seed");
}
