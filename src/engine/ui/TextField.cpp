#include "engine/ui/TextField.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Guard.h"
#include "engine/core/Utf8.h"
#include "engine/ui/TextInputHost.h"

namespace engine {

namespace {

constexpr float PAD = 10;  // left and right of the line
constexpr int64_t BLINK_MS = 500;
constexpr float CARET_WIDTH = 2;
constexpr std::string_view DOT = "•";

}  // namespace

TextField::TextField(Size size, float fontSize) {
    setTouchable(true);
    Node::setSize(size);
    setFontSize(fontSize);
}

TextField::~TextField() {
    endInput();
}

std::shared_ptr<TextField> TextField::inPlaceOf(const TextField &field) {
    auto own = std::make_shared<TextField>(field.size(), field.line_.style().size);
    own->setTag(field.tag());
    own->align(field.anchor(), field.position());
    own->setZ(field.z());
    own->setMaxLength(field.maxLength_);
    return own;
}

// --- what it holds and looks like

void TextField::setText(std::string_view text) {
    size_t kept = maxLength_ > 0 ? utf8::offset(text, size_t(maxLength_)) : text.size();
    bool atEnd = caret_ >= utf8::length(text_);
    text_ = text.substr(0, kept);
    caret_ = atEnd ? utf8::length(text_) : std::min(caret_, utf8::length(text_));
    show();
}

void TextField::setMaxLength(int characters) {
    maxLength_ = std::max(0, characters);
    if (maxLength_ > 0 && utf8::length(text_) > size_t(maxLength_)) setText(std::string(text_));
}

void TextField::setPlaceholder(std::string_view text, float fontSize) {
    TextStyle style = line_.style();
    if (fontSize > 0) style.size = fontSize;
    placeholder_.setStyle(style);
    placeholder_.setText(text);
}

void TextField::setHidden(bool hidden) {
    hidden_ = hidden;
    show();
}

void TextField::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) endInput();
}

void TextField::setStyle(const TextStyle &style) {
    line_.setStyle(style);
    if (placeholder_.text().empty()) placeholder_.setStyle(style);
    show();
}

void TextField::setFontSize(float points) {
    TextStyle style = line_.style();
    style.size = points;
    setStyle(style);
}

void TextField::setBackground(std::string_view picture, PictureSource source) {
    background_.set(picture, source);
}

// --- typing

void TextField::beginInput() {
    if (!enabled_ || active()) return;
    caret_ = utf8::length(text_);
    Engine::get().textInput().begin(*this);
    show();
}

void TextField::endInput() {
    if (!active()) return;
    composition_.clear();
    Engine::get().textInput().end();
    show();
}

bool TextField::active() const {
    return Engine::exists() && Engine::get().textInput().active() == this;
}

bool TextField::accepts(char32_t character) const {
    if (character < U' ' || character == 0x7F) return false;
    if (mode_ == InputMode::Any) return true;
    bool point = character == U'.' && text_.find('.') == std::string::npos;
    bool minus = character == U'-' && caret_ == 0 && text_.find('-') == std::string::npos;
    return (character >= U'0' && character <= U'9') || point || minus;
}

void TextField::insert(std::string_view typed) {
    composition_.clear();
    size_t room = maxLength_ > 0 ? size_t(maxLength_) - utf8::length(text_) : typed.size();
    bool any = false;
    while (!typed.empty() && room > 0) {
        char32_t character = utf8::next(typed);
        if (!accepts(character)) continue;
        std::string one;
        utf8::append(one, character);
        text_.insert(utf8::offset(text_, caret_), one);
        ++caret_;
        --room;
        any = true;
    }
    show();
    if (any) edited();
}

void TextField::compose(std::string_view text, int caret) {
    composition_ = mode_ == InputMode::Any ? text : std::string_view();
    composedCaret_ = std::min(size_t(std::max(0, caret)), utf8::length(composition_));
    show();
}

void TextField::erase(size_t character) {
    size_t from = utf8::offset(text_, character), to = utf8::offset(text_, character + 1);
    if (from == to) return;
    text_.erase(from, to - from);
    caret_ = character;
    show();
    edited();
}

void TextField::edited() {
    auto changed = changed_;  // it may be replaced from inside
    if (changed) guard("text field", [&] { changed(std::string(text_)); });
}

