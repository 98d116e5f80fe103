/*
 * Stacks the layers of the running game and drives the world from one callback a frame. Each frame
 * moves the character, then the camera that follows him, then the HUD parts that depend on both;
 * slow chores run at multiples of the frame count. The callback lives from onEnter to onExit,
 * while the layers are made in the constructor and stay as long as the view.
 */
#include "app/game/main/GameView.h"

#include "app/game/main/AutoSigns.h"
#include "app/game/main/GamePromptLayer.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/MapFrame.h"
#include "app/game/main/SafeAreaOutline.h"
#include "app/game/main/TargetHeads.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Download.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/RedDots.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/scene/Scheduler.h"
#include "native/bridge/Bridges.h"
#include "native/model/CacheData.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"

using engine::Engine;

namespace {

// Each run of the maker gives a new GameView, so the frame count and the last network state start
// afresh with it.
const Screen row{resmng::MAIN_VIEW_INDEX, [] { return std::make_shared<GameView>(); }};

constexpr double DOWNLOAD_REMINDER = 5;  // seconds
// At 60 frames a second these are 10 and 15 seconds, at 30 twice as long. Both chores meet on
// every 1800th frame.
constexpr uint64_t NETWORK_CHECK = 600, GROUND_RELEASE = 900;  // frames

// On iOS the mark alone is not trusted.
bool isDownloaded() {
    if (!resmng::getDownloadStatus()) return false;
    if (Engine::get().device().platform != engine::Platform::Ios || !bridges().c_get_download_status) return true;
    DownloadStatus status = bridges().c_get_download_status();
    // More than half is enough: of 100, 50 still counts as missing and 51 as there. A total of 0
    // with nothing done counts as missing.
    return status.done > status.total / 2;
}

}  // namespace

// The prompt layer is made before the HUD because the HUD keeps a reference to it; its order of 1
// still puts it in front.
GameView::GameView() {
    map_layer_ = add(std::make_shared<engine::Node>());
    alive_layer_ = add(std::make_shared<engine::Node>());
    prompt_layer_ = add(std::make_shared<GamePromptLayer>(), 1);
    UI_layer_ = add(std::make_shared<GameUILayer>(*prompt_layer_));
    if (PixesMap *map = info().getPixesMap()) map->attach(*map_layer_);
    info().getGhostManager().addParent(*alive_layer_);
}

void GameView::onEnter() {
    engine::Scheduler &scheduler = Engine::get().scheduler();
    view_update_handler_ = scheduler.everyFrame([this](double) { gameViewUpdate(); });
    scheduler.once(DOWNLOAD_REMINDER, resmng::wifiDownloadTip);  // whatever screen is there by then
}

void GameView::onExit() {
    engine::Scheduler &scheduler = Engine::get().scheduler();
    // The callback holds a bare this, so it has to end with the view's time on the stage.
    scheduler.cancel(std::exchange(view_update_handler_, 0));
}

// The character moves first: everything else is placed around it.
void GameView::gameViewUpdate() {
    ++frames_;
    role().update();
    moveCamera();
    if (role().m_uiState & resmng::STATE_CHANGE_AIM) UI_layer_->targets->changeAim(role().aim());

    // The count is raised before it is tested, so the map's displays follow on frames 2, 4, 6 and
    // so on, at half the cost.
    bool second = frames_ % 2 == 0;
    if (second) UI_layer_->refreshPanel(resmng::MINI_MAP_INFO);
    UI_layer_->autoSigns->update();
    if (second) UI_layer_->mapFrame->updateMapInfo();
    doChores();
}

// The map pixel in the screen's upper left corner. Map y grows downwards.
void GameView::moveCamera() {
    engine::Vec2 map = role().getMapPosition(), screen = role().getSceenPosition();
    // Screen y grows upwards. With the character at map (1000, 800), drawn at (480, 320) on a
    // screen 640 high, the corner is x = 520 and y = 800 + 320 - 640 = 480.
    float x = map.x - screen.x, y = map.y + screen.y - Engine::get().screen().height;
    if (PixesMap *pixels = info().getPixesMap()) pixels->render(x, y);
    // The layer moves against the camera. Only x changes its sign, since y runs opposite ways on
    // map and screen.
    alive_layer_->setPosition(-x, y);
    UI_layer_->safe_area_->setPosition(-x, y);
}

void GameView::doChores() {
    if (frames_ % NETWORK_CHECK == 0) {
        if (resmng::IS_DOWNLOAD) checkDownloadFile();
        if (info().is_can_get_wifi_reward == 0 && Engine::get().device().onLocalWifi())
            resmng::updateNtips(resmng::GIFT_INFO_BTN);
    }
    if (frames_ % GROUND_RELEASE == 0) releaseMapGround();
}

// Once for each change: the pack comes while a network is up that costs nothing by volume.
void GameView::checkDownloadFile() {
    if (isDownloaded()) return;
    bool wifi = Engine::get().device().onLocalWifi();
    // The last state starts as false, so a first check on wifi starts the download, and a first
    // check without it asks for nothing.
    if (wifi == std::exchange(lastTimeWifiStatus, wifi)) return;
    if (!wifi) return resmng::sendStopDownloadRequest();
    resmng::setErrorHandle(0);
    resmng::sendDownloadRequest();
}

void GameView::releaseMapGround() {
    // Counts blocks from 1. With tiles of 32 and blocks of 256, tile 8 gives 255 / 256, so 1, and
    // tile 9 gives 287 / 256, so 2. The cast keeps the fraction that ceil needs.
    auto block = [](int tile, int tileSize, int blockSize) {
        return int(std::ceil(double(tile * tileSize - 1) / blockSize));
    };
    // The row comes before the column.
    CacheData::getInstance().releaseMapData(info().getNetMap().mMap_ID,
                                            block(role().mTy, resmng::TILE_HEIGHT, resmng::GROUND_HEIGHT),
                                            block(role().mTx, resmng::TILE_WIDTH, resmng::GROUND_WIDTH));
}
