#include "engine/ui/TextInputHost.h"

#include <SDL.h>

#include "engine/core/Engine.h"
#include "engine/core/Utf8.h"
#include "engine/scene/Touch.h"

namespace engine {

namespace {

constexpr struct {
    SDL_Keycode code;
    TextKey key;
} KEYS[] = {
    {SDLK_BACKSPACE, TextKey::Backspace}, {SDLK_DELETE, TextKey::Delete},  {SDLK_LEFT, TextKey::Left},
    {SDLK_RIGHT, TextKey::Right},         {SDLK_HOME, TextKey::Home},      {SDLK_END, TextKey::End},
    {SDLK_RETURN, TextKey::Enter},        {SDLK_KP_ENTER, TextKey::Enter}, {SDLK_ESCAPE, TextKey::Escape},
};

// Some input methods name the marked clause, some only its start, some nothing: then the caret stands at the end.
int caretOf(const char *text, int start, int length) {
    return start + length > 0 ? start + length : int(utf8::length(text));
}

}  // namespace

// The system starts with text input on, which would send the game's keys to the input method.
TextInputHost::TextInputHost() {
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
            SDL_free(event.editExt.text);
            return true;
        case SDL_KEYDOWN:
            for (const auto &row : KEYS) {
                if (row.code == event.key.keysym.sym) return key(row.key), true;
            }
            return true;
        default:
            return false;
    }
}

void TextInputHost::text(std::string_view typed) {
    if (!field_) return;
    if (!field_->composition().empty()) composedIn_ = Engine::get().frame();
    field_->insert(typed);
}

void TextInputHost::compose(std::string_view text, int caret) {
    if (!field_) return;
    if (!text.empty() || !field_->composition().empty()) composedIn_ = Engine::get().frame();
    field_->compose(text, caret);
}

// The key that ends a composition arrives after the end, within the same frame.
void TextInputHost::key(TextKey key) {
    if (!field_ || !field_->composition().empty()) return;
    if (composedIn_ != 0 && composedIn_ == Engine::get().frame()) return;
    field_->key(key);
}

void TextInputHost::begin(TextField &field) {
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
    SDL_Rect window{int((caret.x - origin.x) / unit.x), int((caret.top() - origin.y) / unit.y),
                    int(caret.width / unit.x), int(caret.height / -unit.y)};
    SDL_SetTextInputRect(&window);
}

}  // namespace engine
