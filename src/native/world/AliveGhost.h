// Somebody or something on the map: a monster, an NPC, a portal, and the base of players, of things on the ground and
// of the main character.
//
// Message handlers write the fields and call what belongs to them; panels read. An actor can vanish at any time: keep
// its id and ask the GhostManager.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "native/world/GhostView.h"
#include "native/world/MapGeometry.h"
#include "native/world/NetStatus.h"
#include "native/world/Step.h"

namespace engine {
class Node;
}
class Packet;

class AliveGhost : public std::enable_shared_from_this<AliveGhost> {
public:
    AliveGhost();
    virtual ~AliveGhost();
    AliveGhost(const AliveGhost &) = delete;

    // --- identity and place
    uint32_t mID = 0;
    int mType = 0;  // GHOST_TYPE_...
    std::string mName;
    int mTx = 0, mTy = 0;  // tile
    int m_direction = 0;
    int &mDir = m_direction;
    int m_state = 0;  // AVATAR_ACTION_...

    // --- condition
    int mHp = 0, mMaxHp = 0, mMp = 0, mMaxMp = 0;
    int toldHp = 0;  // the server's newest word, ahead of mHp while a hit is on its way
    int mDead = 0;   // 1 when dead
    int mLevel = 0;
    int mZSLevel = 0;  // rebirth
    int mGhostJob = 0, &mJob = mGhostJob;
    int mGhostGender = 0, &mGender = mGhostGender;
    uint32_t mMaster = 0;  // whose beast or cart it is, 0 nobody's
    int mHair = 0;         // of a monster: its level
    int mTeXiao = 0;       // of a monster: the time that collecting it takes
    int mCollectTime = 0;  // above 0: is collected, never fought
    bool mIsCollected = false;
    int mPKState = 0, mPKValue = 0;
    int mGS = 0;  // combat power
    int m_uID = 0;

    // --- what stands above its head
    std::string mNamePre, mNamePro;  // before and behind the name
    std::string mGuildName, mTeamName, mLoverName;
    int mGuildTitle = 0, mTeamID = 0;
    int mNpcShowFlags = 0;  // task marks: ends in 1 done, in 10 accept
    std::string mDespStr;   // caption of a portal

    // --- its group
    int mGroupID = 0, mGroupNum = 0, mGroupMaxNum = 0;
    std::string mGroupName, mGroupLeader;

    // --- the last injury
    int m_newHP = 0, m_changeHP = 0, m_attacker = 0;
    int mBaoJiTag = 0;  // 1: the next number is a critical one

    int bianshenResId = 0;  // transformed look, 0 none

    // The body, and the node below it that carries delayed hits. Their actions end with the actor.
    std::shared_ptr<engine::Node> m_pBodySprite, m_pDisBlood;

    // --- coming and going
    // Reads the actor's own record, places it and makes it findable. False, and nothing changes, for a record that
    // cannot be right. Wire form: see readRecord.
    bool init(Packet &record);
    bool alive() const { return mDead == 0 && m_state != resmng::AVATAR_ACTION_DIE; }
    bool isMonster() const { return mType == resmng::GHOST_TYPE_MONSTER; }
    bool isPlayer() const { return mType == resmng::GHOST_TYPE_PLAYER || mType == resmng::GHOST_TYPE_ROBOT; }
    bool isOwn() const;  // the main character's beast or cart
    bool canBeFought() const { return isMonster() && alive() && mCollectTime <= 0 && !isOwn(); }

    // --- movement
    Tile tile() const { return {mTx, mTy}; }
    bool standing(int64_t now) const { return step_.done(now); }  // between two steps
    virtual void handleWalkRes(int x, int y, int direction);
    virtual void handleRunRes(int x, int y, int direction);
    virtual void forceMoveTo(int direction, int x, int y);             // at once
    engine::Vec2 getSpritePosition() const { return feetOf(tile()); }  // map pixels
    void setSpritePosition(engine::Vec2 position);
    bool covers(engine::Vec2 mapPoint) const;  // whether a tap there means this one

    // --- looks and actions
    virtual void setLevel(int level) { mLevel = level; }
    void updateName();
    void updateFlags();
    void setDirection(int direction);
    virtual void setState(int action, int direction);
    void setState(const StateInfo &info);
    void NotifyMeUseSkill(StateInfo cast);  // acts as the skill wants it
    void playEffect(int id);                // on the body
    void insertDress(int part, int id);     // AVATAR_TYPE_...; -1 takes the part off
    void addAnimation(int part, int id) { insertDress(part, id); }
    std::vector<int> getDress() const;           // clothes, weapon, cloak, 0
    int dress(int part) const;                   // 0 none
    void setOnHorse(bool riding, float factor);  // speed factor, 1 on foot
    bool riding() const { return riding_; }

    // --- health and statuses
    void Add_Injury(int change);  // shows the number only
    void handleHpmpChange(int hp, int mp);
    void changeNetStatus(int id, int duration, int param);  // duration 0 ends it
    const std::vector<NetStatus> &get_m_netStatus() const { return statuses_; }
    bool hasStatus(int id) const;
    virtual void handleNotifyDie();
    virtual void relive();

    // Off: no mark at its feet, and nobody's target any more. On the main character: whether it may have targets.
    virtual void toBeSelected(bool on);

    // --- for the manager
    void frame(int64_t now);  // moves the body; after a step it stands
    void createView();        // once it has a body and a type
    void showSelected(bool on);
    GhostView *view() const { return view_.get(); }

protected:
    // Wire form: string name; int x, y, direction; then int clothes, weapon, cloak, hair, effect, HP, maximum HP, dead,
    // gender, master.
    virtual void readRecord(Packet &record);
    void jumpTo(int x, int y);
    void stepTo(int x, int y, int action, int direction);
    int64_t stepTime() const;  // milliseconds, with the mount's factor
    void placeBody(engine::Vec2 position);

    Step step_;
    engine::Vec2 position_;  // of the feet, map pixels
    float speedFactor_ = 1;

private:
    std::array<int, resmng::AVATAR_TYPE_NUMBER> dress_{};
    std::vector<NetStatus> statuses_;
    std::unique_ptr<GhostView> view_;
    int64_t actionStart_ = 0;
    bool riding_ = false, standsStill_ = true;
};
