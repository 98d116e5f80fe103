/*
 * Finds the place of an item or command word in the artifact chains, and the upgrade row of a
 * piece of point gear. Both artifact lookups share one linear search and differ only in the test
 * they hand to it.
 */
#include "app/game/data/Artifacts.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"

namespace data {

namespace {

template <class Fits>
ArtifactPlace findArtifact(Fits fits) {
    for (const ArtifactChain &chain : artifactChains) {
        for (size_t tier = 0; tier < chain.tiers.size(); ++tier)
            if (fits(chain.tiers[tier])) return {&chain, tier};
    }
    // The null chain tells callers that nothing fitted; row() and below() must not be called then.
    return {};
}

}  // namespace

int ArtifactTier::typeId() const {
    const resmng::SimpleItem *item = resmng::simpleItem(name);
    return item ? item->type_id : 0;
}

ArtifactPlace artifactOfType(int typeId) {
    return findArtifact([typeId](const ArtifactTier &tier) { return tier.typeId() == typeId; });
}

ArtifactPlace artifactOfWord(std::string_view word) {
    return findArtifact([word](const ArtifactTier &tier) { return tier.word == word; });
}

const PointGear *pointGearOfType(int typeId) {
    // The gear table is keyed by item name, so the type number is turned into a name first.
    const PropItem *item = propItem.find(typeId);
    return item ? pointGear.find(item->name) : nullptr;
}

}  // namespace data
