/*
 * Runs the server from one poll: it accepts lines, advances the world, ticks once a second, lets
 * the sessions work, drops those that are over, and stores the characters when that is due.
 * Players are reached through the sessions that hold them, so ticking and storing both visit the
 * session list. Apart from that loop, it hands out random keys and finds the account behind each.
 */
#include "localserver/Game.h"

#include <random>

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Guarded.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Storing.h"
#include "localserver/world/UnclaimedDrops.h"

namespace localserver {

namespace {
constexpr int64_t SAVE_INTERVAL = 5000;  // all that a killed server forgets
constexpr int64_t WARNING_INTERVAL = 180'000;
constexpr int64_t TICK_INTERVAL = 1000;
constexpr int KEY_LENGTH = 32;
constexpr size_t MOST_LINES = 400;  // of the thousand files that a program may open, some are left to store everything
}  // namespace

Game::Game(const engine::Files &files, const engine::Clock &clock, int port, uint32_t seed)
    : characters(files.writable().empty() ? "" : files.writable() / "server" / "characters.json"),
      calendar(clock, files.writable().empty() ? "" : files.writable() / "server" / "calendar.txt"),
      world(files, characters, calendar, seed),
      clock_(clock),
      listener_(port) {
    world.advance(clock.monotonicMs());
    // Runs once the world has its time. Each row is guarded on its own, so one that throws a
    // standard exception does not keep the others from running.
    for (const Repair &row : Repairs::all()) guarded("repair", [&] { row.forgetMissing(world); });
}

bool Game::end() {
    sessions_.clear();
    noteDrops(world);
    return characters.end();
}

void Game::poll() {
    while (auto transport = sessions_.size() < MOST_LINES ? listener_.accept() : nullptr)
        sessions_.push_back(std::make_unique<Session>(*this, std::move(transport)));
    world.advance(clock_.monotonicMs());
    if (world.now() >= nextTick_) tick();
    for (auto &session : sessions_) session->poll();

    bool left = std::erase_if(sessions_, [](auto &session) { return session->over(); }) > 0;
    // The exchange stands first because || stops at the first true operand: the request is cleared
    // even if a departure or the timer would have stored anyway.
    if (std::exchange(world.shared<Storing>().isDue, false) || left || world.now() >= nextSave_) store();
}

// A failure is told at once, and again as long as it lasts; who comes later is told at the entrance.
void Game::store() {
    // Set before the attempt, so that a failing save does not make the timer try again at every
    // poll.
    nextSave_ = world.now() + SAVE_INTERVAL;
    eachPlayer([](Player &player) { player.remember(); });
    noteDrops(world);
    if (characters.save()) {
        nextWarning_ = 0;
    } else if (world.now() >= nextWarning_) {
        nextWarning_ = world.now() + WARNING_INTERVAL;
        announce(world, characters.warning());
    }
}

void Game::tick() {
    // Rounds up to the next full second: at 12,345 the next tick is due at 13,000. After a long
    // stall there is one tick, not one for each second missed.
    nextTick_ = (world.now() / TICK_INTERVAL + 1) * TICK_INTERVAL;
    calendar.update();
    eachPlayer([](Player &player) {
        watchDay(player);
        for (const Tick &row : Ticks::all()) guarded("tick", [&] { row.run(player); });
    });
}

void Game::loseLines() {
    for (auto &session : sessions_) session->lose();
}

std::string Game::openSession(const std::string &account) {
    std::random_device source;  // the system's own: nobody can guess the next one
    std::string key;
    for (int i = 0; i < KEY_LENGTH; ++i) key += "0123456789abcdef"[source() % 16];
    keys_[key] = account;
    return key;
}

std::string Game::accountOf(const std::string &key) const {
    auto found = keys_.find(key);
    return found == keys_.end() ? "" : found->second;
}

}  // namespace localserver
