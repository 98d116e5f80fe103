// What a thing is worth to who owns it, and the question before it goes for good. Every window in which one parts with
// things asks here, so that one careless tap costs no more than plain loot:
//
//     partWith(*this, data::Parting::Destruction, pieces, [](const ItemRef &piece) { ... });
#pragma once

#include <functional>
#include <span>
#include <string>

#include "app/game/data/Parting.h"
#include "app/game/model/ItemRef.h"

namespace engine {
class Node;
}

struct Worth {
    explicit Worth(const NetItem &item);

    int quality;                // 1 to 6, or a colour
    bool rare;                  // by its quality
    bool strengthened, raised;  // the second by prayers, blessings or stars
    bool better;                // than what is worn
    bool isOutstanding() const { return strengthened || raised || better; }  // among others of its type
};

int64_t merchantsPriceOf(const NetItem &item);  // for the whole stack

// What its owner should think of first: "是稀有装备". "" for plain loot, which goes at one tap.
std::string reasonToKeep(data::Parting way, const NetItem &item);

// Sends what is plain, asks about the rest piece by piece, and says by a toast what can't go. What is gone or changed
// when the answer comes is left alone.
using Send = std::function<void(const ItemRef &piece)>;
void partWith(engine::Node &owner, data::Parting way, std::span<const ItemRef> pieces, const Send &send);
