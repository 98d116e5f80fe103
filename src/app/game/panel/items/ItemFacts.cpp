/*
 * Works out the values and short phrases of a tip from an item, its base definition and a
 * TipContext. Tables of member pointers tie each label to its fields, and the methods walk these
 * tables, so a new row reaches each method that loops over that table. Whether a conditional bonus
 * counts is decided in is_equip_plus_attr_open(), on which the bonus sums rely. TipContext::of()
 * gathers the live state beforehand; the facts themselves hold only references and compute afresh
 * on each call, so their arguments must outlive them.
 */
#include "app/game/panel/items/ItemFacts.h"

#include <algorithm>

#include "app/game/data/Prayer.h"
#include "app/game/model/GameParam.h"
#include "app/game/model/InlayState.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/NumberText.h"
#include "engine/core/Clock.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

using namespace resmng;

namespace {

using Def = NetItemDef;
using Plus = NetItemPlusDef;

constexpr int MOST_STARS = 20;
constexpr int DURABILITY_UNIT = 1000;
constexpr int TIME_MARGIN = 50;  // seconds: a new item shows its whole time

// Ties together what one attribute has in three places: base values in the definition, bonus
// values, and what this piece gained by prayer and strengthening. gainLabel names the gain alone,
// which raises only the upper end.
struct RangeKind {
    const char *label, *gainLabel;
    int Def::*low, Def::*high;
    int Plus::*bonusLow, Plus::*bonusHigh;
    int NetItem::*prayer, NetItem::*gain;
};
// The order here is the order of the lines in a tip. The prayer fields of these rows are also what
// a PRAYED bonus adds up in Sum mode.
constexpr RangeKind RANGES[]{
    {"物理防御", "最大物理防御", &Def::mAC, &Def::mACMax, &Plus::mAC, &Plus::mACMax, &NetItem::mAddAC,
     &NetItem::mUpdAC},
    {"魔法防御", "最大魔法防御", &Def::mMAC, &Def::mMACMax, &Plus::mMAC, &Plus::mMACMax, &NetItem::mAddMAC,
     &NetItem::mUpdMAC},
    {"物理攻击", "最大物理攻击", &Def::mDC, &Def::mDCMax, &Plus::mDC, &Plus::mDCMax, &NetItem::mAddDC,
     &NetItem::mUpdDC},
    {"魔法攻击", "最大魔法攻击", &Def::mMC, &Def::mMCMax, &Plus::mMC, &Plus::mMCMax, &NetItem::mAddMC,
     &NetItem::mUpdMC},
    {"道术攻击", "最大道术攻击", &Def::mSC, &Def::mSCMax, &Plus::mSC, &Plus::mSCMax, &NetItem::mAddSC,
     &NetItem::mUpdSC},
};

// How a stored number becomes the shown one: Plain as it is, Percent only with a sign, Tenths
// times ten (3 shows as 30%), MagicDodge as a share of the context's maximum.
enum class Scale : uint8_t { Plain, Percent, Tenths, MagicDodge };

// `prayer` stays null for attributes that prayer does not raise; singles() tests it before use.
struct SingleKind {
    const char *label;
    Scale scale;
    int Def::*value;
    int Plus::*bonus;
    int NetItem::*prayer = nullptr;
};
// Luck and curse stand outside SINGLES because singles() nets them into one entry, while
// valuesOf() lists them separately.
constexpr SingleKind LUCKY{ItemFacts::LUCK, Scale::Plain, &Def::mLuck, &Plus::mLuck};
constexpr SingleKind CURSED{"诅咒", Scale::Plain, &Def::mCurse, &Plus::mCurse};
// 生命上限 and 魔法上限 appear twice, as an amount and as a percentage; the unit tells them apart.
constexpr SingleKind SINGLES[]{
    {"闪避", Scale::Plain, &Def::mDodge, &Plus::Dodge},
    {ItemFacts::ACCURACY, Scale::Plain, &Def::mAccuracy, &Plus::Accuracy},
    {"魔法闪避", Scale::MagicDodge, &Def::mAntiMagic, &Plus::AntiMagic},
    {"中毒闪避", Scale::Tenths, &Def::mAntiPoison, &Plus::AntiPosion},
    {"生命恢复", Scale::Tenths, &Def::mHpRecover, &Plus::HpRecover},
    {"魔法恢复", Scale::Tenths, &Def::mMpRecover, &Plus::MpRecover},
    {"中毒恢复", Scale::Tenths, &Def::mPoisonRecover, &Plus::PosionRecover},
    {"生命上限", Scale::Plain, &Def::mMaxHp, &Plus::MaxHP, &NetItem::mAddHp},
    {"魔法上限", Scale::Plain, &Def::mMaxMp, &Plus::MaxMP, &NetItem::mAddMp},
    {"生命上限", Scale::Percent, &Def::mMaxHpPres, &Plus::MaxHPPres},
    {"魔法上限", Scale::Percent, &Def::mMaxMpPres, &Plus::MaxMPPres},
};

// A kind of 0 marks an attribute that has no stars; such a row is listed but left out of star
// conditions.
struct PrayerRow {
    const char *label;
    int NetItem::*value;
    int kind;
};
constexpr PrayerRow PRAYERS[]{
    {"最大物理防御", &NetItem::mAddAC, data::WUFANG},
    {"最大魔法防御", &NetItem::mAddMAC, data::MOFANG},
    {"最大物理攻击", &NetItem::mAddDC, data::WUGONG},
    {"最大魔法攻击", &NetItem::mAddMC, data::MOGONG},
    {"最大道术攻击", &NetItem::mAddSC, data::DAOGONG},
    {"最大生命值", &NetItem::mAddHp, data::SHENGMING},
    {"最大魔法值", &NetItem::mAddMp, 0},
    {"准确", &NetItem::mZhunque, data::ZHUNQUE},
    {"暴击", &NetItem::mBaoji, data::BAOJI},
    {"闪避", &NetItem::mShanbi, 0},
    {"暴伤加成", &NetItem::mBaoshang, data::BAOSHANG},
    {"暴伤减免", &NetItem::mBaoshangjm, data::BAOSHANGJM},
};

const char *unitOf(const SingleKind &kind) {
    return kind.scale == Scale::Plain ? "" : "%";
}

// With a maximum of 10, a magic dodge of 3 shows as 30. A maximum of 0 or less gives 0 and avoids
// the division.
double shown(const SingleKind &kind, double value, const TipContext &context) {
    if (kind.scale == Scale::MagicDodge) return context.maxMagicAnti > 0 ? 100 * value / context.maxMagicAnti : 0;
    return kind.scale == Scale::Tenths ? value * 10 : value;
}

// Ids of 0 or less are never looked up and count as unknown.
std::shared_ptr<NetItemDef> knownType(int typeId) {
    return typeId > 0 ? makeItemDefByID(typeId) : nullptr;
}

}  // namespace

