/*
 * Edits one line of text that the text input host sends keys, typed text and compositions for.
 * line_ holds the real text, caret and selection, counted in characters; show() derives from it
 * what is drawn, the caret places and how far the line is pushed left, so edits must end there.
 * User edits meet in replaceSelection(), which also reports the change, while setText() reports
 * nothing. Pointing goes the other way, from a screen point through the caret places back to a
 * character. Which field is active is known by the host alone, and a composition is shown but
 * isn't part of the text until it is inserted.
 */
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
constexpr uint8_t SELECTION_ALPHA = 90;  // of the text's colour, behind the selected part
constexpr int64_t DOUBLE_PRESS_MS = 400;
constexpr float DOUBLE_PRESS_WAY = 8;  // points

// What a text of several lines is in a field: words with blanks between them.
std::string inOneLine(std::string_view text) {
    std::string line;
    // A run of control characters becomes one blank, and none at either end: "a\r\nb\n" gives "a
    // b".
    for (bool broken = false; !text.empty();) {
        char32_t character = utf8::next(text);
        bool breaks = utf8::isControl(character);
        if (!breaks && broken && !line.empty()) line += ' ';
        if (!breaks) utf8::append(line, character);
        broken = breaks;
    }
    return line;
}

}  // namespace

TextField::TextField(Size size, float fontSize) {
    setTouchable(true);
    holdTouch(true);  // a drag selects
    Node::setSize(size);
    setFontSize(fontSize);
}

TextField::~TextField() {
    // The host must not be left with a field that is gone.
    endInput();
}

std::shared_ptr<TextField> TextField::inPlaceOf(const TextField &field) {
    // Takes over size, font size, tag, place and length limit; the text and the callbacks aren't
    // copied.
    auto own = std::make_shared<TextField>(field.size(), field.shown_.style().size);
    own->setTag(field.tag());
    own->align(field.anchor(), field.position());
    own->setZ(field.z());
    own->setMaxLength(field.maxLength_);
    return own;
}

// --- what it holds and looks like

void TextField::setText(std::string_view text) {
    // The limit counts characters and the offset bytes, so a character of several bytes isn't
    // split. A limit of 0 means none.
    size_t kept = maxLength_ > 0 ? utf8::offset(text, size_t(maxLength_)) : text.size();
    line_.set(text.substr(0, kept));
    suggested_ = false;
    show();
}

void TextField::suggest(std::string_view text) {
    setText(text);
    // Set last, because setText() clears it.
    suggested_ = true;
}

void TextField::setMaxLength(int characters) {
    maxLength_ = std::max(0, characters);
    if (maxLength_ > 0 && line_.length() > size_t(maxLength_)) setText(text());
}

void TextField::setPlaceholder(std::string_view text, float fontSize) {
    TextStyle style = shown_.style();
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
    shown_.setStyle(style);
    // A placeholder with a text keeps its own style, which may have another size.
    if (placeholder_.text().empty()) placeholder_.setStyle(style);
    show();
}

void TextField::setFontSize(float points) {
    TextStyle style = shown_.style();
    style.size = points;
    setStyle(style);
}

void TextField::setBackground(std::string_view picture, PictureSource source) {
    background_.set(picture, source);
}

// --- typing

void TextField::beginInput() {
    if (!enabled_ || active()) return;
    // A suggestion is selected whole, so the first typed character replaces it; otherwise both
    // ends meet and the caret stands at the end.
    line_.select(suggested_ ? 0 : line_.length(), line_.length());
    Engine::get().textInput().begin(*this);
    show();
}

void TextField::endInput() {
    if (!active()) return;
    // An unfinished composition is dropped, not inserted.
    composition_.clear();
    Engine::get().textInput().end();
    // After end(), so that show() finds the field inactive and brings the line back to its
    // beginning.
    show();
}

bool TextField::active() const {
    return Engine::exists() && Engine::get().textInput().active() == this;
}

