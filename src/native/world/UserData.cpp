/*
 * Keeps a character's item definitions and passes portals, map marks and item requests on to the
 * actors, the current map and the server. Portals and marks are dropped while their receiver is
 * null.
 */
#include "native/world/UserData.h"

#include "engine/core/Clock.h"
#include "native/items/NetItemDef.h"
#include "native/net/NetClient.h"
#include "native/net/Protocol.h"
#include "native/world/AliveGhost.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"

int64_t UserData::millisecondNow() {
    return GameData::clock().monotonicMs();
}

std::shared_ptr<NetItemDef> UserData::getItemDefByID(int typeId) const {
    auto found = definitions_.find(typeId);
    return found == definitions_.end() ? nullptr : found->second;
}

void UserData::insertNetItemDef(std::shared_ptr<NetItemDef> def) {
    if (!def) return;
    auto &known = definitions_[def->mTypeID];
    // The known object is overwritten rather than replaced, so whoever already holds it sees the
    // new values.
    if (known && known != def) {
        *known = *def;
    } else {
        known = std::move(def);
    }
}

std::shared_ptr<NetItemDef> UserData::findOrMakeItemDef(int typeId) const {
    auto def = getItemDefByID(typeId);
    // The factory is asked only for an unknown id above 0 and only if it is set. Its result is not
    // stored here.
    return def || typeId <= 0 || !GameData::makeItemDefByID ? def : GameData::makeItemDefByID(typeId);
}

void UserData::addMapConnGhost(const NetMapConn &conn) {
    if (!m_pGhostManager) return;

    auto portal = std::make_shared<AliveGhost>();
    // Portals count up from 0xF0000000 through the life of this object, so each gets an id of its
    // own.
    portal->mID = nextPortal_++;
    portal->mType = resmng::GHOST_TYPE_TRANSFROM;
    portal->mDespStr = conn.mDesMapName;
    portal->forceMoveTo(0, conn.mFromX, conn.mFromY);
    m_pGhostManager->addGhost(portal);
}

void UserData::pushMiniMap(NetMapMiniNPC mark) {
    if (m_pMap) m_pMap->pushMMiniNpc(std::move(mark));
}

void UserData::BagUseItem(int position, int typeId) {
    // The tag is raised before it is sent: starting from 0, the first request carries 1.
    c_send_ar(Packet::make(NetProtocol::cReqBagUseItem, position, typeId, ++mUseItemSendTag));
}