// Takes a snapshot of the main character and the clock, so that the text built from it depends on
// no live state. The inlay record is borrowed, not owned.
TipContext TipContext::of(const NetItem &item, unsigned owner) {
    const GameRole &me = role();
    // isOwn compares addresses: a copy of an own item, even with the same position, does not
    // count. Gems are looked up only for negative positions, and owner 0 stands for the main
    // character's id.
    return {.level = me.mLevel,
            .rebirths = me.mZSLevel,
            .gender = me.mGender,
            .attack = me.mMaxDC,
            .magic = me.mMaxMC,
            .spirit = me.mMaxSC,
            .maxMagicAnti = gameParam(MaxMagicAnti),
            .now = GameData::clock().epochSeconds(),
            .isOwn = me.getNetItem(item.mPosition).get() == &item,
            .inlay = item.mPosition < 0 ? stateOf<InlayState>().find(owner ? owner : me.mID, item.mPosition) : nullptr};
}

// The result is kept in the item, so later calls find it at once. An unknown type stays null and
// is looked up again next time.
const NetItemDef *definitionOf(NetItem &item) {
    if (!item.m_pBaseInfo) item.m_pBaseInfo = knownType(item.mTypeID);
    return item.m_pBaseInfo.get();
}

// --- base attributes

std::vector<ItemFacts::Range> ItemFacts::ranges() const {
    std::vector<Range> ranges;
    for (const RangeKind &kind : RANGES) {
        // Only the bonus to the upper end is summed. Ranges of 0 are included; leaving them out is
        // up to the caller.
        ranges.push_back({kind.label, type_.*kind.low, type_.*kind.high, item_.*kind.prayer, item_.*kind.gain,
                          get_equip_plus_attr(kind.bonusHigh)});
    }
    return ranges;
}

