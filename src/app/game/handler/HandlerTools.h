// What most handlers need: the client state, who is meant by an actor's id, and a way to keep many numbers until the
// message has been read to its end:
//
//     static constexpr int GameRole::*FIELDS[] = {&GameRole::mHp, &GameRole::mMaxHp};
//     auto values = readInts<std::size(FIELDS)>(in);
//     if (in.failed()) return;
//     assign(role, FIELDS, values);
#pragma once

#include <array>
#include <memory>

#include "app/game/handler/GameClient.h"
#include "app/game/main/Hud.h"
#include "app/game/model/UserDataInfo.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

namespace GameClient {

inline bool isMainRole(const AliveGhost &ghost) {
    return &ghost == &info().getMainRole();
}

// Null: not on the map, and for id 0, which is nobody's. The main character is always found.
inline std::shared_ptr<AliveGhost> actor(unsigned id) {
    if (id == 0) return nullptr;
    GameRole &role = info().getMainRole();
    return id == role.mID ? role.shared_from_this() : info().getGhostManager().getGhostById(id);
}

// Its team, guild or title has changed. Those of the main character also decide how it sees the others.
inline void updateNames(AliveGhost &ghost) {
    ghost.updateName();
    if (isMainRole(ghost)) info().getGhostManager().updateAllPlayerName();
}

template <size_t COUNT>
std::array<int, COUNT> readInts(Packet &in) {
    std::array<int, COUNT> values;
    for (int &value : values) value = in.read_int();
    return values;
}

template <class Record, size_t COUNT>
void assign(Record &record, int Record::*const (&fields)[COUNT], const std::array<int, COUNT> &values) {
    for (size_t i = 0; i < COUNT; ++i) record.*fields[i] = values[i];
}

}  // namespace GameClient
