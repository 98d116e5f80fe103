/*
 * Builds a view from a job's options, has the clay model drawn with it and lays the resulting
 * picture over the whole canvas.
 */
#include "engine/paint/PaintClay.h"

namespace engine {

void drawClay(PaintCanvas &canvas, const PaintJob &job, const ClayModel &model) {
    const PaintOptions &options = job.options;
    float grow = options.number("grow", 1);
    std::vector<float> foot = options.numbers("foot");
    Size size = canvas.size();
    ClayModel::View view{size, {size.width / 2, size.height}, canvas.scale(), options.number("scale", 1) * grow};
    // The option counts y upwards from the lower edge, the canvas downwards.
    if (foot.size() > 1) view.foot = {foot[0] * grow, size.height - foot[1] * grow};
    view.pitch = options.number("pitch", view.pitch), view.outline = options.number("outline", 1);
    canvas.picture(model.draw(view), canvas.box());
}

}  // namespace engine