std::vector<ItemFacts::Single> ItemFacts::singles() const {
    // Luck of the type and of this piece minus the curse: 2 + 1 - 5 gives -2, listed as a curse of
    // 2. A net of 0 is listed as luck 0.
    const double luck = double(type_.mLuck) + item_.mLuck - type_.mCurse;
    std::vector<Single> singles{
        {luck < 0 ? CURSED.label : LUCKY.label, "", std::abs(luck), get_equip_plus_attr(&Plus::mLuck)}};
    for (const SingleKind &kind : SINGLES) {
        // Value and bonus pass through the same scale, so both can carry the same unit.
        singles.push_back({kind.label, unitOf(kind), shown(kind, type_.*kind.value, context_),
                           shown(kind, get_equip_plus_attr(kind.bonus), context_),
                           kind.prayer ? item_.*kind.prayer : 0});
    }
    return singles;
}

// --- bonuses

std::vector<const NetItemPlusDef *> ItemFacts::bonuses() const {
    // The pointers belong to the item's definition and are good only as long as it lives. Without
    // a definition the list is empty.
    std::vector<const Plus *> bonuses;
    if (!item_.m_pBaseInfo) return bonuses;
    for (const auto &[id, bonus] : item_.m_pBaseInfo->getPlusAList()) bonuses.push_back(bonus.get());
    return bonuses;
}

// Each prayed attribute that has stars must reach the number; one below it fails the whole. An
// item with no such attribute fails too, even for a need of 0.
bool ItemFacts::hasPrayerStars(int stars) const {
    bool prayed = false;
    for (const Gain &prayer : prayers()) {
        if (!prayer.prayerKind) continue;
        if (data::getPropStar(prayer.prayerKind, prayer.value, item_.mTypeID) < stars) return false;
        prayed = true;
    }
    return prayed;
}

bool ItemFacts::is_equip_plus_attr_open(const NetItemPlusDef &bonus) const {
    switch (bonus.mNeedType) {
        case STRENGTHENED:
            return item_.mLevel >= bonus.mNeedParam1;
        case IDENTIFIED:
            return item_.mItemFlags & ITEM_FLAG_IDENTIFIED;
        case PRAYED: {
            // Stars mode asks for a level in each prayed attribute, Sum mode for a total over the
            // five ranges. Health, accuracy and the other prayers do not enter that total.
            if (prayerNeed_ == PrayerNeed::Stars) return hasPrayerStars(bonus.mNeedParam1);
            int64_t sum = 0;
            for (const RangeKind &kind : RANGES) sum += item_.*kind.prayer;
            return sum >= bonus.mNeedParam1;
        }
        case LEVEL:
            return context_.level >= bonus.mNeedParam1;
        // A need of an unknown type never opens, so its bonus adds nothing to the sums.
        default:
            return false;
    }
}

// The caller names the field by member pointer, so one loop serves all attributes. Closed bonuses
// are skipped.
double ItemFacts::get_equip_plus_attr(int NetItemPlusDef::*field) const {
    double sum = 0;
    for (const Plus *bonus : bonuses())
        if (is_equip_plus_attr_open(*bonus)) sum += bonus->*field;
    return sum;
}