std::string TextField::allowedOf(std::string_view typed) const {
    // The selection is in neither part, as it will be replaced. With a limit of 10, 8 characters
    // held and 3 of them selected, there is room for 5.
    std::string_view before = line_.before(), after = line_.after();
    // Without a limit the byte count is enough, since a character takes at least one byte.
    size_t room = maxLength_ > 0 ? size_t(maxLength_) - utf8::length(before) - utf8::length(after) : typed.size();
    std::string allowed;
    auto isNew = [&](char mark) {
        return std::ranges::none_of(std::initializer_list<std::string_view>{before, allowed, after},
                                    [&](std::string_view part) { return part.find(mark) != part.npos; });
    };
    auto isDecimal = [&](char32_t character) {
        if (character == U'.') return isNew('.');
        // A minus stands only at the very front: typing "1-2" into an empty field leaves "12".
        if (character == U'-') return before.empty() && allowed.empty() && isNew('-');
        return character >= U'0' && character <= U'9';
    };
    for (size_t count = 0; !typed.empty() && count < room;) {
        char32_t character = utf8::next(typed);
        // Refused characters don't use up room.
        if (utf8::isControl(character) || (mode_ == InputMode::Decimal && !isDecimal(character))) continue;
        utf8::append(allowed, character);
        ++count;
    }
    return allowed;
}

void TextField::insert(std::string_view typed) {
    composition_.clear();
    std::string allowed = allowedOf(typed);
    // Nothing may be left to insert, but the cleared composition still has to vanish from the
    // line.
    if (allowed.empty()) return show();
    replaceSelection(allowed);
}

void TextField::compose(std::string_view text, int caret) {
    // Modes other than Any show no composition; their text arrives through insert().
    composition_ = mode_ == InputMode::Any ? text : std::string_view();
    composedCaret_ = std::min(size_t(std::max(0, caret)), utf8::length(composition_));
    // Composing replaces the selection as typing does, so the selected text goes at once and the
    // change is reported.
    if (!composition_.empty() && line_.selects()) return replaceSelection({});
    show();
}

void TextField::replaceSelection(std::string_view text) {
    line_.replace(text);
    suggested_ = false;
    show();
    auto changed = changed_;  // it may be replaced from inside
    if (changed) guard("text field", [&] { changed(std::string(line_.text())); });
}

void TextField::eraseTo(size_t place) {
    // An existing selection is what gets erased, and the place is ignored. Otherwise the way to
    // the place is selected first; at an end of the text that is empty, and no change is reported.
    if (!line_.selects()) line_.moveTo(place, true);
    if (line_.selects()) replaceSelection({});
}

bool TextField::copy() const {
    if (hidden_ || !line_.selects()) return false;
    Engine::get().textInput().setClipboard(line_.selection());
    return true;
}

// Hidden words keep their length to themselves.
size_t TextField::placeBy(TextKey key) const {
    switch (key) {
        case TextKey::Left:
            // Subtracts 0 at the beginning, where an unsigned 0 - 1 would wrap to a huge number.
            return line_.caret() - (line_.caret() > 0);
        case TextKey::Right:
            return line_.caret() + 1;
        case TextKey::WordLeft:
            return hidden_ ? 0 : line_.wordLeft();
        case TextKey::WordRight:
            return hidden_ ? line_.length() : line_.wordRight();
        case TextKey::Home:
            return 0;
        default:
            return line_.length();
    }
}

