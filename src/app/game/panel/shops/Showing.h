// Small ways of showing goods and prizes that the shops and the games of chance share.
#pragma once

#include <cstdint>
#include <string>

#include "app/game/data/Prizes.h"
#include "app/ui/ItemCell.h"

namespace shops {

ui::ItemView viewOf(const data::Prize &prize);
engine::Color nameColor(int typeId);  // by its quality; white for an unknown item

// The cells of a grid of four columns appear in a wave from its upper left corner. `index` counts from 0.
void popIn(engine::Node &cell, int index);
void addSparkle(engine::Widget &slot);  // for ever, in its middle
void flyToBag(int typeId);

}  // namespace shops