std::string ItemFacts::conditionOf(const NetItemPlusDef &bonus) const {
    const std::string need = std::to_string(bonus.mNeedParam1);
    switch (bonus.mNeedType) {
        case STRENGTHENED:
            return "(强化+" + need + (bonus.mNeedParam1 < 10 ? ")  " : ") ");  // so that the lines stand flush
        case IDENTIFIED:
            return is_equip_plus_attr_open(bonus) ? "(鉴定) " : "(未鉴定) ";
        case PRAYED:
            // The wording follows the same mode that decides whether the bonus is open, so
            // setPrayerNeed() changes both together.
            return prayerNeed_ == PrayerNeed::Stars ? "(祈灵全" + need + "星)" : "(极品+" + need + ")";
        case LEVEL:
            return "(等级" + need + ") ";
        default:
            return "";
    }
}

std::vector<ItemFacts::BonusValue> ItemFacts::valuesOf(const NetItemPlusDef &bonus) const {
    std::vector<BonusValue> values;
    for (const RangeKind &kind : RANGES) {
        const int low = bonus.*kind.bonusLow, high = bonus.*kind.bonusHigh;
        // One positive end is enough, so a bonus to the upper end alone is listed as well.
        if (low > 0 || high > 0) values.push_back({kind.label, rangeText(low, high), true});
    }
    auto addSingle = [&](const SingleKind &kind) {
        // The scaled value is tested, so magic dodge disappears when the context has no maximum
        // for it.
        const double value = shown(kind, bonus.*kind.bonus, context_);
        if (value > 0) values.push_back({kind.label, numberText(value) + unitOf(kind), false});
    };
    addSingle(LUCKY);
    addSingle(CURSED);
    for (const SingleKind &kind : SINGLES) addSingle(kind);
    return values;
}

// --- gains

std::vector<ItemFacts::Gain> ItemFacts::prayers() const {
    std::vector<Gain> gains;
    for (const PrayerRow &row : PRAYERS)
        if (item_.*row.value > 0) gains.push_back({row.label, item_.*row.value, row.kind});
    return gains;
}

// Any row counts, also those without stars; an item can therefore be prayed and still fail
// hasPrayerStars().
bool ItemFacts::isPrayed(const NetItem &item) {
    return std::ranges::any_of(PRAYERS, [&item](const PrayerRow &row) { return item.*row.value > 0; });
}

std::vector<ItemFacts::Gain> ItemFacts::strengthening() const {
    std::vector<Gain> gains;
    for (const RangeKind &kind : RANGES)
        if (item_.*kind.gain > 0) gains.push_back({kind.gainLabel, item_.*kind.gain});
    return gains;
}

// --- consumables

std::vector<ItemFacts::Effect> ItemFacts::usesLeft(bool isTitle) const {
    // One remaining use is not worth a line. At 0 or less the type's total is shown instead, again
    // only if it is above 1.
    if (item_.mDuration > 1) return {{"还可以使用: ", numberText(item_.mDuration), " 次", isTitle}};
    if (item_.mDuration <= 0 && type_.mDurationMax > 1)
        return {{"共可以使用: ", numberText(type_.mDurationMax), " 次", isTitle}};
    return {};
}

// The sub type decides how the definition's fields are read, since several kinds use the same
// fields for different things. Kinds not listed give no effects.
std::vector<ItemFacts::Effect> ItemFacts::effects() const {
    switch (type_.SubType) {
        case POTION:
        case SUN_WATER: {
            std::vector<Effect> effects;
            if (type_.HPChange > 0) effects.push_back({"恢复生命值: ", numberText(type_.HPChange)});
            if (type_.MPChange > 0) effects.push_back({"恢复魔法值: ", numberText(type_.MPChange)});
            for (const Effect &uses : usesLeft(false)) effects.push_back(uses);
            return effects;
        }
        case HORN:
            return usesLeft(true);
        case STORE:
            return {{"还可以获得: ", numberText(item_.mDuration)}};
        case BUNDLE: {
            // The packed item's definition is needed for its name; if its type is unknown, neither
            // name nor count is shown.
            const std::shared_ptr<NetItemDef> packed = knownType(type_.ZipType);
            if (!packed) return {};
            return {{"包裹: ", packed->mName}, {"数量: ", numberText(type_.ZipNumber)}};
        }
        case ATONEMENT:
            return {{"降低PK值: ", numberText(type_.HPChange)}};
        // Here mDC and mMC hold the recovery per second and mAC the duration in seconds: 90
        // becomes 1.5 minutes, which is why the divisor is a double.
        case RECOVERY:
            return {{.label = "持续恢复:", .isTitle = true},
                    {"每秒恢复HP: ", numberText(type_.mDC), " 点"},
                    {"每秒恢复MP: ", numberText(type_.mMC), " 点"},
                    {"持续时间: ", numberText(type_.mAC / 60.0), " 分"}};
        case CHARM:
            return {{.label = "提升强化成功率: ", .value = numberText(type_.mAC) + "%", .isTitle = true}};
        default:
            return {};
    }
}