void TextField::key(TextKey key, bool selecting) {
    switch (key) {
        case TextKey::Backspace:
            return eraseTo(placeBy(TextKey::Left));
        case TextKey::Delete:
            return eraseTo(placeBy(TextKey::Right));
        case TextKey::WordBackspace:
            return eraseTo(placeBy(TextKey::WordLeft));
        case TextKey::WordDelete:
            return eraseTo(placeBy(TextKey::WordRight));
        case TextKey::SelectAll:
            line_.select(0, line_.length());
            return show();
        case TextKey::Copy:
            copy();
            return;
        case TextKey::Cut:
            // Nothing is cut unless it was copied, so hidden text stays.
            return copy() ? replaceSelection({}) : void();
        case TextKey::Paste:
            return insert(inOneLine(Engine::get().textInput().clipboard()));
        case TextKey::Escape:
            return endInput();
        case TextKey::Enter: {
            // Input ends before the callback, which may therefore begin it again here or in
            // another field.
            endInput();
            // A copy, as the callback may replace entered_ while it runs.
            auto entered = entered_;
            if (entered) guard("text field", entered);
            return;
        }
        default: {
            // Left or Right without selecting goes to the selection's edge, not one further: from
            // 2 to 5 selected, Left gives 2 and Right gives 5.
            bool leaves = line_.selects() && !selecting && (key == TextKey::Left || key == TextKey::Right);
            size_t edge = key == TextKey::Left ? line_.from() : line_.to();
            line_.moveTo(leaves ? edge : placeBy(key), selecting);
            return show();
        }
    }
}

// --- pointing

size_t TextField::characterAt(Vec2 screen) const {
    float x = ownPoint(screen).x - leftOf(shown_) + pushed_;
    // Finds the character under x. With carets at 0, 10 and 20, x = 14 gives 1. The search skips
    // the first caret, so a point left of the text gives 0 and not -1.
    auto behind = std::upper_bound(carets_.begin() + 1, carets_.end(), x);
    return size_t(behind - carets_.begin()) - 1;
}

size_t TextField::placeAt(Vec2 screen) const {
    size_t character = characterAt(screen);
    float x = ownPoint(screen).x - leftOf(shown_) + pushed_;
    // The nearer side of the character wins: between carets 10 and 20, x = 14 gives place 1 and x
    // = 16 place 2.
    return character + (x > (xOf(character) + xOf(character + 1)) / 2);
}

// Once for the caret, twice for a word, three times for all. A suggestion is selected by the press that begins.
void TextField::press(const Touch &touch) {
    // Must be asked before beginInput(), which makes the field active.
    bool takesAll = suggested_ && !active();
    beginInput();
    // The shown line then holds characters that line_ doesn't, so a place on the screen wouldn't
    // match one in the text.
    if (!composition_.empty()) return;
    int64_t now = Engine::get().clock().monotonicMs();
    bool again = now - lastPressMs_ < DOUBLE_PRESS_MS && (touch.current - lastPress_).length() < DOUBLE_PRESS_WAY;
    presses_ = takesAll ? 3 : again ? presses_ + 1 : 1;
    lastPressMs_ = now;
    lastPress_ = touch.current;
    if (presses_ == 1) {
        line_.moveTo(placeAt(touch.current));
    } else if (presses_ == 2 && !hidden_) {
        // The word under the finger is meant, so this asks for the character and not the nearest
        // gap. Hidden text is selected whole instead, which tells nothing of its words.
        line_.selectWord(characterAt(touch.current));
    } else {
        line_.select(0, line_.length());
    }
    show();
}

void TextField::touch(const Touch &touch) {
    if (enabled_ && touch.phase == TouchPhase::Began) press(touch);
    if (enabled_ && touch.phase == TouchPhase::Ended) beginInput();  // also by code
    // After a double or triple press, a small movement must not shrink the selected word or line
    // to a drag's selection.
    if (active() && touch.phase == TouchPhase::Moved && presses_ == 1 && composition_.empty()) {
        line_.moveTo(placeAt(touch.current), true);
        show();
    }
    Widget::touch(touch);
}

// --- drawing

