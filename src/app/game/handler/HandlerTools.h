// What most handlers need: the client state, and who is meant by an actor's id.
#pragma once

#include <memory>

#include "app/game/handler/GameClient.h"
#include "app/game/main/Hud.h"
#include "app/game/model/UserDataInfo.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

namespace GameClient {

inline UserDataInfo &info() {
    return UserDataInfo::getInstance();
}

inline bool isMainRole(const AliveGhost &ghost) {
    return &ghost == &info().getMainRole();
}

// Null: not on the map. The main character is always found.
inline std::shared_ptr<AliveGhost> actor(unsigned id) {
    GameRole &role = info().getMainRole();
    return id == role.mID ? role.shared_from_this() : info().getGhostManager().getGhostById(id);
}

}  // namespace GameClient
