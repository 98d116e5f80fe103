// Events of the resource pack that comes while one plays.
#include "app/game/handler/GameClient.h"
#include "app/resmng/Download.h"
#include "app/resmng/Settings.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

const EventHandlers rows{
    {EventProtocol::EVENT_DOWNLOAD_DONE, [](int) { resmng::setDownloadStatusToDone(); }},
    {EventProtocol::EVENT_DOWNLOAD_RESTART, [](int) { resmng::sendDownloadRequest(); }},
    {EventProtocol::EVENT_CANGET_REWARD, [](int) { resmng::setRewardStatusToDone(); }},
};

}  // namespace

}  // namespace GameClient
