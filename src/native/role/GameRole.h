// The main character: an actor like the others, and beside that everything that the player owns, knows and steers.
//
// Handlers write the fields, panels read them. Items, skills and tasks live in parts of their own, as do walking
// (RoleWalk) and fighting (RoleCombat, AutoFight, AutoPotions); this class is the one way to all of them.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "native/role/NetTask.h"
#include "native/role/NetXinFa.h"
#include "native/role/RoleItems.h"
#include "native/role/RoleSkills.h"
#include "native/world/AliveGhost.h"

class ItemGhost;
class PixesMap;
class AutoFight;
class AutoPotions;
class RoleCombat;
class RoleWalk;

class GameRole : public AliveGhost {
public:
    static std::shared_ptr<GameRole> create(int64_t milliseconds);
    explicit GameRole(int64_t milliseconds);
    ~GameRole() override;

    // --- a map entry, in this order: setMapdata, setState, init, updateName, setSpritePosition. Items, skills, tasks
    // and an unfinished walk across maps go on.
    void setMapdata(std::shared_ptr<PixesMap> map) { map_ = std::move(map); }
    void init();
    const std::shared_ptr<PixesMap> &map() const { return map_; }

    void update();  // once a frame, before any position is read

    // --- attributes. Of a pair, the plain one is the lower bound.
    std::string mSeedName;  // the character's key at the server
    int mExperience = 0, mExperienceNext = 0;
    int mGameMoney = 0, mGameMoneyBind = 0;
    int mVCoin = 0, mVCoinBind = 0, mVCoinAccu = 0, mVFirstCharge = 0;
    int mAC = 0, mMaxAC = 0, mMAC = 0, mMaxMAC = 0;
    int mDC = 0, mMaxDC = 0, mMC = 0, mMaxMC = 0, mSC = 0, mMaxSC = 0;
    int mAccuracy = 0, mDodge = 0;
    int mBurden = 0, mMaxBurden = 0;
    int mLoad = 0, mMaxLoad = 0;    // shown as critical rate, hundredths of a percent
    int mBrawn = 0, mMaxBrawn = 0;  // shown as damage reduction, hundredths of a percent
    double mAcSub = 0, mMacSub = 0;
    int mDepotSlotAdd = 0, mBagSlotAdd = 0, mBagMaxSlot = 0;
    int mGroupPickMode = 0;
    int mXinfaLevel = 0, mXinfaPoint = 0;
    int mMarryType = 0, mCoupleID = 0, mMarryTimes = 0, mMarryRingID = 0;
    int mWeddingData = 0;  // seconds
    std::string mMarryFrom, mMarryMsg, mDivorceFrom, mCoupleName;
    int mAttackMode = TAG_PEACE_STATE;
    int m_gmlevel = 0;
    int mCanCollect = 0;

    // --- items, by position
    const RoleItems::Items &getNetItemMap() const { return items_.all(); }
    std::shared_ptr<NetItem> getNetItem(int position) const { return items_.at(position); }  // null when empty
    void insertRoleItem(int position, std::shared_ptr<NetItem> item) { items_.insert(position, std::move(item)); }
    void removeNetItem(int position) { items_.remove(position); }  // here only; the server is not told
    bool hasReliveDrug() const;
    const RoleItems &items() const { return items_; }

    // --- skills
    RoleSkills m_skill;
    void addOneSkill(Packet &in);  // int type, level, experience, parameter
    std::vector<std::shared_ptr<NetSkill>> getNetSkillList() const { return m_skill.learnt(); }
    std::shared_ptr<NetSkill> getNetSkill(int place) const { return m_skill.at(place); }
    int getIndexSKill(int skillId) const { return std::max(0, m_skill.convertSkillIndex(skillId)); }  // 0: not learnt
    void insertSkillsDesp(int place, const cNetSkillDef &def) { m_skill.insertDesp(place, def); }
    const cNetSkillDef *getSkillsDesp(int place) const { return m_skill.desp(place); }
    // New skills that wait for a place on the wheel.
    const std::vector<int> &getSkillAddList() const { return newSkills_; }
    void clearSkillAddList() { newSkills_.clear(); }

    const RoleSkills::ShortCuts &getShortCutList() const { return m_skill.shortCuts(); }
    ShortCut getRoleShortCut(int slot) const { return m_skill.shortCut(slot); }
    void replaceShortCut(const ShortCut &record, int slot) { m_skill.replaceShortCut(record, slot); }

    void insertXinfaList(const NetXinFa &level) { xinfa_.push_back(level); }

    // --- tasks, in ascending order of id
    std::vector<std::shared_ptr<NetTask>> getRoleTaskList() const;
    std::shared_ptr<NetTask> getTask(int id) const;  // null when there is none
    void updateTaskDesp(std::shared_ptr<NetTask> task);

