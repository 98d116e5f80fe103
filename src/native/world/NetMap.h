// What the server said about the current map.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "native/world/NetMapConn.h"
#include "native/world/NetMapMiniNPC.h"

class NetMap {
public:
    std::string mMap_ID, mLastMap_ID;
    std::string mName;
    std::string mMapFile;
    int mMiniMapID = -1;  // -1: no picture of its own
    int mWeather = 0;
    int mMaskType = 0;
    int mOptionPKProhibit = 0, mOptionPKAllow = 0, mOptionAutoAlive = 0;
    bool mRunMonster = false, mRunPlayer = false;  // whether one can run through them

    // Portals, by the map that they lead to; several may lead to one.
    void insertMConn(const std::string &destination, NetMapConn conn) { conns_.emplace(destination, std::move(conn)); }
    void clearMConn() { conns_.clear(); }
    const std::multimap<std::string, NetMapConn> &getMConn() const { return conns_; }

    // Marks of the small map, as they arrived.
    void pushMMiniNpc(NetMapMiniNPC mark) { marks_.push_back(std::move(mark)); }
    void clearMMiniNpc() { marks_.clear(); }
    const std::vector<NetMapMiniNPC> &getMMiniNpc() const { return marks_; }

    // An instance: no portal leads out, and no monster lives here ("野猪 Lv:6"). Whoever is met has come for the
    // player.
    bool isOwnFight() const {
        auto isHome = [](const NetMapMiniNPC &mark) { return mark.mNpcName.find(" Lv:") != std::string::npos; };
        return conns_.empty() && std::ranges::none_of(marks_, isHome);
    }

private:
    std::multimap<std::string, NetMapConn> conns_;
    std::vector<NetMapMiniNPC> marks_;
};
