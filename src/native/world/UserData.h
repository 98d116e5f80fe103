// What belongs to one signed-in character beside the character itself: the map, the actors, item definitions, options.
// Freed when the player signs in anew or changes the character.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "native/world/NetMapConn.h"
#include "native/world/NetMapMiniNPC.h"

class GameRole;
class GhostManager;
class NetItemDef;
class NetMap;
class PixesMap;

class UserData {
public:
    // Linked by the client state. Null until then, and while it takes things down.
    std::shared_ptr<GameRole> m_pMainRole;
    std::shared_ptr<GhostManager> m_pGhostManager;
    std::shared_ptr<NetMap> m_pMap;
    std::shared_ptr<PixesMap> m_pPixesMap;

    static int64_t millisecondNow();
    static int64_t getTime() { return millisecondNow(); }

    // --- item definitions: one object a type, changed in place
    std::shared_ptr<NetItemDef> getItemDefByID(int typeId) const;  // null: unknown
    void insertNetItemDef(std::shared_ptr<NetItemDef> def);
    std::shared_ptr<NetItemDef> findOrMakeItemDef(int typeId) const;  // null: not even the game's tables know it

    // --- maps
    // A way from one map to another for walks across maps. Telling it twice changes nothing.
    void pushMiniMapConn(const std::string &from, const std::string &to) { links_[from].insert(to); }
    const std::map<std::string, std::set<std::string>> &miniMapConns() const { return links_; }
    void addMapConnGhost(const NetMapConn &conn);  // the portal as an actor
    void pushMiniMap(NetMapMiniNPC mark);          // onto the current map's list

    // --- using items
    void BagUseItem(int position, int typeId);  // asks the server
    int mUseItemSendTag = 0;                    // counts the uses; raise it before each request

    // --- target of the task that was read last
    std::string m_taskName, m_mapName;
    int m_taskX = 0, m_taskY = 0;

    int mWarState = 0;       // city war
    std::string mKingGuild;  // rules the city
    int mSlaveState = 0;     // the pet's

    // --- switches of the display
    int m_bHidePlayer = 0, m_bHideGuildPlayer = 0, m_bHideTitle = 0, m_bHideSkillEffect = 0;
    int m_isHide = 0;

    // --- auto-combat: on while above 0, and its options. An index that does not exist is ignored and reads 0.
    int m_isStartAutoFight = 0;
    void setBGroup(int index, int value) { set(switches_, index, value); }
    void setfGroup(int index, int value) { set(flags_, index, value); }
    void settGroup(int index, int value) { set(numbers_, index, value); }
    int getBGroup(int index) const { return get(switches_, index); }
    int getfGroup(int index) const { return get(flags_, index); }
    int gettGroup(int index) const { return get(numbers_, index); }

private:
    using Group = std::array<int, 32>;
    static void set(Group &group, int index, int value) {
        if (index >= 0 && index < int(group.size())) group[size_t(index)] = value;
    }
    static int get(const Group &group, int index) {
        return index >= 0 && index < int(group.size()) ? group[size_t(index)] : 0;
    }

    Group switches_{}, flags_{}, numbers_{};
    std::map<int, std::shared_ptr<NetItemDef>> definitions_;
    std::map<std::string, std::set<std::string>> links_;
    uint32_t nextPortal_ = FIRST_PORTAL_ID;

    static constexpr uint32_t FIRST_PORTAL_ID = 0xF0000000;
};
