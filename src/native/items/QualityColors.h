// The colours of items' qualities.
#pragma once

#include "engine/core/Types.h"

// As definitions hold them, 0xRRGGBB, by quality from 1 to 6.
constexpr int QUALITY_COLORS[] = {0, 0xFFFFFF, 0x00FF00, 0x00FFFF, 0x3300FF, 0xFF00FF, 0xFF8A00};

// For an item's name: the tone of its quality that can be read on dark ground. Takes the colour of its definition.
engine::Color qualityColor(int color);
