// How far away a talk with a townsman may go on. The client closes it beyond, and the server hears nobody from there.
#pragma once

namespace resmng {

constexpr int EARSHOT = 10;  // tiles

}
