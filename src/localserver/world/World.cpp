/*
 * Moves the game's time on and owns the maps. advance() goes through two kinds of due things in
 * order of time: the acts of all maps, each 100 ms, and the single events left by after(). While
 * one runs, now_ is the time at which it was due, or later if that had already passed.
 */
#include "localserver/world/World.h"

#include <algorithm>

#include "localserver/Guarded.h"
#include "localserver/Person.h"
#include "localserver/Player.h"

namespace localserver {

namespace {
constexpr int64_t ACT_INTERVAL = 100;
constexpr int64_t COPY_LINGERS = 120'000;  // longer than a herb takes to grow again
constexpr int64_t LONGEST_PAUSE = 60'000;  // what a suspended machine missed does not happen
}  // namespace

void World::advance(int64_t now) {
    // With now_ at 5000 and a call at 100000, now_ becomes 99900 and the maps act once instead of
    // some 950 times. Events overdue by then still run, once each.
    if (now - now_ > LONGEST_PAUSE) {
        now_ = now - ACT_INTERVAL;
        nextAct_ = now;
    }
    while (true) {
        int64_t next = events_.empty() ? nextAct_ : std::min(events_.begin()->first, nextAct_);
        if (next > now) break;
        now_ = std::max(now_, next);
        if (next == nextAct_) {
            nextAct_ += ACT_INTERVAL;
            for (const auto &[id, map] : maps_) map->act();
        } else {
            // Taken out before it runs, since the event may itself call after() and change the
            // queue.
            auto event = std::move(events_.begin()->second);
            events_.erase(events_.begin());
            guarded("event", event);
        }
    }
    now_ = now;
}

void World::after(int64_t milliseconds, std::function<void()> event) {
    events_.emplace(now_ + std::max<int64_t>(milliseconds, 0), std::move(event));
}

Map &World::map(const std::string &id) {
    const MapRow *row = maps.find(id);
    if (!row) row = maps.find(HOME_MAP);
    auto known = maps_.find(row->id);
    if (known != maps_.end()) return *known->second;
    auto map = std::make_unique<Map>(*this, *row);
    return *maps_.emplace(row->id, std::move(map)).first->second;
}

Map &World::addCopy(const MapRow &row) {
    std::string key = row.id + "#" + std::to_string(newId());
    return *maps_.emplace(key, std::make_unique<Map>(*this, row)).first->second;
}

void World::dropCopy(Map &copy) {
    // Left to an event, so that maps_ doesn't shrink while advance() or eachMap() walks over it.
    after(COPY_LINGERS,
          [this, &copy] { std::erase_if(maps_, [&copy](const auto &entry) { return entry.second.get() == &copy; }); });
}

// The rivals in an instance have only borrowed their names.
Person *World::findPerson(std::string_view name) const {
    for (const auto &[id, map] : maps_) {
        for (const auto &[actorId, actor] : map->actors()) {
            auto *person = actor->name == name ? dynamic_cast<Person *>(actor.get()) : nullptr;
            if (person && (!map->instance || dynamic_cast<Player *>(person))) return person;
        }
    }
    return nullptr;
}

}  // namespace localserver