// The number is shown in full, while the stars stop at MOST_STARS.
std::string ItemFacts::grade() const {
    return "品级: " + numberText(item_.mDuraMax) + " " + stars(item_.mDuraMax);
}

// --- the rest

bool ItemFacts::fitsGender() const {
    // Means something only for clothes, as isForMen() does.
    return context_.gender == (isForMen() ? SEX_MALE : SEX_FEMALE);
}

std::string ItemFacts::sellPrice() const {
    const bool wearsOut = isEquipMent(item_.mTypeID) && item_.mDuraMax > 0;
    // A third of the price, scaled by the durability left: a price of 900 at 5000 of 10000 gives
    // 150. Multiplying before dividing keeps the precision, and int64_t keeps the product from
    // overflowing. wearsOut also guards against a maximum of 0.
    const int64_t price =
        wearsOut ? int64_t(type_.mPrice) * item_.mDuration / (int64_t(3) * item_.mDuraMax) : type_.mPrice / 3;
    // Cheap or worn-out items still bring 1. The bind flag picks the currency text.
    return std::to_string(std::max<int64_t>(price, 1)) +
           (item_.mItemFlags & ITEM_FLAG_BIND ? cItemTipBindGM : cItemTipGM);
}

std::string ItemFacts::bindingWords() const {
    // Being bound comes before the promise to bind when worn, which is not mentioned for
    // consumables.
    if (item_.mItemFlags & ITEM_FLAG_BIND) return "已绑定";
    return (item_.mItemFlags & ITEM_FLAG_BIND_WORN) && !IsDissipative(item_.mTypeID) ? "装备后绑定" : "";
}

std::string ItemFacts::remainingTime() const {
    if (type_.mLastTime <= 0 || item_.mCreateTime <= 0) return "";
    // With a life of 3600, created at 1000 and seen at 1010, 3590 seconds remain; the margin makes
    // it 3640, so a full hour is shown and not 59 minutes.
    return TimeConversion(int64_t(type_.mLastTime) + item_.mCreateTime - context_.now + TIME_MARGIN);
}

// Whole units plus one, for both numbers: 5500 of 7200 reads "6/8", and 0 left still reads 1.
std::string ItemFacts::durabilityOf(const NetItem &item) {
    return numberText(item.mDuration / DURABILITY_UNIT + 1) + "/" + numberText(item.mDuraMax / DURABILITY_UNIT + 1);
}

// Counts above MOST_STARS are cut off there; 0 or less gives "".
std::string ItemFacts::stars(int count) {
    std::string stars;
    for (int i = 0; i < std::min(count, MOST_STARS); ++i) stars += "★";
    return stars;
}

// Time that has run out counts as 0, and odd seconds are dropped: 90061 seconds are 1501 minutes,
// shown as "1天1时1分".
std::string ItemFacts::TimeConversion(int64_t seconds) {
    const int64_t minutes = std::max<int64_t>(seconds, 0) / 60, hours = minutes / 60;
    return std::to_string(hours / 24) + "天" + std::to_string(hours % 24) + "时" + std::to_string(minutes % 60) + "分";
}
