/*
 * Window events become calls on the one active field: typed text, compositions and keys pass
 * through text(), compose() and key(), which are also open to direct callers. begin() sets the
 * field, end() clears it, and without a field events are left to others. The frame of the last
 * composition is remembered so that the key which finished it doesn't act on the field as well.
 * Whatever touches the system's input or clipboard is skipped when there is no window.
 */
#include "engine/ui/TextInputHost.h"

#include <SDL.h>

#include "engine/core/Engine.h"
#include "engine/core/Utf8.h"
#include "engine/scene/Touch.h"

namespace engine {

namespace {

// Searched from the top, and a row without control also fits when Ctrl is held. So the Ctrl rows
// must stand first: Ctrl+Left finds WordLeft before Left, while Ctrl+Home still comes to Home.
constexpr struct {
    SDL_Keycode code;
    bool control;  // only with this key held
    TextKey key;
} KEYS[] = {
    {SDLK_LEFT, true, TextKey::WordLeft},
    {SDLK_RIGHT, true, TextKey::WordRight},
    {SDLK_BACKSPACE, true, TextKey::WordBackspace},
    {SDLK_DELETE, true, TextKey::WordDelete},
    {SDLK_a, true, TextKey::SelectAll},
    {SDLK_c, true, TextKey::Copy},
    {SDLK_x, true, TextKey::Cut},
    {SDLK_v, true, TextKey::Paste},
    {SDLK_LEFT, false, TextKey::Left},
    {SDLK_RIGHT, false, TextKey::Right},
    {SDLK_HOME, false, TextKey::Home},
    {SDLK_END, false, TextKey::End},
    {SDLK_BACKSPACE, false, TextKey::Backspace},
    {SDLK_DELETE, false, TextKey::Delete},
    {SDLK_RETURN, false, TextKey::Enter},
    {SDLK_KP_ENTER, false, TextKey::Enter},
    {SDLK_ESCAPE, false, TextKey::Escape},
};

// Some input methods name the marked clause, some only its start, some nothing: then the caret stands at the end.
int caretOf(const char *text, int start, int length) {
    // A clause from 2 with length 3 puts the caret at 5; with 0 and 0 it goes behind the last
    // character.
    return start + length > 0 ? start + length : int(utf8::length(text));
}

}  // namespace

// The system starts with text input on, which would send the game's keys to the input method.
TextInputHost::TextInputHost() {
    // Long compositions then come whole, as SDL_TEXTEDITING_EXT.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

bool TextInputHost::handle(const SDL_Event &event) {
    if (!field_) return false;
    switch (event.type) {
        case SDL_TEXTINPUT:
            text(event.text.text);
            return true;
        case SDL_TEXTEDITING:
            compose(event.edit.text, caretOf(event.edit.text, event.edit.start, event.edit.length));
            return true;
        case SDL_TEXTEDITING_EXT:
            compose(event.editExt.text, caretOf(event.editExt.text, event.editExt.start, event.editExt.length));
            // SDL hands this text over to the receiver, so it is freed, but not before compose()
            // is done with it.
            SDL_free(event.editExt.text);
            return true;
        case SDL_KEYDOWN:
            // Keys without a row count as handled too, or typing would also set off the game's
            // shortcuts.
            pressed(event.key.keysym.sym, event.key.keysym.mod);
            return true;
        default:
            return false;
    }
}

void TextInputHost::pressed(int code, int modifiers) {
    for (const auto &row : KEYS) {
        if (row.code == code && (!row.control || modifiers & KMOD_CTRL)) return key(row.key, modifiers & KMOD_SHIFT);
    }
}

void TextInputHost::text(std::string_view typed) {
    if (!field_) return;
    // Plain typing doesn't mark the frame, so Enter right after a letter still counts.
    if (!field_->composition().empty()) composedIn_ = Engine::get().frame();
    field_->insert(typed);
}

void TextInputHost::compose(std::string_view text, int caret) {
    if (!field_) return;
    // An empty text with nothing in progress ends nothing and must not block the keys of this
    // frame.
    if (!text.empty() || !field_->composition().empty()) composedIn_ = Engine::get().frame();
    field_->compose(text, caret);
}

// The key that ends a composition arrives after the end, within the same frame.
void TextInputHost::key(TextKey key, bool selecting) {
    if (!field_ || !field_->composition().empty()) return;
    // 0 stands for no composition yet. One that ended in frame 240 swallows the Return of frame
    // 240, not that of 241.
    if (composedIn_ != 0 && composedIn_ == Engine::get().frame()) return;
    field_->key(key, selecting);
}

void TextInputHost::setClipboard(std::string_view text) {
    clipboard_ = text;
    if (Engine::get().renderer().window()) SDL_SetClipboardText(clipboard_.c_str());
}

std::string TextInputHost::clipboard() const {
    if (!Engine::get().renderer().window()) return clipboard_;
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void TextInputHost::begin(TextField &field) {
    // A second begin() for the same field would register another observer and lose the number of
    // the first.
    if (field_ == &field) return;
    if (field_) field_->endInput();
    field_ = &field;
    composedIn_ = 0;
    showKeyboard(true);
    observer_ = Engine::get().touches().observe([this](const Touch &touch) {
        if (field_ && !field_->hit(touch.current)) field_->endInput();
    });
}

void TextInputHost::end() {
    if (!field_) return;
    field_ = nullptr;
    Engine::get().touches().stopObserving(observer_);
    showKeyboard(false);
}

void TextInputHost::showKeyboard(bool show) {
    if (!Engine::get().renderer().window()) return;
    if (show) {
        SDL_StartTextInput();
    } else {
        SDL_StopTextInput();
    }
}

void TextInputHost::moveCandidates() {
    const Renderer &renderer = Engine::get().renderer();
    if (!field_ || !renderer.window()) return;
    // The renderer turns window positions into points; two of them give the way back.
    Vec2 origin = renderer.toPoint({0, 0}), unit = renderer.toPoint({1, 1}) - origin;
    Rect caret = field_->caretArea();
    // With half a point per pixel, y upwards and the origin at (0, 300), unit is (0.5, -0.5): a
    // caret top at 280 lies 40 pixels down, and a height of 20 becomes 40.
    SDL_Rect window{int((caret.x - origin.x) / unit.x), int((caret.top() - origin.y) / unit.y),
                    int(caret.width / unit.x), int(caret.height / -unit.y)};
    SDL_SetTextInputRect(&window);
}

}  // namespace engine
