// Pictures made of others: heads in a frame, posters with figures.
#include "engine/paint/PaintOrnaments.h"

namespace engine {

namespace {

// What is painted, without soft shadows and glows; pixels from the upper left.
Rect inkOf(const Image &image) {
    constexpr uint32_t SOLID = 160;
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.at(x, y) >> 24 < SOLID) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    if (right <= left) return {};
    return {float(left), float(top), float(right - left), float(bottom - top)};
}

// Beasts and people are of many sizes: each fills this share of the canvas.
void placeFilling(PaintCanvas &canvas, const PaintJob &job, const std::string &name, Size size, float share) {
    constexpr float COARSE = 0.5f;  // is enough to measure by
    Rect ink = inkOf(job.art->paint(name, COARSE)), field = canvas.box();
    if (ink.width <= 0) return;
    float grown = share * std::min(field.width / ink.width, field.height / ink.height), scale = grown * COARSE;
    Vec2 ground = field.center() + Vec2{0, ink.height * grown / 2};
    Vec2 corner = ground - Vec2{ink.center().x, ink.top()} * grown;
    canvas.fill(PaintPath::ellipse(ground, ink.width * grown * 0.4f, field.height * 0.035f), Color{0, 0, 0, 80});
    canvas.picture(job.art->paint(name, canvas.scale() * scale),
                   {corner.x, corner.y, size.width * scale, size.height * scale});
}

void place(PaintCanvas &canvas, const PaintJob &job, const PaintOptions &layer) {
    std::string name = layer.text("name");
    if (name == "*") name = job.text + ".png";
    auto which = size_t(layer.number("number"));
    if (size_t open = name.find('#'); open != name.npos && which < job.numbers.size())
        name.replace(open, 1, std::to_string(job.numbers[which]));
    auto info = job.art->find(name);
    if (!info) return;
    if (float share = layer.number("fill"); share > 0) return placeFilling(canvas, job, name, info->size, share);
    float scale = layer.number("scale", 1);
    std::vector<float> at = layer.numbers("at");
    Vec2 foot = at.size() > 1 ? Vec2{at[0], at[1]} : canvas.box().center();
    Rect box{foot.x - info->foot.x * scale, foot.y - (info->size.height - info->foot.y) * scale,
             info->size.width * scale, info->size.height * scale};
    canvas.picture(job.art->paint(name, canvas.scale() * scale), box, layer.number("opacity", 1));
}

}  // namespace

// Options: layers (a list of {"name", "at": where its foot stands, "scale", "opacity"}, or {"name", "fill": the share
// that it fills, standing on a shadow}), plate ("round", "square" or none) that cuts them, color (of the plate), rim
// (width of its edge). The name "*" is what stood for it in the
// picture's own name; a "#" in a name is one of that name's numbers, the layer's "number", counted from 0.
void paintCollage(PaintCanvas &canvas, const PaintJob &job) {
    // A picture that holds itself would never end.
    static thread_local int depth = 0;
    if (!job.art || depth > 3) return;
    ++depth;
    const PaintOptions &options = job.options;
    std::string plate = options.text("plate");
    auto layers = [&] {
        for (const PaintOptions &layer : options.list("layers")) place(canvas, job, layer);
    };
    if (plate.empty()) {
        layers();
    } else {
        float rim = options.number("rim", 3);
        Rect box = canvas.box(rim / 2 + 1), field = canvas.box(rim + 1);
        auto shape = [&](const Rect &r, float radius) {
            return plate == "round" ? PaintPath::ellipse(r.center(), r.width / 2, r.height / 2)
                                    : PaintPath::round(r, radius);
        };
        Color color = job.color("color", "navy");
        PaintPath inside = shape(field, 10);
        canvas.shadow(shape(box, 12), {faded({0, 0, 0}, 0.6f), 3, {0, 1}});
        canvas.fill(inside, Shade::around({field.center().x, field.y + field.height * 0.3f}, field.height * 0.9f,
                                          {{0, lit(color, 0.4f)}, {0.6f, color}, {1, lit(color, -0.5f)}}));
        canvas.clipped(inside, layers);
        canvas.innerShadow(inside, {faded({0, 0, 0}, 0.5f), 6});
        canvas.line(shape(box, 12), Color::rgb(0x1c1009), rim + 2);
        goldLine(canvas, shape(box, 12), box, rim);
    }
    --depth;
}

