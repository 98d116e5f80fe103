// The fight as the server decides it: who uses which skill, who is hurt, dies and lives again, and what is shown of it.
// A hit lands after the time that its message gives, as long as its target is there.
#include "app/game/audio/GameAudio.h"
#include "app/game/data/SoulAtlas.h"
#include "app/game/handler/HandlerTools.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Later.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "native/net/Bounds.h"
#include "native/net/Protocol.h"
#include "native/world/GameData.h"
#include "native/world/StateInfo.h"
#include "native/world/UserData.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

constexpr int CRITICAL = 10000000;  // is added to a hit's delay
constexpr double DYING = 0.5;       // seconds until a dead one lies still

void playHurtSound(const AliveGhost &ghost) {
    if (ghost.mGhostGender == SEX_MALE) GameAudio::playSound(GameSound::sound_be_attack_male);
    if (ghost.mGhostGender == SEX_FEMALE) GameAudio::playSound(GameSound::sound_be_attack_female);
}

// The player may hide others, and then sees no numbers over them either; never himself.
bool isHidden(const AliveGhost &ghost) {
    return info().getUserData().m_bHidePlayer == 1 && ghost.isPlayer() && !isMainRole(ghost);
}

// Never happens to an actor that is gone by then.
void later(AliveGhost &ghost, double seconds, std::function<void(AliveGhost &ghost)> what) {
    ui::later(*ghost.m_pDisBlood, seconds, [&ghost, what = std::move(what)] { what(ghost); });
}

// --- skills

// The next one may follow after its pause.
void rememberCast(int skill) {
    GameRole &role = info().getMainRole();
    role.m_castSkillTime = UserData::getTime();
    role.m_isReadyAttack = true;
    if (skill == SKILL_TYPE_LieHuoJianFa) role.m_nLastAutoFireTime = role.m_castSkillTime;
}

// Wire form: uint caster, int skill, target x, y, target actor, effect.
void notifyUseSkill(Packet &in) {
    unsigned id = in.read_uint();
    StateInfo cast;
    cast.skilltype = in.read_int();
    cast.ptx = readTiles(in);
    cast.pty = readTiles(in);
    cast.pid = in.read_uint();
    cast.resID = readLook(in);
    auto ghost = actor(id);
    if (in.failed() || !ghost) return;

    if (isMainRole(*ghost)) rememberCast(cast.skilltype);
    ghost->NotifyMeUseSkill(cast);
    if (!isMainRole(*ghost) || cast.skilltype == SKILL_TYPE_YeManChongZhuang) return;
    bool magic = ghost->m_state == AVATAR_ACTION_MAGIC;
    GameAudio::playSound(magic ? GameSound::sound_use_magic : GameSound::sound_attack_knife);
}

// Wire form: int result (0 done), skill.
void resUseSkill(Packet &in) {
    int result = in.read_int(), skill = in.read_int();
    if (in.failed()) return;
    if (result == 0) hud(&GameUILayer::setUpdateSkill, skill);
    if (result < 0) info().getMainRole().skillRefused();
    rememberCast(0);
}

// --- hits and death

struct Hit {
    int change;
    bool critical;
};

// The number is this hit's own. The health may have been told anew since the hit was on its way: the newest holds.
void land(AliveGhost &ghost, const Hit &hit) {
    ghost.handleHpmpChange(ghost.mDead == 1 ? 0 : ghost.toldHp, ghost.mMp);
    if (!isHidden(ghost)) {
        ghost.mBaoJiTag = hit.critical;
        ghost.Add_Injury(hit.change);
    }
    playHurtSound(ghost);
    if (!isMainRole(ghost)) return;
    info().getMainRole().autoUseItem();
    hud(&GameUILayer::updateHPMPInfo);
}

// Wire form: uint actor, int new HP, change, delay in milliseconds (with CRITICAL), attacker.
void notifyInjury(Packet &in) {
    unsigned id = in.read_uint();
    int hp = in.read_int(), change = in.read_int(), delay = in.read_int(), attacker = in.read_int();
    if (in.failed()) return;
    auto ghost = actor(id);
    if (!ghost) return engine::logError("ghost has not find  id = %u", id);

    bool critical = delay >= CRITICAL;
    if (critical) delay -= CRITICAL;
    ghost->m_newHP = ghost->toldHp = hp;
    ghost->m_changeHP = change;
    ghost->m_attacker = attacker;
    later(*ghost, delay / 1000.0, [hit = Hit{change, critical}](AliveGhost &ghost) { land(ghost, hit); });
    hud(&GameUILayer::showAimHP, id, ghost->mHp, hp, ghost->mMaxHp);
}

