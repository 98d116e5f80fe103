// The main character as the server describes it: its load record, attributes, experience, level, money and gifts.
#include <cstdlib>

#include "app/BuildConfig.h"
#include "app/game/audio/GameAudio.h"
#include "app/game/data/PropItem.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/login/CentreService.h"
#include "app/game/main/GiftClock.h"
#include "app/game/model/GameParam.h"
#include "app/game/panel/character/RoleInfoPanel.h"
#include "app/game/panel/tasks/Guides.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "engine/core/Clock.h"
#include "native/bridge/Bridges.h"
#include "native/net/Bounds.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int QUIET_CHANGE = 121;  // money that moves without a word

// Wire form: text name, text fashion cloak shown, uint id, int x, y, direction, clothes, cloak, weapon, hair,
// experience, level, HP, maximum HP, MP, maximum MP, burden, job, gender, type of the light cloak, text seed name, int.
void notifyCharacterLoad(Packet &in) {
    GameRole &role = info().getMainRole();
    std::string name = in.read_string();
    bool fashionCloak = toNumber(in.read_string()) > 0;
    unsigned id = in.read_uint();
    int x = readTiles(in), y = readTiles(in), direction = in.read_int();
    int clothes = readLook(in), cloak = readLook(in), weapon = readLook(in);
    static constexpr int GameRole::*FIELDS[] = {
        &GameRole::mHair, &GameRole::mExperience, &GameRole::mLevel,  &GameRole::mHp,       &GameRole::mMaxHp,
        &GameRole::mMp,   &GameRole::mMaxMp,      &GameRole::mBurden, &GameRole::mGhostJob, &GameRole::mGhostGender};
    auto values = readInts<std::size(FIELDS)>(in);
    int lightCloak = in.read_int();
    std::string seed = in.read_string();
    in.read_int();
    if (in.failed()) return;

    role.mName = name;
    role.mID = id;
    role.mSeedName = seed;
    role.mTx = x;
    role.mTy = y;
    role.m_direction = direction & 7;
    assign(role, FIELDS, values);
    role.mType = GHOST_TYPE_THIS;

    const data::PropItem *light = fashionCloak && cloak > 0 ? data::propItem.find(lightCloak) : nullptr;
    role.insertDress(AVATAR_TYPE_CLOTH, clothes);
    role.insertDress(AVATRA_TYPE_CLOAK, light ? light->res_id : cloak);
    role.insertDress(AVATAR_TYPE_WEAPON, weapon);

    info().character_name_ = name;
    info().character_cloak_ = cloak;
    info().character_light_cloak_ = lightCloak;
    centre::reportRole(role.mName, info().seed_name_, role.mLevel);
    init_personal_setting();
}

// Wire form: 134 ints, in the order of GameParam.
void notifyGameParam(Packet &in) {
    auto params = readInts<GAME_PARAM_COUNT>(in);
    if (!in.failed()) gameParams = params;
}

// Wire form: int cells added to the depot, cells added to the bag, most cells of the bag.
void notifySlotAdd(Packet &in) {
    int depot = in.read_int(), bag = in.read_int(), bagMax = in.read_int();
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    role.mDepotSlotAdd = depot;
    role.mBagSlotAdd = bag;
    role.mBagMaxSlot = bagMax;
    refreshPanel(BOTTOM_BAG_INFO);
    refreshPanel(WARE_HOUSE_INFO);
}

// Wire form: int level of game master.
void notifyFreeDirectFly(Packet &in) {
    int level = in.read_int();
    GameRole &role = info().getMainRole();
    if (in.failed() || role.m_gmlevel == level) return;
    role.m_gmlevel = level;
    role.updateName();
}

