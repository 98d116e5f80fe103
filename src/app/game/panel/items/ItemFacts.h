// What can be said of an item, before it is put into words: the rules that both tip builders share.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"

struct InlayRecord;

// Everything that a tip depends on beside the item.
struct TipContext {
    int level = 0, rebirths = 0, gender = 0;  // of the main character
    int attack = 0, magic = 0, spirit = 0;    // its upper ends
    int maxMagicAnti = 0;                     // so much magic dodge is 100 percent
    int64_t now = 0;                          // seconds
    bool isOwn = false;                       // the item is one of the main character's
    const InlayRecord *inlay = nullptr;       // what its gems give

    // `owner` is the id of who wears the item; 0 for the main character.
    static TipContext of(const NetItem &item, unsigned owner = 0);
};

class ItemFacts {
public:
    // `type` gives the base values; bonuses always come from the item's own definition.
    ItemFacts(const NetItem &item, const NetItemDef &type, const TipContext &context)
        : item_(item), type_(type), context_(context) {}

    // --- base attributes
    struct Range {
        const char *label;
        int low, high;
        int prayer, gain;  // what this piece adds to the upper end
        double bonus;
    };
    struct Single {
        std::string label;
        const char *unit;
        double value, bonus;
        int prayer = 0;
    };
    std::vector<Range> ranges() const;    // all five
    std::vector<Single> singles() const;  // all, luck or curse first
    bool absorbs() const { return type_.mXiShouProb > 0 && type_.mXiShouPres > 0; }

    // --- bonuses that open under a condition
    enum Need { STRENGTHENED = 200, IDENTIFIED = 201, PRAYED = 202, LEVEL = 203 };
    enum class PrayerNeed : uint8_t { Stars, Sum };  // of each attribute; of the five ranges
    struct BonusValue {
        std::string label, value;
        bool isRange;
    };
    void setPrayerNeed(PrayerNeed need) { prayerNeed_ = need; }
    std::vector<const NetItemPlusDef *> bonuses() const;
    bool is_equip_plus_attr_open(const NetItemPlusDef &bonus) const;
    double get_equip_plus_attr(int NetItemPlusDef::*field) const;  // the sum over those that are open
    std::string conditionOf(const NetItemPlusDef &bonus) const;    // "" for an unknown need
    std::vector<BonusValue> valuesOf(const NetItemPlusDef &bonus) const;

    // --- what this piece has gained; only what is above 0
    struct Gain {
        const char *label;
        int value;
        int prayerKind = 0;  // 0: it has no stars
    };
    std::vector<Gain> prayers() const;
    static bool isPrayed(const NetItem &item);
    std::vector<Gain> strengthening() const;

    // --- consumables
    enum Use { POTION = 7, SUN_WATER, BUNDLE, ATONEMENT, RECOVERY, GRADED, CHARM, STORE = 20, HORN = 30 };
    struct Effect {
        std::string label, value = {}, unit = {};
        bool isTitle = false;
    };
    std::vector<Effect> effects() const;  // none for GRADED, which grade() tells
    std::string grade() const;

    // --- the rest
    bool isForMen() const { return type_.mResourceID < FIRST_WOMENS_LOOK; }  // of clothes
    bool fitsGender() const;
    std::string sellPrice() const;  // with its currency
    std::string bindingWords() const;
    std::string remainingTime() const;  // "" for what lasts for ever

    static std::string durabilityOf(const NetItem &item);  // "6/8"
    static std::string stars(int count);
    static std::string TimeConversion(int64_t seconds);

    static constexpr const char *LUCK = "幸运", *ACCURACY = "准确";

private:
    static constexpr int FIRST_WOMENS_LOOK = 1000;

    std::vector<Effect> usesLeft(bool isTitle) const;
    bool hasPrayerStars(int stars) const;

    const NetItem &item_;
    const NetItemDef &type_;
    const TipContext &context_;
    PrayerNeed prayerNeed_ = PrayerNeed::Stars;
};

// Gives the item its definition if it has none yet. Null when nobody knows its type.
const NetItemDef *definitionOf(NetItem &item);
