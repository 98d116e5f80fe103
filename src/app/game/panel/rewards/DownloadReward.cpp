/*
 * Drives the reward for downloading the game's remaining data as a small state machine. The
 * constructor picks the first state, press() acts on the current one, and changes of state go
 * through enter(), which sets up polling and redraws. While polling, the progress text is read
 * anew five times a second and handed to the draw function. The owner supplies that function and
 * gets this object to read from.
 */
#include "app/game/panel/rewards/DownloadReward.h"

#include "app/game/protocol/NetSend.h"
#include "app/resmng/Download.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/Settings.h"
#include "app/resmng/Texts.h"
#include "app/ui/Question.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "native/bridge/Bridges.h"

namespace {

constexpr double POLL_TIME = 0.2, MEGABYTE = 1048576;
constexpr int POLLING = 1;

DownloadStatus downloadStatus() {
    // Where the platform sets no such function, an empty status stands in.
    return bridges().c_get_download_status ? bridges().c_get_download_status() : DownloadStatus{};
}

std::string withTwoDecimals(double value) {
    return resmng::numberText(resmng::numberRound(value, 2));
}

}  // namespace

DownloadReward::DownloadReward(Ripens ripens, std::function<void(const DownloadReward &)> draw)
    : ripens_(ripens), draw_(std::move(draw)) {
    const DownloadStatus status = downloadStatus();
    read(status);
    // The order matters: a reward that is ready comes before any network state, and on local wifi
    // the status isn't asked whether a download runs.
    if (resmng::getDownloadRewardStatus()) {
        enter(State::Claimable);
    } else if (engine::Engine::get().device().onLocalWifi()) {
        enter(State::OnWifi);
    } else {
        enter(status.downloading ? State::Downloading : State::Stopped);
    }
}

const char *DownloadReward::caption() const {
    if (state_ == State::Claimable) return "领取";
    // OnWifi and Downloading share this caption, and press() stops the download in both.
    if (state_ != State::Stopped) return "停止下载";
    return begun_ ? "继续下载" : "开始下载";
}

void DownloadReward::press() {
    if (state_ == State::Claimable) return NetSend::getGiftReward("getdownloadreward");
    if (state_ == State::Stopped) return showDownDialog();
    resmng::sendStopDownloadRequest();
    enter(State::Stopped);
}

void DownloadReward::showDownDialog() {
    // The state changes only after the player agrees; until then it stays Stopped.
    ui::confirmThen(*this, "当前网络为移动网络,继续将消耗流量,是否继续？", [this] {
        resmng::sendDownloadRequest();
        enter(State::Downloading);
    });
}

void DownloadReward::poll() {
    read(downloadStatus());
    // With any other Ripens value, a reward that becomes ready while this is shown isn't noticed
    // until the object is built again.
    if (ripens_ == Ripens::WhileShown && resmng::getDownloadRewardStatus()) return enter(State::Claimable);
    draw_(*this);
}

void DownloadReward::read(const DownloadStatus &status) {
    const double done = double(status.done), total = double(status.total);
    begun_ = done > 0;
    progress_.clear();
    // Without a known total the text stays empty, which also avoids dividing by zero. For 1572864
    // of 3145728 bytes the numbers are 1.5, 3 and 50 percent.
    if (total <= 0) return;
    progress_ = withTwoDecimals(done / MEGABYTE) + "MB/" + withTwoDecimals(total / MEGABYTE) + "MB(" +
                withTwoDecimals(100 * done / total) + "%)";
}

void DownloadReward::enter(State state) {
    state_ = state;
    // The old poll is stopped first, so that entering a polling state twice doesn't leave two
    // running. Stopped and Claimable don't poll at all.
    stopByTag(POLLING);
    if (state == State::OnWifi || state == State::Downloading)
        run(engine::every(POLL_TIME, [this] { poll(); }), POLLING);
    if (state == State::Claimable) progress_.clear();
    draw_(*this);
}