    // --- the screen
    engine::Vec2 getMapPosition() const { return position_; }  // map pixels, y down
    engine::Vec2 getSceenPosition() const;                     // y up; off centre near an edge, and in his own fights

    // --- walking. The game may pause an automatic walk by m_bAutoMove = false and resume it by true.
    bool m_bAutoMove = false;
    bool m_bCrossAutoMove = false;                                   // towards another map
    std::string m_targetMap;                                         // its id; "" on the same map
    int m_nTargetX = -1, m_nTargetY = -1;                            // on this map: the target or the next portal
    int m_nTargetMapX = -1, m_nTargetMapY = -1;                      // on m_targetMap
    std::string m_strTargetNPC;                                      // is talked to on arrival; a monster is hunted
    bool m_bMovingAndPick = false, m_bMovingAndFindMonster = false;  // set before the walk begins
    bool m_bIsInControlPanel = false;                                // the stick steers, not a tap on the map

    bool isBlocked(int x, int y) const;
    void startAutoMoveTo(const std::string &mapId, double x, double y);
    void startAutoMoveTo(double x, double y);
    void startAutoMoveTo(const ItemGhost &item);
    void startAutoMoveTo2(const std::string &mapId, double x, double y, int extra = 0);
    void stopAutoOperation();  // automatic walk and auto-combat
    void checkAutoMove();      // a map's portals and marks are known: his place on the screen, and the next leg

    void touchScreenBegin(engine::Vec2 screenPoint);
    void touchScreenMoved(engine::Vec2 screenPoint);
    void touchScreenEnded();

    // The server's answer to a step; below 0 it was refused.
    void handleMoveRes(int result, int direction, int x, int y);
    void handleWalkRes(int x, int y, int direction) override;
    void handleRunRes(int x, int y, int direction) override;
    void forceMoveTo(int direction, int x, int y) override;

    // --- fighting
    std::weak_ptr<AliveGhost> m_aimGhost;  // the target
    std::shared_ptr<AliveGhost> aim() const { return m_aimGhost.lock(); }
    std::shared_ptr<AliveGhost> foe() const;  // whom it fights; its target may be a friend meanwhile
    void changeTheAim(const std::shared_ptr<AliveGhost> &ghost);  // null: nobody
    bool duels() const;                                           // the target is a player, and it is no time of peace
    int m_uiState = 0;                                            // STATE_... bits for the HUD
    int64_t m_castSkillTime = 0;                                  // of the last cast
    int64_t m_nLastAutoFireTime = 0;                              // of the last fire sword
    bool m_isReadyAttack = true;                                  // no cast waits for its answer
    bool m_isMoveAndAttack = false;                               // on the way to a target
    bool m_is_colleting = false;
    bool m_bEasyAi = false;            // asks for an attack on the nearest monster
    bool m_bEasyAiKeepAttack = false;  // goes on until it is dead

    void clickSkills(int slot);  // fires what the wheel's slot holds
    void useSkill(int skillId);  // walks into range first
    void skillRefused();         // by the server
    int getFightSkill() const;   // the job's single-target skill, when learnt and switched on; else 0
    // What a tap on an actor means: talk, fight, take, go through, or only look at. False: nothing.
    bool meet(const std::shared_ptr<AliveGhost> &ghost);
    void setAiStartPos() { aiStart_ = tile(); }  // where auto-combat began
    Tile aiStart() const { return aiStart_; }
    std::string m_quarry;                                           // whom auto-combat is for; empty: anybody
    void drinkPotions();                                            // when they are needed
    void autoUseItem();                                             // the same, and flees when the options say so
    void someoneNeedOut(const std::shared_ptr<AliveGhost> &ghost);  // a dead actor is no target any more

    // --- as an actor
    void setState(int action, int direction) override;
    void relive() override;
    void toBeSelected(bool on) override;

private:
    friend class RoleWalk;

    void markChangedAim();
    void walkTo(const std::string &mapId, double x, double y, uint32_t pick);

    std::shared_ptr<PixesMap> map_;
    RoleItems items_;
    std::vector<int> newSkills_;
    std::vector<NetXinFa> xinfa_;
    std::map<int, std::shared_ptr<NetTask>> tasks_;
    std::weak_ptr<AliveGhost> lastAim_;
    bool hadAim_ = false, maySelect_ = true;
    bool entered_ = false;  // a map, since signing in
    float lowered_ = 0;     // points below the screen's middle
    Tile aiStart_;
    std::unique_ptr<RoleWalk> walk_;
    std::unique_ptr<RoleCombat> combat_;
    std::unique_ptr<AutoFight> autoFight_;
    std::unique_ptr<AutoPotions> potions_;
};
