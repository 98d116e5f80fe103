// The painter that works from the theme and the art tables below the resource roots.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Painter.h"

namespace engine {

class Files;

class PaintedArt : public Painter {
public:
    // Reads "theme.json" and the tables that it lists. What is missing or broken is logged and left out.
    explicit PaintedArt(const Files &files);
    ~PaintedArt() override;

    std::optional<PictureInfo> find(std::string_view name) const override;
    Image paint(std::string_view name, float pixelsPerPoint) const override;

    std::vector<std::string> samples() const;  // a name for every row of the tables

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace engine
