/*
 * Offers a download and then turns the same node into its progress screen. Off the local wifi, a
 * question about mobile data comes before the start. From then on a repeating action reads the
 * bridge's status five times a second and redraws the bar. Completion runs the callback that the
 * first window's cancel button also runs. An error window suspends this polling until the player
 * retries or skips the file.
 */
#include "app/game/loading/DownLoadNotice.h"

#include <cmath>
#include <cstdio>

#include "app/game/login/LoginController.h"
#include "app/resmng/Download.h"
#include "app/resmng/Settings.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/Question.h"
#include "app/ui/SoftSprite.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Panel.h"
#include "native/bridge/Bridges.h"

using namespace engine;

namespace {

constexpr double POLL_TIME = 0.2;
constexpr int POLLING = 1;
// Codes up to 15 don't interrupt the display. 16 to 19 open the error window with the network
// texts, 20 and above with the storage texts.
constexpr int LAST_HARMLESS = 15, FIRST_OF_STORAGE = 20;  // error codes

// In megabytes, up to the next hundredth, without zeros at the end: "3.5".
std::string megabytes(int64_t bytes) {
    char text[32];
    // 3670016 bytes are exactly "3.5", and one byte more gives "3.51". %g is what drops the zeros
    // at the end.
    std::snprintf(text, sizeof text, "%.10g", std::ceil(100 * double(bytes) / 1048576) / 100);
    return text;
}

}  // namespace

DownLoadNotice::DownLoadNotice(std::function<void()> enter)
    : cb_(std::move(enter)), notice_("interface/UI_Download_Notice") {
    auto *shield = add(std::make_shared<Panel>());
    coverScreen(*shield);
    shield->setFill({0, 0, 0, 130});
    shield->setTouchable(true);
    if (auto root = notice_.take()) centerOnScreen(*add(root));
    // Declining runs the same callback as a finished download, so the player gets on either way.
    notice_.onQuietTap("Button_cancel", cb_);
    notice_.onQuietTap("Button_DownloadNow", [this] { askForNetwork(); });
}

void DownLoadNotice::askForNetwork() {
    if (Engine::get().device().onLocalWifi()) return downFile();
    ui::showPopupIn(*this, ui::questionBox("当前网络为移动网络,继续下载将消耗流量,是否继续？", [this] { downFile(); }));
}

void DownLoadNotice::downFile() {
    if (notice_.root()) notice_.root()->remove();
    centerOnScreen(*add(std::make_shared<ui::SoftSprite>("interface/big_pucture/login_bkg.jpg")));
    progress_ = ui::LayoutView("interface/UI_Loading");
    if (auto root = progress_.take()) {
        root->setAnchor({0.5, 0.5});
        pinToScreen(*add(root), {0.5, 0}, {0, 100});
    }
    progress_.setText("Label_progress", "1 %");
    progress_.setText("Label_tips", "加载中...");
    ui::LayoutView back("interface/UI_Button_Back");
    back.setText("Button_back", "取消下载");
    back.onQuietTap("Button_back", [this] { cancel(); });
    if (auto root = back.take()) add(root)->align({0, 1}, {16, Engine::get().screen().height - 16});

    resmng::setErrorHandle(1);
    resmng::sendDownloadRequest();
    run(every(POLL_TIME, [this] { poll(); }), POLLING);
}

void DownLoadNotice::poll() {
    // While the error window is open nothing is read, or the same error would be handled again at
    // every tick.
    if (error_ || !bridges().c_get_download_status) return;
    DownloadStatus status = bridges().c_get_download_status();
    std::string text = "资源下载中：";
    // Without a total there is nothing to divide by, so the text then stands without numbers and
    // the bar stays as it was.
    if (status.total > 0) {
        int percent = int(std::min<int64_t>(100, 100 * status.done / status.total));
        text += megabytes(status.done) + "MB/" + megabytes(status.total) + "MB (" + std::to_string(percent) + "%) ...";
        progress_.setPercent("Bar_progress", percent, 100);
    }
    progress_.setText("Label_progress", text);
    if (!status.downloading && status.error > LAST_HARMLESS) {
        logWarning("download of %s failed: %d %s", status.file.c_str(), status.error, status.info.c_str());
        return showErrorWindow(status.file, status.error >= FIRST_OF_STORAGE);
    }
    // Completion follows the bridge's own percentage, not the one worked out from bytes above.
    if (status.percent < 100) return;
    // The polling stops before the callback runs, so that a later tick can't call it a second
    // time.
    stopByTag(POLLING);
    resmng::setDownloadStatusToDone();
    cb_();
}

void DownLoadNotice::showErrorWindow(const std::string &file, bool storage) {
    error_.openIn(*this, [&] {
        auto window = std::make_shared<ui::Popup>("interface/UI_Download_Error");
        const ui::LayoutView &view = window->view();
        view.setText("Label_NomalDesc",
                     "目标文件: " + file + "\n\n错误信息: " + (storage ? "存储空间写入错误" : "网络连接超时") +
                         "\n\n操作建议: " + (storage ? "可能存储空间已满.请检查SD卡" : "请检查网络连接是否畅通"));
        // Closing the window first lets poll read the status again.
        view.onQuietTap("Button_DownloadNow", [this] {
            error_.close();
            resmng::sendDownloadRequest();
        });
        view.onQuietTap("Button_cancel", [this] {
            error_.close();
            // Gives up the failed file only: the skip goes out before the download is requested
            // again.
            if (bridges().c_download_file) bridges().c_download_file(DOWNLOAD_SKIP_FILE);
            resmng::sendDownloadRequest();
        });
        return window;
    });
}

// The characters lie beneath, if there are any.
void DownLoadNotice::cancel() {
    resmng::sendStopDownloadRequest();
    // With an empty list there is no selection to return to, so creation is shown instead.
    if (LoginController::getInstance()._role_list.empty()) return LayerManager::getInstance().ShowCreateRoleView();
    LayerManager::getInstance().CleanLayer(resmng::RES_DOWNLOAD_INDEX);
}
