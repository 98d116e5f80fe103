/*
 * Looks up the present user data and services anew on each call, so callers follow a sign-out or a
 * change of services at once.
 */
#include "native/world/GameData.h"

#include "engine/core/Engine.h"
#include "native/net/NetClient.h"
#include "native/world/UserData.h"

std::shared_ptr<GameRole> GameData::mainRole() {
    auto user = userData();
    return user ? user->m_pMainRole : nullptr;
}

void GameData::handlePing() {
    NetClient::shareHandle().handlePing();
}

const engine::Clock &GameData::clock() {
    // Once services are set, their pointers must be filled: they are dereferenced without falling
    // back to the engine.
    return services_ ? *services_->clock : engine::Engine::get().clock();
}

engine::Random &GameData::random() {
    return services_ ? *services_->random : engine::Engine::get().random();
}

const engine::Files &GameData::files() {
    return services_ ? *services_->files : engine::Engine::get().files();
}

engine::Size GameData::screen() {
    return services_ ? services_->screen : engine::Engine::get().screen();
}

void GameData::raise(int event, int parameter) {
    // Without a client the event is dropped.
    if (NetClient::exists()) NetClient::shareHandle().raise(event, parameter);
}
