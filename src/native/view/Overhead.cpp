/*
 * Keeps what stands over one actor's head as cutouts made by the shared FigureArt, and paints it
 * in three separate passes. The setters and addNumber only fill lines_, mark_ and numbers_; the
 * draw calls read them with the head's point that the caller passes. Numbers expire inside
 * drawNumbers, measured from the time given to addNumber, so both calls need the same clock in
 * milliseconds. The bar's trail also moves only while drawBar is called.
 */
#include "native/view/Overhead.h"

#include <cmath>

using engine::Color;
using engine::DrawState;
using engine::Renderer;
using engine::Vec2;

namespace {

constexpr float BAR_WIDTH = 46, BAR_HEIGHT = 5, LINE = 17;
constexpr int64_t NUMBER_TIME = 1000;                          // milliseconds
constexpr float RISE = 46, ASIDE = 12, DRIFT = 26, LIFT = 20;  // points
constexpr size_t MOST_NUMBERS = 4;   // above one head: more would pile up to the screen's edge
constexpr float TRAIL_SPEED = 0.7f;  // shares a second

struct NumberLook {
    Color color;
    float size;
    const char *before;
};
// Indexed by the value of Blow, so the rows must keep its order: Given, Taken, Critical, Healed.
constexpr NumberLook NUMBER_LOOKS[] = {{Color::rgb(0xffe27a), 23, ""},
                                       {Color::rgb(0xff5a44), 23, "-"},
                                       {Color::rgb(0xff9a2e), 33, ""},
                                       {Color::rgb(0x7aec5c), 23, "+"}};

}  // namespace

void Overhead::setLines(const std::vector<Line> &lines) {
    lines_.clear();
    // A text without a cutout is left out, so lines_ holds no null and size and drawTexts need no
    // check.
    for (const Line &line : lines)
        if (auto text = art_->text(line.text, line.color, line.size)) lines_.push_back(std::move(text));
}

void Overhead::setMark(const std::string &sign, Color color) {
    mark_ = art_->text(sign, color, 34);
}

void Overhead::addNumber(int amount, Blow kind, int side, bool higher, int64_t now) {
    const NumberLook &look = NUMBER_LOOKS[size_t(kind)];
    Number number{{}, now, kind, side, higher ? LIFT : 0};
    auto add = [&](const std::string &sign) {
        if (auto text = art_->text(sign, look.color, look.size)) number.signs.push_back(std::move(text));
    };
    if (kind == Blow::Critical) add("暴"), add("击");
    add(look.before);
    // Widened before std::abs, because the lowest int has no positive counterpart in int. The sign
    // comes from the look alone: -35 as Taken gives "-", "3", "5", as Given just "3", "5".
    for (char digit : std::to_string(std::abs(int64_t(amount)))) add(std::string(1, digit));
    // New numbers go to the end, so the first is the oldest and makes room.
    if (numbers_.size() == MOST_NUMBERS) numbers_.erase(numbers_.begin());
    numbers_.push_back(std::move(number));
}

Vec2 Overhead::numberPlace(Vec2 head, int side, float aside) {
    constexpr float HALF_WIDTH = 25;
    // The middle of a number at the end of its drift: 12 + 26 + 25 = 63 points beyond `aside`.
    return {head.x + float(side) * (aside + ASIDE + DRIFT + HALF_WIDTH), head.y + RISE};
}

engine::Size Overhead::size(bool bar) const {
    engine::Size size = bar ? engine::Size{BAR_WIDTH, BAR_HEIGHT + 3} : engine::Size{};
    // Lines stack and the widest one counts: a bar with two lines is 8 + 2 * 17 = 42 points high.
    for (const auto &line : lines_) size = {std::max(size.width, line->area().width), size.height + LINE};
    return size;
}

