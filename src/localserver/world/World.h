// All maps, and the time in which they live. Nothing happens between two calls of advance().
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/core/Random.h"
#include "localserver/Characters.h"
#include "localserver/world/Map.h"

namespace localserver {

class Calendar;
class Person;

class World {
public:
    World(const engine::Files &files, Characters &characters, Calendar &calendar, uint32_t seed)
        : files(files), characters(characters), calendar(calendar), random(seed) {}

    const engine::Files &files;
    Characters &characters;  // also those whom nobody plays just now
    Calendar &calendar;
    engine::Random random;

    // What a feature keeps between the players, see Commons.h.
    template <class State>
    State &shared() {
        return characters.commons.get<State>();
    }

    int64_t now() const { return now_; }  // milliseconds
    void advance(int64_t now);            // lets everything happen that is due, in its order
    void after(int64_t milliseconds, std::function<void()> event);

    Map &map(const std::string &id);  // made at its first use; the home map for an unknown id
    Map &addCopy(const MapRow &row);  // that no id leads to; the row must outlive it
    void dropCopy(Map &copy);         // once what is under way on it has ended
    template <class Visit>
    void eachMap(Visit visit) const {
        for (const auto &[id, map] : maps_) visit(*map);
    }
    Person *findPerson(std::string_view name) const;  // on any map; null: not there
    uint32_t newId() { return ++lastId_; }
    bool chance(int percent) { return random.between(1, 100) <= percent; }
    bool chance(double percent) { return random.unit() * 100 < percent; }  // also a part of one
    template <class List>
    const auto &anyOf(const List &list) {  // it is not empty
        return list[size_t(random.between(0, int(std::size(list)) - 1))];
    }

private:
    int64_t now_ = 0, nextAct_ = 0;
    std::multimap<int64_t, std::function<void()>> events_;
    std::map<std::string, std::unique_ptr<Map>> maps_;
    uint32_t lastId_ = 1000;
};

}  // namespace localserver
