/*
 * Passes requests on to the engine's picture store, or to the current map for ground pictures, and
 * holds no pictures itself.
 */
#include "native/model/CacheData.h"

#include "engine/core/Engine.h"
#include "engine/graphics/Pictures.h"
#include "native/world/GameData.h"
#include "native/world/PixesMap.h"
#include "native/world/UserData.h"

CacheData &CacheData::getInstance() {
    static CacheData cache;
    return cache;
}

void CacheData::AsyncLoadData(const std::string &path, std::function<void()> loaded) {
    // waiting_ goes along as the owner of the call back; registerFunc() replaces it, which is how
    // earlier ones get dropped.
    engine::Engine::get().pictures().loadAsync(
        path,
        [loaded = std::move(loaded)](bool) {
            // The result is ignored, so a caller goes on even when its picture is missing.
            if (loaded) loaded();
        },
        waiting_);
}

void CacheData::AsyncRemoveData(const std::string &path) {
    engine::Engine::get().pictures().release(path);
}

void CacheData::releaseMapData(const std::string &, int row, int column) {
    auto user = GameData::userData();
    if (user && user->m_pPixesMap) user->m_pPixesMap->releaseFarGround(row, column);
}

void CacheData::releaseCacheDataFT() {
    engine::Engine::get().pictures().releaseUnused();
}

void CacheData::releaseCacheDataAll() {
    engine::Engine::get().pictures().releaseUnused();
}
