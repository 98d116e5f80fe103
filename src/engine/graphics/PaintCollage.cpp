// Pictures made of others: heads in a frame, posters with figures.
#include "engine/graphics/PaintOrnaments.h"

namespace engine {

namespace {

void place(PaintCanvas &canvas, const PaintJob &job, const PaintOptions &layer) {
    std::string name = layer.text("name");
    auto info = job.art->find(name);
    if (!info) return;
    float scale = layer.number("scale", 1);
    std::vector<float> at = layer.numbers("at");
    Vec2 foot = at.size() > 1 ? Vec2{at[0], at[1]} : canvas.box().center();
    Rect box{foot.x - info->foot.x * scale, foot.y - (info->size.height - info->foot.y) * scale,
             info->size.width * scale, info->size.height * scale};
    canvas.picture(job.art->paint(name, canvas.scale() * scale), box, layer.number("opacity", 1));
}

}  // namespace

// Options: layers (a list of {"name", "at": where its foot stands, "scale", "opacity"}), plate ("round", "square" or
// none) that cuts them, color (of the plate), rim (width of its edge).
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

}  // namespace engine
