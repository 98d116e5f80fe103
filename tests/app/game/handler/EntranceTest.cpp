// One character comes into the world through its messages alone.
#include "app/game/handler/Entrance.h"

#include <gtest/gtest.h>

#include "CaughtLog.h"
#include "app/Game.h"
#include "app/game/model/GameParam.h"
#include "engine/tour/Tour.h"
#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "native/world/GhostManager.h"
#include "native/world/ItemGhost.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace entrance;
using namespace resmng;

namespace {

// Works on a copy of the first message and appends the others to it, so the list is left as it
// was. It must not be empty, since front() has nothing to return then.
Packet chained(const std::vector<Packet> &messages) {
    Packet all = messages.front();
    for (size_t i = 1; i < messages.size(); ++i) all.chain(messages[i]);
    return all;
}

// What a message may have touched, in one line.
std::string snapshot(Game &game) {
    std::string text;
    // Takes any number of arithmetic values and writes them from left to right, each followed by a
    // space. Strings don't fit std::to_string and have to be appended to the text directly.
    auto add = [&](const auto &...values) { ((text += std::to_string(values) + " "), ...); };
    GameRole &role = game.role();
    UserDataInfo &info = game.info();
    // The comparison notices only what is listed here, so a message that sets something new needs
    // its field added.
    add(role.mID, role.mTx, role.mTy, role.mHp, role.mLevel, role.mExperience, role.mMaxHp, role.mMaxSC,
        role.mGameMoney, role.mVCoinBind, role.mBagSlotAdd, role.mXinfaLevel, role.mGroupID, role.mGuildTitle,
        role.m_gmlevel, role.mGS, role.mAttackMode, role.mPKValue, role.mTeamID, role.m_state, role.m_uiState,
        role.m_castSkillTime);
    // Collections go in by their size, apart from the ghosts below, whose values are written one
    // by one.
    add(role.getNetItemMap().size(), role.getRoleTaskList().size(), role.getNetSkillList().size(),
        role.getRoleShortCut(1).param, role.get_m_netStatus().size());
    add(info.getNetMap().mMiniMapID, info.getNetMap().getMConn().size(), info.getNetMap().getMMiniNpc().size(),
        info.getNetMap().mOptionAutoAlive, info.safe_data_.has_value(), info.group_member_list_.size(),
        info.gift_list_.size(), info.count_down_delay_, info.current_vip_level, info.newItem.size(),
        info.getMsgHistory("[系统]").getSize(), info.getUserData().mWarState, info.getUserData().mSlaveState,
        info.getUserData().miniMapConns().size(), gameParams[133]);
    for (auto &[id, ghost] : info.getGhostManager().all())
        add(id, ghost->mTx, ghost->mTy, ghost->m_direction, ghost->mLevel, ghost->mMaxHp, ghost->mZSLevel,
            ghost->mNpcShowFlags, ghost->mTeamID, ghost->dress(0), ghost->m_newHP, ghost->mGroupNum);
    // The text on the screen is part of the state too, so a prompt or window with text that came
    // up too early shows as a difference.
    return text + engine::Tour::textOf(*game.stage.scene);
}

}  // namespace

