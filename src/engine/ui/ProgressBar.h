// A bar that fills from the left. The picture is uncovered, not squeezed.
#pragma once

#include "engine/graphics/NamedPicture.h"
#include "engine/scene/Action.h"
#include "engine/ui/Widget.h"

namespace engine {

class ProgressBar : public Widget {
public:
    explicit ProgressBar(std::string_view picture = {}, PictureSource source = PictureSource::File);

    void setPercent(double percent);  // below 0 is 0, above 100 is 100
    double percent() const { return percent_; }
    void setPicture(std::string_view name, PictureSource source = PictureSource::File);
    const std::string &pictureName() const { return picture_.name(); }
    void setBack(std::string_view name, PictureSource source = PictureSource::File);  // the empty bar beneath
    void setSliced(bool sliced) { sliced_ = sliced; }
    void setSize(Size size) override;  // else the picture's own

    // An action for a progress bar: its per cent from one value to another.
    static Action fill(double seconds, double from, double to);

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    NamedPicture picture_, back_;
    double percent_ = 100;
    bool sliced_ = false, sized_ = false;
};

}  // namespace engine
