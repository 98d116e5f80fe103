// The part of the art that comes while one plays. Settings.h knows how far it is.
#pragma once

namespace resmng {

void sendDownloadRequest();  // start, or go on
void sendStopDownloadRequest();
void setErrorHandle(int mode);  // 1: the player is asked about each error, as in the download window

// Reminds the player, a while after the game has appeared, that a part is still missing.
void wifiDownloadTip();

}  // namespace resmng
