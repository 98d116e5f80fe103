#include "native/role/RoleWalk.h"

#include <cmath>

#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

void RoleWalk::goTo(const std::string &mapId, double x, double y) {
    auto user = GameData::userData();
    bool here = mapId.empty() || (user && user->m_pMap && user->m_pMap->mMap_ID == mapId);
    int tileX = int(std::lround(x)), tileY = int(std::lround(y));
    role_.m_bCrossAutoMove = !here;
    role_.m_targetMap = here ? "" : mapId;
    role_.m_nTargetX = here ? tileX : -1, role_.m_nTargetY = here ? tileY : -1;
    role_.m_nTargetMapX = here ? -1 : tileX, role_.m_nTargetMapY = here ? -1 : tileY;
    role_.m_bAutoMove = true;
}

void RoleWalk::stop() {
    role_.m_bAutoMove = role_.m_bCrossAutoMove = false;
    role_.m_targetMap.clear();
    role_.m_nTargetX = role_.m_nTargetY = role_.m_nTargetMapX = role_.m_nTargetMapY = -1;
}
