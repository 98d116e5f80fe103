/*
 * Builds the state of the signed-in character as one object and ties the core's objects together,
 * so that they share one map, one ghost manager and one main role. The constructor wires them
 * once; switch2GameScene() then renews the ground at each map entry while the role and the
 * managers stay. Chat lines, the task target and the war state are stored first and shown
 * afterwards, so a refresh finds the new values. The two device logs are read from storage at
 * first use and written back whole.
 */
#include "app/game/model/UserDataInfo.h"

#include <algorithm>

#include "app/game/model/SocialState.h"
#include "app/resmng/Constants.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Hud.h"
#include "app/ui/RedDots.h"
#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "native/model/AnimationFile.h"
#include "native/model/CacheData.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

namespace {

constexpr int CHANNEL_LINES = 30, RECENT_LINES = 2;

std::unique_ptr<UserDataInfo> instance;

// Drops the oldest lines after the new one is in, so the newest stays for any limit above 0.
void keep(UserDataInfo::ChatLines &lines, NetChat line, int limit) {
    lines.pushBack(std::move(line));
    while (lines.getSize() > limit) lines.popFront();
}

// Takes out one entry at most, so a second one of the same name stays. The panel closes whenever
// the list is empty afterwards, even if the name was not found.
void removeFirst(std::vector<NetGroupMember> &list, const std::string &name) {
    auto found = std::find_if(list.begin(), list.end(), [&](const NetGroupMember &one) { return one.name == name; });
    if (found != list.end()) list.erase(found);
    if (list.empty()) closePanel(resmng::CONFIRM_GROUP_INFO);
}

}  // namespace

UserDataInfo &UserDataInfo::getInstance() {
    // The pointer is set only after the constructor has returned. Nothing that the constructor
    // calls may come back here, or it would start building another one.
    if (!instance) instance = std::make_unique<UserDataInfo>();
    return *instance;
}

// --- the core's objects

UserDataInfo::UserDataInfo()
    : start_client_time(GameData::clock().epochSeconds()),
      user_data_(std::make_shared<UserData>()),
      net_map_(std::make_shared<NetMap>()),
      ghost_manager_(std::make_shared<GhostManager>()),
      main_role_(GameRole::create(UserData::millisecondNow())) {
    ghost_manager_->m_pMap = net_map_;
    user_data_->m_pMainRole = main_role_;
    user_data_->m_pGhostManager = ghost_manager_;
    user_data_->m_pMap = net_map_;
    GameData::setUserData(user_data_);
}

UserDataInfo::~UserDataInfo() {
    // The body runs before the members go, so the map and the main role still exist during the
    // release.
    ghost_manager_->release();
}

void UserDataInfo::releaseData() {
    // Without an instance there is nothing to drop, and getInstance() would only make a new one.
    // References taken from the old one dangle after the reset.
    if (!instance) return;
    instance.reset();
    CacheData::getInstance().releaseCacheDataAll();
}

void UserDataInfo::switch2GameScene() {
    // The old map's ghosts go before the caches and the ground are replaced. The main role
    // outlives this because main_role_ holds it too, and it is added again below.
    ghost_manager_->release();
    safe_data_.reset();
    CacheData::getInstance().releaseCacheDataFT();
    SystemData::releaseAnimations();

    pixes_map_ = std::make_shared<PixesMap>(net_map_->mMapFile, "interface/", 0, 0);
    user_data_->m_pPixesMap = pixes_map_;
    // The role gets its new ground before its state, its position and its place among the ghosts
    // are set up; the view is shown last, when all of that stands.
    main_role_->setMapdata(pixes_map_);
    main_role_->setState(resmng::AVATAR_ACTION_IDLE, main_role_->m_direction);
    main_role_->init();
    main_role_->updateName();
    main_role_->setSpritePosition(main_role_->getSpritePosition());
    ghost_manager_->addGhost(main_role_);

    LayerManager::getInstance().showGameView();
}

std::string UserDataInfo::getRealMapId(const std::string &mapId) const {
    auto holds = [](const std::vector<std::string> &maps, const std::string &id) {
        return std::find(maps.begin(), maps.end(), id) != maps.end();
    };
    // The first group that holds the current map decides. With a group of "a" and "b" and the
    // character in "a", asking for "b" gives "a", while asking for "c" gives "c".
    for (const auto &[name, maps] : instance_map)
        if (holds(maps, net_map_->mMap_ID)) return holds(maps, mapId) ? net_map_->mMap_ID : mapId;
    return mapId;
}

void UserDataInfo::setWarInfo(int state, const std::string &kingGuild) {
    user_data_->mWarState = state;
    user_data_->mKingGuild = kingGuild;
    main_role_->updateName();
    ghost_manager_->updateAllPlayerName();
}

// --- chat