void TextField::show() {
    std::string shown;
    if (hidden_) {
        for (size_t i = 0; i < line_.length(); ++i) shown += DOT;
    } else {
        shown = line_.text();
    }
    // The caret counts characters while insert() needs bytes, and a dot has more than one; the
    // offset is therefore taken in the shown text.
    shown.insert(utf8::offset(shown, line_.caret()), composition_);
    shown_.setText(shown);
    if (!active()) {
        pushed_ = 0;
        return;
    }
    carets_ = Engine::get().text().caretsOf(shown, shown_.style());
    // Blinking starts over, so the caret is visible right after each change.
    blinksFrom_ = Engine::get().clock().monotonicMs();
    float room = size().width - 2 * PAD - CARET_WIDTH, caret = xOf(shownCaret());
    // Pushes no further than needed to keep the caret in view: with room for 100 and the caret at
    // 130, by at least 30.
    pushed_ = std::clamp(pushed_, std::max(0.f, caret - room), caret);
    // After erasing, the line moves back rather than leave a gap at the right: a line of 110 in
    // that room is pushed by 10 at most.
    pushed_ = std::min(pushed_, std::max(0.f, shown_.size().width - room));
    Engine::get().textInput().moveCandidates();
}

// Where a line that fits begins.
float TextField::leftOf(const CachedText &line) const {
    float spare = size().width - 2 * PAD - CARET_WIDTH - line.size().width;
    return PAD + std::max(0.f, spare) * float(line.style().align) / 2;
}

Rect TextField::caretArea() const {
    float height = shown_.style().size * 1.2f, x = leftOf(shown_) - pushed_ + xOf(shownCaret());
    Vec2 corner = screenPoint({x, (size().height - height) / 2});
    return {corner.x, corner.y, CARET_WIDTH, height};
}

void TextField::draw(Renderer &renderer, const DrawState &state) {
    Rect area{0, 0, size().width, size().height};
    background_.draw(renderer, area, state, tint(), true);
    // A long line is drawn from beyond the left edge and would otherwise show outside the field.
    renderer.pushClip(screenArea());
    Vec2 corner{leftOf(shown_) - pushed_, (area.height - shown_.size().height) / 2};
    bool typing = active();
    float em = shown_.style().size, bottom = area.height / 2 - em * 0.6f;
    auto mark = [&](size_t from, size_t to, float height, Color color) {
        renderer.fill({corner.x + xOf(from), bottom, xOf(to) - xOf(from), height}, color, state);
    };
    // Drawn before the text, so that it lies behind it.
    if (typing && line_.selects())
        mark(line_.from(), line_.to(), em * 1.2f, {color_.r, color_.g, color_.b, SELECTION_ALPHA});
    if (!shown_.text().empty()) {
        // The placeholder shows only while the field is empty and inactive; a composition counts
        // as text here.
        shown_.draw(corner, color_, state);
    } else if (!typing) {
        placeholder_.draw({leftOf(placeholder_), (area.height - placeholder_.size().height) / 2}, placeholderColor_,
                          state);
    }
    // Underlines the composition, which was put in at the caret.
    if (!composition_.empty()) mark(line_.caret(), line_.caret() + utf8::length(composition_), 1, color_);
    int64_t since = Engine::get().clock().monotonicMs() - blinksFrom_;
    // Visible in even half seconds: at 300 ms it shows, at 700 ms it doesn't.
    if (typing && since / BLINK_MS % 2 == 0)
        renderer.fill({corner.x + xOf(shownCaret()), bottom, CARET_WIDTH, em * 1.2f}, color_, state);
    renderer.popClip();
}

std::shared_ptr<Widget> TextField::cloneSelf() const {
    auto copy = std::make_shared<TextField>(size(), shown_.style().size);
    // Text and look are copied as they stand. The callbacks, the composition and the input itself
    // aren't, so the copy starts inactive.
    copy->line_ = line_;
    copy->shown_ = shown_;
    copy->placeholder_ = placeholder_;
    copy->background_ = background_;
    copy->color_ = color_;
    copy->placeholderColor_ = placeholderColor_;
    copy->maxLength_ = maxLength_;
    copy->mode_ = mode_;
    copy->suggested_ = suggested_;
    copy->hidden_ = hidden_;
    copy->enabled_ = enabled_;
    return copy;
}

}  // namespace engine