void Overhead::drawBar(Renderer &renderer, const DrawState &state, Vec2 head, float share, float seconds) {
    // A gain lifts the trail at once, a loss lets it sink: after a blow from 1 to 0.5, a frame of
    // 0.1 seconds leaves it at 0.93. It stops at the share.
    trail_ = share >= trail_ ? share : std::max(share, trail_ - seconds * TRAIL_SPEED);
    float x = head.x - BAR_WIDTH / 2, y = head.y + 3;
    renderer.fill({x - 1, y - 1, BAR_WIDTH + 2, BAR_HEIGHT + 2}, {18, 10, 8, 215}, state);
    if (trail_ > share)
        renderer.fill({x + BAR_WIDTH * share, y, BAR_WIDTH * (trail_ - share), BAR_HEIGHT}, {255, 226, 170, 255},
                      state);
    if (share <= 0) return;
    renderer.fill({x, y, BAR_WIDTH * share, BAR_HEIGHT}, barColor_, state);
    renderer.fill({x, y + BAR_HEIGHT - 2, BAR_WIDTH * share, 1.4f}, {255, 255, 255, 90}, state);
}

void Overhead::drawTexts(Renderer &renderer, const DrawState &state, Vec2 head, bool bar, int64_t now) {
    Vec2 at{head.x, head.y + (bar ? BAR_HEIGHT + 5 : 2)};
    for (const auto &line : lines_) {
        art_->draw(*line, renderer, state, at);
        at.y += LINE;
    }
    if (!mark_) return;
    // The modulo comes before the float, which could not hold a large time exactly. The absolute
    // sine makes two hops of up to 7 points in 1.4 seconds.
    float hop = std::abs(std::sin(float(now % 1400) / 1400 * 6.2831853f)) * 7;
    art_->draw(*mark_, renderer, state, {at.x, at.y + hop});
}

// A number springs up above the bar, parts to its side and fades; critical ones burst out large. Each pushes those
// before it on its side higher, so that all can be read.
void Overhead::drawNumbers(Renderer &renderer, const DrawState &state, Vec2 head, float aside, int64_t now) {
    std::erase_if(numbers_, [now](const Number &number) { return now - number.start >= NUMBER_TIME; });
    float room[2] = {};  // on each side: the height above which the next one has room
    // From the newest to the oldest: the newest takes the lowest place, and `free` then carries
    // its upper edge to the older ones on that side. A fresh number of size 23 pops to 1.35, so
    // the one before it stands at least 31 points up.
    for (size_t i = numbers_.size(); i-- > 0;) {
        const Number &number = numbers_[i];
        float t = float(now - number.start) / NUMBER_TIME, width = 0;
        for (const auto &sign : number.signs) art_->prepare(*sign), width += sign->area().width - 3;
        float pop = number.kind == Overhead::Blow::Critical ? 1 + 0.9f * std::max(0.f, 1 - t * 7)
                                                            : 1 + 0.35f * std::max(0.f, 1 - t * 8);
        float way = 1 - (1 - t) * (1 - t), &free = room[number.side > 0],
              rise = std::max(free, number.lift + RISE * way);
        free = rise + NUMBER_LOOKS[size_t(number.kind)].size * pop;
        DrawState own = state;
        // Full for the first two thirds of its time, then fading evenly to nothing.
        own.opacity *= std::clamp((1 - t) * 3, 0.f, 1.f);
        Vec2 begin{head.x + float(number.side) * (aside + ASIDE + DRIFT * way), head.y + BAR_HEIGHT + 4 + rise};
        own.transform = state.transform.translated(begin.x, begin.y) * engine::Affine{pop, 0, 0, pop, 0, 0};
        // On the left the signs end at the starting point, on the right they begin there, so a
        // long number grows away from the head.
        float x = number.side < 0 ? -width : 0;
        for (const auto &sign : number.signs) {
            float half = (sign->area().width - 3) / 2;
            art_->draw(*sign, renderer, own, {x + half, 0});
            x += 2 * half;
        }
    }
}