// Wire form: 24 ints, as below; the shares of defence that are ignored are hundredths of a percent.
void notifyAttributeChange(Packet &in) {
    static constexpr int GameRole::*FIELDS[] = {
        &GameRole::mMaxHp,  &GameRole::mMaxMp,    &GameRole::mMaxBurden, &GameRole::mBurden,   &GameRole::mMaxLoad,
        &GameRole::mLoad,   &GameRole::mMaxBrawn, &GameRole::mBrawn,     &GameRole::mMaxAC,    &GameRole::mAC,
        &GameRole::mMaxMAC, &GameRole::mMAC,      &GameRole::mMaxDC,     &GameRole::mDC,       &GameRole::mMaxMC,
        &GameRole::mMC,     &GameRole::mMaxSC,    &GameRole::mSC,        &GameRole::mAccuracy, &GameRole::mDodge,
    };
    auto values = readInts<std::size(FIELDS)>(in);
    int acIgnored = in.read_int(), macIgnored = in.read_int(), dr = in.read_int(), drMax = in.read_int();
    if (in.failed()) return;

    GameRole &role = info().getMainRole();
    assign(role, FIELDS, values);
    role.mAcSub = acIgnored / 100.0;
    role.mMacSub = macIgnored / 100.0;
    info().mDR = dr;
    info().mDRMax = drMax;
    hud(&GameUILayer::updateHPMPInfo);
    refreshPanel(BOTTOM_ROLE_INFO);
}

// Wire form: int experience, experience that the next level needs, change, int.
void notifyExpChange(Packet &in) {
    int experience = in.read_int(), next = in.read_int(), change = in.read_int();
    in.read_int();
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    role.mExperience = experience;
    role.mExperienceNext = next;
    hud(&GameUILayer::updateExpInfo);
    // It comes with each kill: other tabs aren't drawn anew for it.
    if (auto *window = findPanel<RoleInfoPanel>(); window && window->showsExperience()) refreshPanel(BOTTOM_ROLE_INFO);
    if (change != 0) hud(&GameUILayer::showExpAction, int(std::min<int64_t>(std::abs(int64_t(change)), INT32_MAX)));
}

void celebrate(const GameRole &role) {
    hud(&GameUILayer::playLevelUpEffect, role.mLevel);
    if (auto *guides = hudPart<Guides>()) guides->playSystemOpen(role.mLevel);
    hud(&GameUILayer::challengeOpenLevel, role.mLevel);
    std::string id = centre::platformRoleId(info().seed_name_);
    if (!id.empty() && BuildConfig::get().edition.reportsUsers && bridges().c_on_levelup)
        bridges().c_on_levelup(id, role.mName, std::to_string(role.mLevel));
}

// Wire form: int level.
void notifyLevelChange(Packet &in) {
    int level = in.read_int();
    if (in.failed()) return;
    GameRole &role = info().getMainRole();
    const int before = std::exchange(role.mLevel, level);
    hud(&GameUILayer::updateLevelInfo);
    refreshPanels();             // locks open
    if (level < before) return;  // reborn
    if (level > before) celebrate(role);
    GameAudio::playSound(GameSound::sound_level_up);
}

struct MoneyChange {
    int gold, ingots, boundGold, boundIngots;
};

// One line: the last of the changed currencies in this order.
std::string gainText(const MoneyChange &change) {
    std::string text;
    auto add = [&](const char *gain, const char *loss, int amount) {
        if (amount != 0) text = genMsg(gain, loss, amount);
    };
    add(cGetGameMoney, cLostGameMoney, change.gold);
    add(cGetGameMoneyBind, cLostGameMoneyBind, change.boundGold);
    add(cGetVcoin, cLostVcoin, change.ingots);
    add(cGetVcoinBind, cLostVcoinBind, change.boundIngots);
    return text;
}

