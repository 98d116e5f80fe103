/*
 * Finds the bag pieces worth offering by passing the bag through isWanted(), and keeps the answers
 * that narrow this filter. A refusal belongs to one piece; a request or a choice belongs to a
 * place on the body. The latter two store what is worn there and hold only while the present state
 * matches, so they lapse by comparison and are never erased, just overwritten.
 */
#include "app/game/panel/items/BetterEquipment.h"

#include <algorithm>
#include <array>
#include <utility>

#include "app/game/data/Wearing.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/ItemRef.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/OwnedItems.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int64_t PATIENCE = 5000;  // ms

using Slots = std::array<ItemRef, 2>;
using Piece = std::pair<int, int>;  // its type, and the second in which it was made

struct Answers {
    struct Request {
        Slots worn;  // before
        int64_t until;
    };
    struct Choice {
        Slots worn;     // since
        int64_t power;  // of what has made room
    };
    std::map<Piece, int64_t> refused;  // with what it would have brought
    std::map<int, Request> requests;   // by the first position of the place
    std::map<int, Choice> choices;
};

Piece pieceOf(const NetItem &item) {
    return {item.mTypeID, item.mCreateTime};
}

int64_t now() {
    return engine::Engine::get().clock().monotonicMs();
}

// A place with a single position gets an empty reference as its second, so that both kinds can be
// compared as a whole.
Slots wornInPlaceOf(int typeId) {
    const WornPositions slots = slotsOf(typeId);
    return {ItemRef::at(slots.first), slots.second ? ItemRef::at(slots.second) : ItemRef()};
}

bool canWear(const NetItem &item) {
    const data::Wearer wearer{role().mLevel, role().mZSLevel, info().shen_li_level, info().yuan_shen_level};
    return data::whyNotWorn(item.mTypeID, wearer).empty();
}

bool isRefused(const NetItem &item) {
    const auto &refused = stateOf<Answers>().refused;
    const auto answer = refused.find(pieceOf(item));
    // Refused at a gain of 120, a piece stays hidden at 120 or less and returns at 121.
    return answer != refused.end() && gainByWearing(item) <= answer->second;
}

bool isAwaited(int typeId) {
    const auto &requests = stateOf<Answers>().requests;
    // Both positions of a pair share the entry under the first, so a request for one ring holds
    // back offers for either.
    const auto request = requests.find(slotsOf(typeId).first);
    return request != requests.end() && now() < request->second.until && wornInPlaceOf(typeId) == request->second.worn;
}

// While he wears what he has chosen, only what is better than his earlier piece could change his mind.
bool isBelowChoice(const NetItem &item) {
    const auto &choices = stateOf<Answers>().choices;
    const auto choice = choices.find(slotsOf(item.mTypeID).first);
    // After a piece of power 500 was taken off, those up to 500 are held back and 501 is offered.
    return choice != choices.end() && powerOf(item) <= choice->second.power &&
           wornInPlaceOf(item.mTypeID) == choice->second.worn;
}

// Stores the place as it will look once the server has carried out the change. The worn piece must
// still be in its slot when this runs, or there is nothing to replace.
void choose(const NetItem &worn, const ItemRef &instead) {
    Slots slots = wornInPlaceOf(worn.mTypeID);
    std::ranges::replace(slots, ItemRef(worn), instead);
    stateOf<Answers>().choices[slotsOf(worn.mTypeID).first] = {slots, powerOf(worn)};
}

bool isWanted(const NetItem &item) {
    return isUpgrade(item) && canWear(item) && !isRefused(item) && !isAwaited(item.mTypeID) && !isBelowChoice(item);
}

}  // namespace

std::map<int, int> BetterEquipment::inBag() {
    std::map<int, int> pieces;
    for (const auto &item : ItemQuery::bag().where(isWanted).items()) pieces[item->mPosition] = item->mTypeID;
    return pieces;
}

int BetterEquipment::bestOf(const std::map<int, int> &pieces) {
    const auto gain = [](const auto &piece) { return gainByWearing(*role().getNetItem(piece.first)); };
    // The map must not be empty and its positions must still hold items, as both are dereferenced
    // unchecked. Of equal gains the lowest position wins.
    return std::ranges::max_element(pieces, {}, gain)->first;
}

void BetterEquipment::refuse(const NetItem &piece) {
    stateOf<Answers>().refused[pieceOf(piece)] = gainByWearing(piece);
}

void BetterEquipment::takeOff(const NetItem &worn) {
    choose(worn, {});
    NetSend::offEquip(worn.mPosition);
}

void BetterEquipment::putOn(int position, int typeId) {
    const std::shared_ptr<NetItem> piece = role().getNetItem(position);
    // Only a strictly weaker piece counts as a choice. An empty position records none, yet the
    // request is still sent.
    if (const auto worn = piece ? role().getNetItem(slotFor(*piece)) : nullptr;
        worn && powerOf(*worn) > powerOf(*piece)) {
        ItemRef instead(*piece);
        // The piece will lie in the worn slot, not in the bag, when isBelowChoice() compares it.
        instead.position = worn->mPosition;
        choose(*worn, instead);
    }
    NetSend::useItem(position, typeId);
    awaitChange(typeId);
}

void BetterEquipment::awaitChange(int typeId) {
    // Ends after five seconds, or sooner once the worn pieces differ from this snapshot.
    stateOf<Answers>().requests[slotsOf(typeId).first] = {wornInPlaceOf(typeId), now() + PATIENCE};
}
