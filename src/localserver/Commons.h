// What belongs to no single player: guilds, teams, a boss's health. A feature declares a struct and asks for it; it is
// made at its first use.
//
//     struct Auction {
//         static constexpr const char *KEPT_AS = "auction";  // with this and DATA_FIELDS it is there tomorrow, too
//         std::vector<Bid> bids;
//         DATA_FIELDS(bids)
//     };
//     Auction &auction = player.map->world.shared<Auction>();
//
// What is kept stands in the characters' own file, so that a thing that goes from a bag to the commons is never stored
// in both or in neither.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "localserver/Records.h"

namespace localserver {

class Commons {
public:
    template <class State>
    State &get() {
        std::shared_ptr<void> &known = states_[typeid(State)];
        if (!known) known = make<State>();
        return *static_cast<State *>(known.get());
    }

    void read(const engine::Json &stored);
    engine::Json write() const;  // also what was read and nobody has asked for

private:
    template <class State>
    std::shared_ptr<State> make() {
        auto state = std::make_shared<State>();
        if constexpr (requires { State::KEPT_AS; }) {
            auto &writer = writers_[State::KEPT_AS];
            Unread rest;
            if (writer) rest = fromJson(writer(), *state);
            if (rest.damaged) setAside(State::KEPT_AS);
            writer = [state, unknown = std::move(rest.unknown)] { return toJson(*state, unknown); };
        }
        return state;
    }

    void setAside(const std::string &key);

    std::map<std::type_index, std::shared_ptr<void>> states_;
    std::map<std::string, std::function<engine::Json()>> writers_;
};

}  // namespace localserver
