// A map as one picture, with everything that stands on it: the small map, the world map.
#pragma once

#include <functional>
#include <memory>

#include "engine/core/Owner.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "native/view/MapLook.h"

// `area` in map pixels. Any thread.
engine::Image paintMap(const std::shared_ptr<const MapLook> &look, const engine::Rect &area, float pixelsPerMapPixel);

// The whole of the map in this file (PixesMap::mMapName), `width` points wide. It is painted in the background; `ready`
// comes between frames, with an empty picture for an unknown map.
void wholeMapPicture(const std::string &mapName, float width, std::function<void(const engine::Picture &)> ready,
                     engine::Owner owner = {});
