/*
 * Opens or closes the soft keyboard through the engine and tells whether the core's version is new
 * enough for its edit boxes.
 */
#include "app/resmng/Keyboard.h"

#include "engine/core/Engine.h"
#include "engine/ui/TextInputHost.h"
#include "native/bridge/Bridges.h"

namespace resmng {

void setIMEKeyboardState(bool open) {
    // May be called before the engine exists or after it is gone; it then does nothing.
    if (engine::Engine::exists()) engine::Engine::get().textInput().showKeyboard(open);
}

bool isEditBoxFixed() {
    constexpr int FIRST_FIXED_VERSION = 101;
    // Without a bridge function the answer is no.
    return bridges().c_get_game_cversion && bridges().c_get_game_cversion() >= FIRST_FIXED_VERSION;
}

}  // namespace resmng