void TextField::key(TextKey key) {
    switch (key) {
        case TextKey::Backspace:
            return caret_ > 0 ? erase(caret_ - 1) : void();
        case TextKey::Delete:
            return erase(caret_);
        case TextKey::Left:
            caret_ -= caret_ > 0;
            break;
        case TextKey::Right:
            caret_ += caret_ < utf8::length(text_);
            break;
        case TextKey::Home:
            caret_ = 0;
            break;
        case TextKey::End:
            caret_ = utf8::length(text_);
            break;
        case TextKey::Escape:
            return endInput();
        case TextKey::Enter: {
            endInput();
            auto entered = entered_;
            if (entered) guard("text field", entered);
            return;
        }
    }
    show();
}

void TextField::touch(const Touch &touch) {
    if (touch.phase == TouchPhase::Ended && enabled_) {
        beginInput();
        float x = ownPoint(touch.end).x - leftOf(line_) + pushed_;
        if (touch.sender) {
            caret_ = 0;
            while (caret_ < utf8::length(text_) && (xOf(caret_) + xOf(caret_ + 1)) / 2 < x) ++caret_;
            show();
        }
    }
    Widget::touch(touch);
}

// --- drawing

void TextField::show() {
    std::string shown = text_;
    size_t before = utf8::length(text_);
    if (hidden_) {
        shown.clear();
        for (size_t i = 0; i < before; ++i) shown += DOT;
    }
    shown.insert(utf8::offset(shown, caret_), composition_);
    line_.setText(shown);
    if (!active()) {
        pushed_ = 0;
        return;
    }
    blinksFrom_ = Engine::get().clock().monotonicMs();
    float room = size().width - 2 * PAD - CARET_WIDTH, caret = xOf(caret_ + composedCaret_ * !composition_.empty());
    pushed_ = std::clamp(pushed_, std::max(0.f, caret - room), caret);
    pushed_ = std::min(pushed_, std::max(0.f, line_.size().width - room));
    Engine::get().textInput().moveCandidates();
}

// Where a line that fits begins.
float TextField::leftOf(const CachedText &line) const {
    float spare = size().width - 2 * PAD - CARET_WIDTH - line.size().width;
    return PAD + std::max(0.f, spare) * float(line_.style().align) / 2;
}

// Of the left edge of a character of the shown line.
float TextField::xOf(size_t character) const {
    return Engine::get().text().caretX(line_.text(), character, line_.style());
}

Rect TextField::caretArea() const {
    float height = line_.style().size * 1.2f,
          x = leftOf(line_) - pushed_ + xOf(caret_ + (composition_.empty() ? 0 : composedCaret_));
    Vec2 corner = screenPoint({x, (size().height - height) / 2});
    return {corner.x, corner.y, CARET_WIDTH, height};
}

void TextField::draw(Renderer &renderer, const DrawState &state) {
    Rect area{0, 0, size().width, size().height};
    background_.draw(renderer, area, state, tint(), true);
    renderer.pushClip(screenArea());
    Vec2 corner{leftOf(line_) - pushed_, (area.height - line_.size().height) / 2};
    bool typing = active();
    if (!line_.text().empty()) {
        line_.draw(corner, color_, state);
    } else if (!typing) {
        placeholder_.draw({leftOf(placeholder_), (area.height - placeholder_.size().height) / 2}, placeholderColor_,
                          state);
    }
    float em = line_.style().size, bottom = area.height / 2 - em * 0.6f;
    if (!composition_.empty()) {
        float from = xOf(caret_), to = xOf(caret_ + utf8::length(composition_));
        renderer.fill({corner.x + from, bottom, to - from, 1}, color_, state);
    }
    int64_t since = Engine::get().clock().monotonicMs() - blinksFrom_;
    if (typing && since / BLINK_MS % 2 == 0) {
        size_t caret = caret_ + (composition_.empty() ? 0 : composedCaret_);
        renderer.fill({corner.x + xOf(caret), bottom, CARET_WIDTH, em * 1.2f}, color_, state);
    }
    renderer.popClip();
}

std::shared_ptr<Widget> TextField::cloneSelf() const {
    auto copy = std::make_shared<TextField>(size(), line_.style().size);
    copy->text_ = text_;
    copy->caret_ = utf8::length(text_);
    copy->line_ = line_;
    copy->placeholder_ = placeholder_;
    copy->background_ = background_;
    copy->color_ = color_;
    copy->placeholderColor_ = placeholderColor_;
    copy->maxLength_ = maxLength_;
    copy->mode_ = mode_;
    copy->hidden_ = hidden_;
    copy->enabled_ = enabled_;
    return copy;
}

}  // namespace engine