// The game's name in metal, over a blade, with a ribbon below. Options: text, subtitle.
void paintLogo(PaintCanvas &canvas, const PaintJob &job) {
    Size size = canvas.size();
    Vec2 middle{size.width / 2, size.height * 0.43f};
    PaintPath glow = PaintPath::ellipse(middle, size.width * 0.34f, size.height * 0.16f);
    canvas.shadow(glow, {faded(Color::rgb(0xffb84a), 0.5f), size.height * 0.26f});

    // The blade lies behind the letters.
    float reach = size.width * 0.47f, thick = size.height * 0.06f;
    canvas.moved(turnedAbout(middle, -7), [&] {
        auto at = [&](float x, float y) { return middle + Vec2{x * reach, y * thick}; };
        PaintPath blade = PaintPath::polygon({at(1, 0), at(0.9f, -1), at(-0.72f, -1), at(-0.72f, 1), at(0.9f, 1)});
        canvas.line(blade, Color::rgb(0x1c2430), 4);
        canvas.fill(blade, Shade::down(blade.bounds(), {{0, Color::rgb(0xf4f8ff)},
                                                        {0.5f, Color::rgb(0xb8c8dc)},
                                                        {0.51f, Color::rgb(0x6a7c94)},
                                                        {1, Color::rgb(0xa8b8cc)}}));
        PaintPath hilt =
            PaintPath::round({at(-0.78f, 0).x, middle.y - thick * 3.2f, reach * 0.07f, thick * 6.4f}, thick)
                .add(PaintPath::round({at(-0.98f, 0).x, middle.y - thick * 0.8f, reach * 0.22f, thick * 1.6f},
                                      thick * 0.7f));
        canvas.line(hilt, Color::rgb(0x3a1c08), 4);
        canvas.fill(hilt, gold(hilt.bounds()));
    });

    TextLook letters{.font = job.options.theme().font("title"), .size = size.height * 0.5f};
    float room = size.width * 0.88f, width = canvas.measure(job.text, letters).width;
    letters.size *= std::min(1.f, room / width);
    TextLook dark = letters;
    dark.outline = Color::rgb(0x2a0a06), dark.outlineWidth = letters.size * 0.11f;
    canvas.text(job.text, middle + Vec2{0, letters.size * 0.05f}, dark);
    letters.outline = Color::rgb(0xb8641e), letters.outlineWidth = letters.size * 0.04f;
    letters.top = Color::rgb(0xfffbe0), letters.bottom = Color::rgb(0xf0a028);
    canvas.text(job.text, middle, letters);

    std::string subtitle = job.options.text("subtitle");
    if (subtitle.empty()) return;
    Rect ribbon{size.width * 0.24f, size.height * 0.72f, size.width * 0.52f, size.height * 0.2f};
    float h = ribbon.height;
    for (float side : {1.f, -1.f}) {
        Vec2 end{side > 0 ? ribbon.right() : ribbon.x, ribbon.y + h * 0.22f};
        PaintPath tail = PaintPath::polygon(
            {end + Vec2{-side * h * 0.4f, 0}, end + Vec2{side * h * 0.9f, 0}, end + Vec2{side * h * 0.6f, h * 0.45f},
             end + Vec2{side * h * 0.9f, h * 0.9f}, end + Vec2{-side * h * 0.4f, h * 0.9f}});
        canvas.line(tail, Color::rgb(0x3a0a08), 2.4f), canvas.fill(tail, Color::rgb(0x7a1a14));
    }
    PaintPath band = PaintPath::rect(ribbon);
    canvas.line(band, Color::rgb(0x3a0a08), 2.4f);
    canvas.fill(band, Shade::down(ribbon, Color::rgb(0xc83a2a), Color::rgb(0x8a1e18)));
    for (float y : {0.12f, 0.88f})
        canvas.line(PaintPath().moveTo({ribbon.x, ribbon.y + h * y}).lineTo({ribbon.right(), ribbon.y + h * y}),
                    Color::rgb(0xf0c060), 1.4f);
    TextLook small{.font = job.options.theme().font("title"),
                   .size = h * 0.62f,
                   .top = Color::rgb(0xfff4d0),
                   .bottom = Color::rgb(0xf4c860),
                   .outline = Color::rgb(0x4a0c08),
                   .outlineWidth = h * 0.05f};
    canvas.text(subtitle, ribbon.center(), small);
}

}  // namespace engine
