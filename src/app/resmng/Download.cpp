/*
 * Sends the player's choices about the additional art through a single bridge function, and
 * reminds the player in a fading message and in the chat that art is still missing.
 */
#include "app/resmng/Download.h"

#include "app/BuildConfig.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/Popups.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"
#include "native/bridge/Bridges.h"

namespace resmng {

namespace {

// Without a bridge function the request is dropped, so callers need no check of their own.
void command(DownloadCommand command) {
    if (bridges().c_download_file) bridges().c_download_file(command);
}

}  // namespace

void sendDownloadRequest() {
    command(DOWNLOAD_START);
}
void sendStopDownloadRequest() {
    command(DOWNLOAD_STOP);
}
void setErrorHandle(int mode) {
    // Any mode other than 1 hides the errors.
    command(mode == 1 ? DOWNLOAD_REPORT_ERRORS : DOWNLOAD_HIDE_ERRORS);
}

void wifiDownloadTip() {
    bool wanted = IS_DOWNLOAD && BuildConfig::get().edition.downloads;
    // The refusal is stored as the text "true"; any other text lets the reminder through.
    bool refused = localStorage().text("DownLoadNotice") == "true";
    if (!wanted || refused || getDownloadStatus() || getDownloadRewardStatus()) return;
    const std::string reminder = "还有未下载完的美术资源,下载完成后会可享受高清效果";
    FadeMsgPanel::show_common_msg(reminder);
    addToChat(cChatSystem, reminder);
}

}  // namespace resmng