// Wire form: int gold, bound gold, ingots ever topped up, state of the first top-up, ingots, bound ingots; the changes
// of gold, ingots, bound gold and bound ingots; reason.
void notifyGameMoneyChange(Packet &in) {
    static constexpr int GameRole::*FIELDS[] = {&GameRole::mGameMoney, &GameRole::mGameMoneyBind,
                                                &GameRole::mVCoinAccu, &GameRole::mVFirstCharge,
                                                &GameRole::mVCoin,     &GameRole::mVCoinBind};
    auto values = readInts<std::size(FIELDS)>(in);
    MoneyChange change{in.read_int(), in.read_int(), in.read_int(), in.read_int()};
    int reason = in.read_int();
    if (in.failed()) return;

    assign(info().getMainRole(), FIELDS, values);
    if (change.ingots > 0) {
        info().getPayRecord().push_back({change.ingots, info().character_name_, GameData::clock().epochSeconds()});
        info().savePayRecord();
    }

    std::string text = reason == QUIET_CHANGE ? "" : gainText(change);
    if (!text.empty()) hud(&GameUILayer::playFadeMsgRight, text);
    hud(&GameUILayer::updateFirstCharge);
    refreshPanels();
    GameAudio::playSound(GameSound::sound_give_gole_coin);
}

// Wire form: 8 times int type, count.
void notifyGiftList(Packet &in) {
    std::vector<Gift> gifts(8);
    for (Gift &gift : gifts) gift = {in.read_int(), in.read_int()};
    if (!in.failed()) info().gift_list_ = std::move(gifts);
}

// Wire form: int seconds, text.
void notifyCountDown(Packet &in) {
    int seconds = in.read_int();
    std::string text = in.read_string();
    if (in.failed()) return;
    info().count_down_delay_ = std::max(seconds, 0);
    info().count_down_msg_ = text;
    if (auto *clock = hudPart<GiftClock>()) clock->startGiftTime();
    updateNtips(GIFT_INFO_BTN);
}

// Wire form: int combat power.
void notifyChangeCombatGS(Packet &in) {
    int power = std::max(in.read_int(), 0);
    if (in.failed()) return;
    int before = std::exchange(info().getMainRole().mGS, power);
    hud(&GameUILayer::changeRoleGS, before);
    refreshPanels();
}

// Wire form: int attack mode.
void resSetMode(Packet &in) {
    int mode = in.read_int();
    if (in.failed()) return;
    info().getMainRole().mAttackMode = mode;
    hud(&GameUILayer::updateMode);
    info().getMainRole().updateName();
}

// Wire form: int state of the pet.
void notifySlave(Packet &in) {
    int state = in.read_int();
    if (!in.failed()) info().getUserData().mSlaveState = state;
}

// Wire form: text "kind,step,kind,step": the guides that have been played.
void NotifyGuideList(Packet &in) {
    Fields played(in.read_string(), ",");
    if (in.failed()) return;
    for (int i = 0; i + 1 < played.count(); i += 2) info().GuideList[played.num(i)][played.num(i + 1)] = 1;
    if (auto *guides = hudPart<Guides>()) guides->checkSystemBotton();
}

// Wire form: int kind, step.
void NotifyPlayGuide(Packet &in) {
    int kind = in.read_int(), step = in.read_int();
    if (auto *guides = hudPart<Guides>(); guides && !in.failed()) guides->playGuide(kind, step);
}

const Handlers rows{
    {cNotifyCharacterLoad, notifyCharacterLoad},
    {cNotifyGameParam, notifyGameParam},
    {cNotifySlotAdd, notifySlotAdd},
    {cNotifyFreeDirectFly, notifyFreeDirectFly},
    {cNotifyAttributeChange, notifyAttributeChange},
    {cNotifyExpChange, notifyExpChange},
    {cNotifyLevelChange, notifyLevelChange},
    {cNotifyGameMoneyChange, notifyGameMoneyChange},
    {cNotifyGiftList, notifyGiftList},
    {cNotifyCountDown, notifyCountDown},
    {cNotifyChangeCombatGS, notifyChangeCombatGS},
    {cResChangeAttackMode, resSetMode},
    {cNotifySlave, notifySlave},
    {cNotifyGuideList, NotifyGuideList},
    {cNotifyPlayGuide, NotifyPlayGuide},
};

}  // namespace

}  // namespace GameClient
