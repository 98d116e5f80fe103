/*
 * Draws the border of the safe zone as points on the ground. Ten times a second it looks for a bit
 * in the character's state, clears it and rebuilds all points from the zone's data, so one setting
 * of the bit gives one redraw.
 */
#include "app/game/main/SafeAreaOutline.h"

#include "app/game/model/UserDataInfo.h"
#include "engine/core/Engine.h"
#include "engine/scene/Sprite.h"
#include "native/role/GameRole.h"
#include "native/shared/SharedValues.h"

using namespace resmng;

namespace {
constexpr double INTERVAL = 0.1;             // seconds
constexpr float POINT_X = 70, POINT_Y = 17;  // within its tile
}  // namespace

// The zone may be known before this is made: the bit waits until then.
SafeAreaOutline::SafeAreaOutline() {
    run(engine::every(INTERVAL, [this] {
        // It must be a reference, or clearing the bit would change only a copy.
        int &state = role().m_uiState;
        if (!(state & STATE_SAFE_AREA)) return;
        state &= ~STATE_SAFE_AREA;
        setSafeData();
    }));
}

void SafeAreaOutline::setSafeData() {
    // The old points go first, so that without a zone none remain.
    removeAllChildren();
    const auto &zone = info().safe_data_;
    if (!zone) return;
    // The points form a diamond: size 2 gives distances 0, 1, 2, 1, 0 and 8 points, as the left
    // and right tips are set once.
    for (int i = -zone->mSize; i <= zone->mSize; ++i) {
        int away = zone->mSize - std::abs(i);
        addPoint(zone->mX + i, zone->mY + away);
        if (away != 0) addPoint(zone->mX + i, zone->mY - away);
    }
}

void SafeAreaOutline::addPoint(int x, int y) {
    auto *point = add(std::make_shared<engine::Sprite>("interface/big_pucture/safeArea_point.png"));
    // Tile rows count downwards and positions upwards, hence the subtraction from the screen's
    // height.
    point->setPosition(float(TILE_WIDTH * x) + POINT_X,
                       engine::Engine::get().screen().height - (float(TILE_HEIGHT * y) + POINT_Y));
}