void UserDataInfo::addMsgHistory(NetChat line) {
    line.time = GameData::clock().epochSeconds();
    line.number = ++stateOf<ChatState>().lines;
    // A copy, because the line is moved into its channel below and the name is still needed after
    // that.
    std::string channel = line.m_strType;
    bool horn = channel == resmng::cChatHorn;
    // A horn replaces the one before it and stays out of the recent lines; it still goes into the
    // history of its own channel.
    keep(horn ? horn_chat_msg_history_ : recent_msg_history_, line, horn ? 1 : RECENT_LINES);
    keep(chat_msg_history_[channel], std::move(line), CHANNEL_LINES);

    if (ui::Hud *hud = ui::Hud::current()) hud->updateChat(channel);
    refreshPanel(resmng::BOTTOM_CHAT_INFO);
    if (channel == resmng::cChatPrivate1) refreshPanel(resmng::TRADE_INFO);
}

const UserDataInfo::ChatLines &UserDataInfo::getMsgHistory(const std::string &channel) const {
    // Static, so that the reference handed back for an unknown channel stays valid. Looking up
    // with find() adds no empty channel to the map.
    static const ChatLines NONE;
    auto found = chat_msg_history_.find(channel);
    return found == chat_msg_history_.end() ? NONE : found->second;
}

// --- tasks

void UserDataInfo::parseTask(const NetTask &task) {
    // Set before the parsing, so that a description that is no table still leaves a name; the old
    // target then stays as it was.
    user_data_->m_taskName = task.mName;
    resmng::LiteralValue text = resmng::unserialize(task.mDesp.empty() ? task.mShortDesp : task.mDesp);
    if (!text.isTable()) return;
    user_data_->m_taskName = text[2][1].text(task.mName);

    const resmng::LiteralValue &action = text[4][2];
    if (!action.isTable()) return;
    // A missing map or NPC keeps the value of the task before, whereas the coordinates are
    // overwritten in any case.
    if (!action[3].isNil()) user_data_->m_mapName = action[3].text();
    user_data_->m_taskX = action[4].integer();
    user_data_->m_taskY = action[5].integer();
    if (!action[6].isNil()) main_role_->m_strTargetNPC = action[6].text();
}

// --- teams and guilds

void UserDataInfo::removeApplyList(const std::string &name) {
    removeFirst(group_apply_list_, name);
}

void UserDataInfo::removeInviteList(const std::string &name) {
    removeFirst(group_invite_list_, name);
}

const char *UserDataInfo::getGuildTitle(int title) {
    switch (title) {
        case resmng::GUILD_TITLE_TYPE_NORMAL:
            return resmng::cGuildTitleMember;
        case resmng::GUILD_TITLE_TYPE_ADV:
            return resmng::cGuildTitleAdv;
        case resmng::GUILD_TITLE_TYPE_ADMIN:
            return resmng::cGuildTitleAdmin;
        default:
            return " ";
    }
}

const char *UserDataInfo::getIsOnline(int flag) {
    return flag == 0 ? resmng::cGroupOffline : flag == 1 ? resmng::cGroupOnline : "";
}

// --- rank charts

void UserDataInfo::setRankLikeStatus(int status) {
    rankLikeStatus = status;
    if (status > 0) isEnterRank = 0;
    resmng::updateNtips(resmng::BOTTOM_RANK_INFO);
}

// --- the device's logs

std::vector<NetPayRecord> &UserDataInfo::getPayRecord() {
    // The optional tells a log that was not read yet from an empty one, so storage is read once.
    // Callers change the kept list itself, but storage learns of it only through savePayRecord().
    if (!pay_record_) {
        pay_record_.emplace();
        for (const engine::Json &entry : engine::Json::parse(resmng::getPayRecordStr()).items())
            pay_record_->push_back(
                {int(entry["yuanBao"].integer()), entry["account"].text(), entry["timeStamp"].integer()});
    }
    return *pay_record_;
}

void UserDataInfo::savePayRecord() {
    std::vector<engine::Json> entries;
    // Going through getPayRecord() loads the log first if need be, so saving before any reading
    // does not overwrite it with an empty one.
    for (const NetPayRecord &record : getPayRecord())
        entries.push_back(engine::Json::object(
            {{"yuanBao", record.yuanBao}, {"account", record.account}, {"timeStamp", record.timeStamp}}));
    resmng::savePayRecordToDb(engine::Json::array(entries));
}

std::vector<DrawnCard> &UserDataInfo::getLotteryLog() {
    if (!login_lottery_log_) {
        login_lottery_log_.emplace();
        for (const engine::Json &card : engine::Json::parse(resmng::getLotteryLogStr()).items())
            if (std::vector<engine::Json> values = card.items(); values.size() == 3)
                login_lottery_log_->push_back({values[0].text(), int(values[1].integer()), int(values[2].integer())});
    }
    return *login_lottery_log_;
}

void UserDataInfo::saveLotteryLog() {
    std::vector<std::pair<std::string, engine::Json>> cards;
    // The keys count from "1", as the size is taken before the card is added. Reading goes by the
    // entries and ignores the keys.
    for (const DrawnCard &card : getLotteryLog())
        cards.emplace_back(std::to_string(cards.size() + 1), engine::Json::array({card.name, card.card, card.typeId}));
    resmng::saveLotteryLogToDb(engine::Json::object(cards));
}

void UserDataInfo::clearLotteryLog() {
    // The log belongs to the device, so only the cards of the current character go and those of
    // others stay.
    std::erase_if(getLotteryLog(), [this](const DrawnCard &card) { return card.name == character_name_; });
    saveLotteryLog();
}
