// The soft keyboard.
#pragma once

namespace resmng {

void setIMEKeyboardState(bool open);

// Whether the core's edit boxes can stand in for a layout's text fields. Windows need not ask: the engine has one
// field for both, which takes an input method.
bool isEditBoxFixed();

}  // namespace resmng
