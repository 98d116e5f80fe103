// Weapons and armour that are bought for artifact points and raised along fixed chains. There are two families, whose
// command words are alike and whose items are not: the artifacts of the artifact window, and the older point gear,
// which a townsman works on.
#pragma once

#include "app/game/data/DataTable.h"
#include "app/game/data/References.h"

namespace data {

constexpr int NUWA_STONE = 10113;  // an upgrade uses it up
constexpr int CONCH = 10140;       // stands for so many points:
constexpr int POINTS_A_CONCH = 100;

// --- artifacts

constexpr int STONES_AN_UPGRADE = 5;

struct ArtifactTier {
    ItemName name;
    int points = 0;
    std::string word;  // buys the first tier; raises the tier below to any other
    DATA_FIELDS(name, points, word)

    int typeId() const;
    int price(bool discount) const { return discount ? points * 8 / 10 : points; }
};

struct ArtifactChain {
    int job = 0;
    int gender = 0;  // of armour; 0: weapons
    std::array<ArtifactTier, 4> tiers;
    DATA_FIELDS(job, gender, tiers)

    bool isWeapon() const { return gender == 0; }
    bool suits(int ofJob, int ofGender) const { return job == ofJob && (isWeapon() || gender == ofGender); }
};
inline const DataTable<ArtifactChain> artifactChains{"artifactChains"};

// Where an item stands among the artifacts.
struct ArtifactPlace {
    const ArtifactChain *chain = nullptr;  // null: it is none
    size_t tier = 0;                       // from 0

    const ArtifactTier &row() const { return chain->tiers[tier]; }
    const ArtifactTier &below() const { return chain->tiers[tier - 1]; }
    bool isFirst() const { return tier == 0; }
    bool isTop() const { return tier + 1 == chain->tiers.size(); }
};
ArtifactPlace artifactOfType(int typeId);
ArtifactPlace artifactOfWord(std::string_view word);

// --- point gear

struct PointGear {
    ItemName id, target;
    int points = 0;
    std::string word;    // raises it to the target
    int rate = 0;        // of success, percent
    std::string prayer;  // what the words of its prayers begin with
    int prayerLimit = 0;
    DATA_FIELDS(id, target, points, word, rate, prayer, prayerLimit)
};
inline const DataTable<PointGear> pointGear{"pointGear"};

const PointGear *pointGearOfType(int typeId);  // null: it can't be raised

}  // namespace data
