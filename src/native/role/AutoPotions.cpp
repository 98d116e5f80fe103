/*
 * Weighs health and mana against percentages from the options and uses up bag items through
 * UserData when one is low. look() drinks first and then, if health is low, also considers
 * fleeing, while the public drink() stops at the potions. Each kind of use has a Gap of its own,
 * so frequent calls cause no second use before the interval is over.
 */
#include "native/role/AutoPotions.h"

#include "native/items/NetItemDef.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/role/OptionGroups.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

namespace {

constexpr int RANDOM_TELEPORT_STONE = 10001;

// Strictly below, and false when the maximum is 0. At 30 percent, 299 of 1000 is below (29900 <
// 30000), 300 is not.
bool below(int64_t value, int64_t most, int percent) {
    return most > 0 && value * 100 < most * percent;
}

}  // namespace

void AutoPotions::look(int64_t now) {
    auto user = GameData::userData();
    if (!user || !role_.alive() || role_.mHp <= 0) return;
    drink(now);
    if (below(role_.mHp, role_.mMaxHp, user->gettGroup(HP_THRESHOLD))) flee(*user, now);
}

void AutoPotions::drink(int64_t now) {
    auto user = GameData::userData();
    if (!user || !role_.alive() || role_.mHp <= 0) return;
    if (below(role_.mMp, role_.mMaxMp, user->gettGroup(MP_THRESHOLD)) && user->getfGroup(DRINK_MP))
        drink(*user, false, mpPotion_, now);
    if (below(role_.mHp, role_.mMaxHp, user->gettGroup(HP_THRESHOLD)) && user->getfGroup(DRINK_HP))
        drink(*user, true, hpPotion_, now);
}

// An item that restores both answers for either kind.
std::shared_ptr<NetItem> AutoPotions::potion(UserData &user, bool health) const {
    return role_.items().findInBag([&](const NetItem &item) {
        auto def = user.findOrMakeItemDef(item.mTypeID);
        return def && (health ? def->HPChange : def->MPChange) > 0;
    });
}

void AutoPotions::drink(UserData &user, bool health, Gap &gap, int64_t now) {
    if (!gap.over(now)) return;
    auto item = potion(user, health);
    if (!item) return;
    // Begins only once a potion was found, so an empty bag costs no waiting time.
    gap.begin(now);
    user.BagUseItem(item->mPosition, item->mTypeID);
}

void AutoPotions::flee(UserData &user, int64_t now) {
    if (user.getfGroup(HOME_TELEPORT) && home_.over(now) && !potion(user, true)) {
        home_.begin(now);
        GameData::raise(EventProtocol::EVENT_GOTO_BORN_POINT);
    }
    // Half the threshold: at 30 percent of 1000, 149 health is weak enough for the stone, 150 is
    // not.
    bool weak = below(int64_t(role_.mHp) * 2, role_.mMaxHp, user.gettGroup(HP_THRESHOLD));
    if (!weak || !user.getfGroup(RANDOM_TELEPORT) || !teleport_.over(now)) return;
    auto stone = role_.items().findInBag(RANDOM_TELEPORT_STONE);
    if (!stone) return;
    teleport_.begin(now);
    user.BagUseItem(stone->mPosition, stone->mTypeID);
}
