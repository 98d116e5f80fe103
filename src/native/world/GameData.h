// What outlives a signed-in character: the game's state, the way to the present user data, and the services that the
// core works with. All of it exists once.
#pragma once

#include <functional>
#include <memory>

#include "engine/core/Types.h"

namespace engine {
class Clock;
class Files;
class Random;
}  // namespace engine
class GameRole;
class NetItemDef;
class UserData;

class GameData {
public:
    static inline int s_game_state = 0;  // GAME_STATE_..., written by the screens
    static inline int m_distance = 50;   // a touch nearer than this walks, one farther away runs; screen points

    // The client state keeps the user data; the core looks here each time and finds null when it is gone.
    static void setUserData(const std::shared_ptr<UserData> &userData) { userData_ = userData; }
    static std::shared_ptr<UserData> userData() { return userData_.lock(); }
    static std::shared_ptr<GameRole> mainRole();  // null: nobody is signed in

    static void handlePing();  // on each answer to a ping

    // Makes the definition of an item type that nobody has asked for yet. Set at start by the game, which has the
    // tables.
    static inline std::function<std::shared_ptr<NetItemDef>(int typeId)> makeItemDefByID;
    static inline std::function<bool()> isPlayerBusy;  // at a window; set at start, too

    // --- services: the engine's own, unless a test puts others in their place
    struct Services {
        const engine::Clock *clock = nullptr;
        engine::Random *random = nullptr;
        const engine::Files *files = nullptr;
        engine::Size screen{960, 640};
    };
    static void setServices(const Services *services) { services_ = services; }
    static const engine::Clock &clock();
    static engine::Random &random();
    static const engine::Files &files();
    static engine::Size screen();

    static void raise(int event, int parameter = 0);  // tells the game, after the present packet

private:
    static inline std::weak_ptr<UserData> userData_;
    static inline const Services *services_ = nullptr;
};
