// The way from the keyboard and the system's input method to the one text field that is active.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/ui/TextField.h"

union SDL_Event;

namespace engine {

class TextInputHost {
public:
    TextInputHost();

    // From the window. True when the event was the text's: nobody else may act on it.
    bool handle(const SDL_Event &event);

    // What handle() comes to; tests and tours type with these.
    void text(std::string_view typed);
    void compose(std::string_view text, int caret);
    // Ignored while something is being composed: the input method has it.
    void key(TextKey key, bool selecting = false);

    // The system's; without a window one of its own.
    void setClipboard(std::string_view text);
    std::string clipboard() const;

    void begin(TextField &field);  // the one before ends
    void end();
    TextField *active() const { return field_; }
    void showKeyboard(bool show);  // the soft one
    void moveCandidates();         // the input method's window goes to the caret

private:
    void pressed(int code, int modifiers);

    TextField *field_ = nullptr;
    std::string clipboard_;
    uint64_t composedIn_ = 0;  // the frame in which something was last composed
    int observer_ = 0;
};

}  // namespace engine