void lieDead(AliveGhost &ghost) {
    hud(&GameUILayer::showAimHP, ghost.mID, ghost.mHp, 0, ghost.mMaxHp);
    ghost.setDirection(0);
    ghost.handleNotifyDie();
    ghost.toBeSelected(false);
    if (isMainRole(ghost)) playHurtSound(ghost);
}

// Wire form: uint actor, int CRITICAL for a critical last hit.
void notifyDie(Packet &in) {
    auto ghost = actor(in.read_uint());
    bool critical = in.read_int() >= CRITICAL;
    if (in.failed() || !ghost) return;

    if (critical) ghost->mBaoJiTag = true;
    if (ghost->mCollectTime > 0) return info().getGhostManager().removeGhost(ghost->mID);  // gathered
    ghost->setState(AVATAR_ACTION_DIE, 0);
    later(*ghost, DYING, lieDead);
}

// Wire form: int actor, int.
void notifyRelive(Packet &in) {
    auto ghost = actor(in.read_uint());
    in.read_int();
    if (in.failed() || !ghost) return;
    ghost->m_pDisBlood->stopAll();  // a hit or a death that has not been shown yet belongs to the former life
    ghost->relive();
    if (isMainRole(*ghost)) ghost->toBeSelected(true);
}

// Wire form: int actor.
void notifyAttackMiss(Packet &in) {
    unsigned id = in.read_uint();
    if (!in.failed() && actor(id)) hud(&GameUILayer::playMissEffect, id);
}

// --- condition

// Wire form: int actor, HP, MP.
void notifyHPMPChange(Packet &in) {
    auto ghost = actor(in.read_uint());
    int hp = std::max(in.read_int(), 0), mp = std::max(in.read_int(), 0);
    if (in.failed() || !ghost) return;
    ghost->handleHpmpChange(hp, mp);
    if (isMainRole(*ghost)) {
        hud(&GameUILayer::updateHPMPInfo);
    } else if (auto *tracker = hudPart<MainTaskPanel>()) {
        tracker->onHpChange(ghost->mName);
    }
}

// Wire form: uint actor, int status, duration (0: it ends), parameter.
void notifyStatusChange(Packet &in) {
    unsigned id = in.read_uint();
    NetStatus status{in.read_int(), in.read_int(), in.read_int()};
    if (in.failed()) return;
    auto ghost = actor(id);
    if (!ghost) return engine::logError("Error: player %u not found!, status_id: %d", id, status.id);

    if (status.id == STATUS_TYPE_LIANHUN) {
        const data::AtlasEntry *soul = data::tujianTB.find(status.param);
        ghost->bianshenResId = soul ? soul->resId : 0;
        ghost->insertDress(AVATAR_TYPE_CLOTH, ghost->dress(AVATAR_TYPE_CLOTH));  // has its figure drawn anew
    }
    ghost->changeNetStatus(status.id, status.dura, status.param);
    if (!isMainRole(*ghost)) return;
    info().status_change_time[status.id] = GameData::clock().epochSeconds();
    refreshPanel(BUFF_INFO);
    if (status.id == STATUS_TYPE_MABI && status.dura > 0) FadeMsgPanel::show_common_msg("你中了麻痹效果！");
}

// Wire form: uint actor, int PK value, PK state.
void notifyPKStateChange(Packet &in) {
    auto ghost = actor(in.read_uint());
    int value = in.read_int(), state = in.read_int();
    if (in.failed() || !ghost) return;
    ghost->mPKValue = value;
    ghost->mPKState = state;
    ghost->updateName();
    if (isMainRole(*ghost)) refreshPanel(BOTTOM_ROLE_INFO);
}

// Wire form: uint actor, 5 ints, int effect.
void notifyPlayEffect(Packet &in) {
    auto ghost = actor(in.read_uint());
    for (int i = 0; i < 5; ++i) in.read_int();
    int effect = in.read_int();
    if (in.failed() || !ghost) return;
    if (effect >= 610 && effect <= 615) hud(&GameUILayer::playYanHua, effect);
    if (effect == 1011 || (effect >= 1111 && effect <= 1161)) ghost->playEffect(effect);
}

const Handlers rows{
    {cNotifyUseSkill, notifyUseSkill},
    {cResUseSkill, resUseSkill},
    {cNotifyInjury, notifyInjury},
    {cNotifyDie, notifyDie},
    {cNotifyRelive, notifyRelive},
    {cNotifyAttackMiss, notifyAttackMiss},
    {cNotifyHPMPChange, notifyHPMPChange},
    {cNotifyStatusChange, notifyStatusChange},
    {cNotifyPKStateChange, notifyPKStateChange},
    {cNotifyPlayEffect, notifyPlayEffect},
};

}  // namespace

}  // namespace GameClient