TEST(Entrance, EverythingIsInTheClientStateAsItWasSent) {
    Game game;
    game.info().seed_name_ = "seed";
    // Everything arrives as one packet, so a handler that left fields unread would cost all the
    // messages behind it.
    game.receive(chained(messages()));
    GameRole &role = game.role();
    UserDataInfo &info = game.info();

    EXPECT_EQ(role.mName + " " + std::to_string(role.mID), "李白 1001");
    // The values are those at the end of the list: level 13 and 95 hit points come from later
    // messages than the one that loaded the character.
    EXPECT_EQ(
        (std::vector{role.mLevel, role.mHp, role.mMaxHp, role.mAC, role.mMaxAC, role.mSC, role.mMaxSC, role.mDodge}),
        (std::vector{13, 95, 120, 1, 11, 5, 15, 17}));
    // The wire carries whole hundredths: the 250 in cNotifyAttributeChange becomes 2.5.
    EXPECT_EQ(role.mAcSub, 2.5);
    // The amounts are the first, second, third, fifth and sixth fields of the message, not five in
    // a row.
    EXPECT_EQ((std::vector{role.mGameMoney, role.mGameMoneyBind, role.mVCoinAccu, role.mVCoin, role.mVCoinBind}),
              (std::vector{1000, 200, 30, 40, 50}));
    // With an argument this is the lookup in the client's parameters; the function without one in
    // Entrance.h builds the packet. As the packet numbers its fields from 1, the expected value is
    // the place of the parameter.
    EXPECT_EQ(gameParam(SteelEquipCostBase), 1);
    EXPECT_EQ(gameParam(StatusVipHp), 47);
    EXPECT_EQ(gameParam(GuildMemberMax), 121);
    EXPECT_EQ(gameParam(StatusXinFaSCMax), 134);

    auto sword = role.getNetItem(ITEM_WEAPON_POSITION);
    ASSERT_TRUE(sword && sword->m_pBaseInfo);
    EXPECT_EQ((std::vector{sword->mLevel, sword->mDuration, sword->mAddAC, sword->mUpdSC, sword->mLuck, sword->mAddMp,
                           sword->mUpdGS, sword->mBaoshangjm}),
              (std::vector{7, 10, 1, 10, 11, 14, 15, 20}));
    // No description of type 20001 was sent, so this name has to come from what the client already
    // knows.
    EXPECT_EQ(sword->m_pBaseInfo->mName, "生铁短刀");
    auto tooth = role.getNetItem(4);
    ASSERT_TRUE(tooth);  // known from the server alone
    EXPECT_EQ(tooth->m_pBaseInfo->mColor, 0xFF8A00);
    EXPECT_EQ(tooth->m_pBaseInfo->maxNumber, 46);
    EXPECT_EQ(tooth->m_pBaseInfo->getPlusAList().size(), 2u);

    EXPECT_EQ(role.getNetSkillList().at(0)->mTypeID, 103);
    EXPECT_EQ(role.getSkillsDesp(role.getIndexSKill(103))->L3_need, 15);
    EXPECT_EQ(role.getRoleShortCut(1).param, 103);
    ASSERT_TRUE(role.getTask(1));
    EXPECT_EQ(role.getTask(1)->mTaskNo, 1);
    EXPECT_NE(role.getTask(1)->mShortDesp.find("kill 3"), std::string::npos);

    EXPECT_EQ(info.getNetMap().mMap_ID, "v103");
    EXPECT_EQ(info.getNetMap().getMConn().size(), 1u);  // the other one leads out of another map
    EXPECT_EQ(info.getNetMap().getMMiniNpc().size(), 2u);
    EXPECT_EQ(info.safe_data_->mSize, 9);
    EXPECT_TRUE(role.m_uiState & STATE_SAFE_AREA);
    EXPECT_EQ(info.group_member_list_.at(1).name, "李白");
    EXPECT_EQ(info.current_vip_level, 3);

    GhostManager &ghosts = info.getGhostManager();
    // The five that were met are the wolf, 杜甫, the smith, the cart and the coin.
    EXPECT_EQ(ghosts.all().size(), 7u);  // with the main character and a portal
    auto wolf = ghosts.getGhostById(WOLF), libai = ghosts.getGhostById(LIBAI), cart = ghosts.getGhostById(CART);
    // meet() introduced the wolf with its default level of 12; cNotifyMonsterAddInfo replaced that
    // with 15.
    EXPECT_EQ(wolf->mLevel, 15);
    EXPECT_EQ(wolf->tile(), (Tile{43, 41}));
    EXPECT_EQ(libai->mGuildName + libai->mNamePre, "tigers<");
    EXPECT_EQ((std::vector{libai->mLevel, libai->mZSLevel, libai->dress(AVATAR_TYPE_CLOTH), int(libai->riding())}),
              (std::vector{45, 2, 8, 1}));
    // The cart was met with a kind of its own, 508, and still counts as a monster. Its level comes
    // out as 50, not as the 12 that meet() passes for the level.
    EXPECT_EQ(cart->mType, GHOST_TYPE_MONSTER);
    EXPECT_EQ(cart->mLevel, 50);
    EXPECT_EQ(std::dynamic_pointer_cast<ItemGhost>(ghosts.getGhostById(COIN))->mMapItemOwner, int(ROLE));
}

TEST(Entrance, AMessageThatIsCutChangesNothing) {
    Game game;
    CaughtLog log;
    for (const Packet &message : messages()) {
        std::string before = snapshot(game);
        // Starts at 2 because the id takes two bytes and is read before the handler is called. It
        // stops one byte short of the whole, so a message of 10 bytes is tried with 2 to 9.
        for (size_t size = 2; size < message.bytes().size(); ++size) {
            Packet cut;
            cut.assign(message.bytes().substr(0, size));
            GameClient::handleFunc(cut, cut.read_short());
            // Stops at the first difference: once a cut message has changed something, the
            // comparisons after it would mean nothing.
            ASSERT_EQ(snapshot(game), before) << NetProtocol::name(message.id()) << " after " << size << " bytes";
        }
        // Now the whole message goes in, so that the next one is cut in a state where its handler
        // finds what it needs, such as a ghost that was met before.
        game.receive(message);
    }
}
