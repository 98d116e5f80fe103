// The answer to the wish to enter the world. A refusal is often a matter of a moment: the last session still ends.
#include "app/game/handler/HandlerTools.h"
#include "app/game/login/WaysOut.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Constants.h"
#include "app/ui/Question.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Scheduler.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace GameClient {

namespace {

constexpr double PAUSES[] = {0, 0, 1, 2, 4};  // seconds before each new try

void tryAgain() {
    int attempt = info().enter_game_refused;
    engine::Engine::get().scheduler().once(PAUSES[attempt - 1], [attempt] {
        if (info().enter_game_refused == attempt) NetSend::onEnterGame(info().character_name_, info().seed_name_);
    });
}

// Wire form: int result, GAME_ENTER_...
void resEnterGame(Packet &in) {
    int result = in.read_int();
    if (in.failed()) return;
    if (result == GAME_ENTER_SUCCESS) {
        info().enter_game_refused = 0;
        return;
    }
    engine::logWarning("%s can't enter the game: %d", info().character_name_.c_str(), result);
    if (result == GAME_ENTER_FAILED && info().enter_game_refused++ < int(std::size(PAUSES))) return tryAgain();
    changePlayer();
    ui::tell(ui::hudOrScene(), "无法进入游戏，请稍后重试");
}

const Handlers rows{{NetProtocol::cResEnterGame, resEnterGame}};

}  // namespace

}  // namespace GameClient
