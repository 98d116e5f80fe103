/*
 * Plays a download from a script. Each line is one DownloadStatus, and poll() moves on by a row
 * each 200 ms or so while running_ is set. A failed row holds until command() gets DOWNLOAD_START,
 * which steps over it; DOWNLOAD_STOP keeps the place. Once the download is complete, poll() only
 * announces it.
 */
#include "native/bridge/Downloader.h"

#include <charconv>

#include "engine/storage/Storage.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"
#include "native/world/GameData.h"

namespace {

constexpr int64_t ROW_TIME = 200, LINE_IS_BACK = 5000;  // milliseconds
constexpr int NETWORK_ERROR = 16, DISK_ERROR = 20;
constexpr char ANNOUNCED[] = "resource_pack_announced";

// The text before the next `separator`, which is taken off `text`.
std::string_view cut(std::string_view &text, char separator) {
    // Without a separator the whole rest is the part. Both min() keep the positions inside the
    // text, also when it ends here.
    size_t end = std::min(text.find(separator), text.size());
    std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

int64_t cutNumber(std::string_view &line) {
    std::string_view part = cut(line, '\t');
    int64_t value = 0;
    // An empty or unreadable part leaves 0, so a line may end early.
    std::from_chars(part.data(), part.data() + part.size(), value);
    return value;
}

}  // namespace

Downloader::Downloader(std::string_view script, engine::Storage &storage) : storage_(storage) {
    while (!script.empty()) {
        std::string_view line = cut(script, '\n');
        if (line.empty()) continue;
        DownloadStatus row;
        row.done = cutNumber(line);
        row.total = cutNumber(line);
        row.downloading = cutNumber(line) != 0;
        row.percent = int(cutNumber(line));
        row.file = cut(line, '\t');
        row.error = int(cutNumber(line));
        row.info = cut(line, '\t');
        rows_.push_back(row);
    }
    if (!rows_.empty()) return;
    // An empty script becomes a single row at 100 percent: there is nothing to download.
    rows_.emplace_back();
    rows_.back().percent = 100;
}

void Downloader::command(int command) {
    if (command == DOWNLOAD_STOP) running_ = false;
    if (command != DOWNLOAD_START) return;
    // The last row stays even if it failed, as no other follows.
    if (failed() && row_ + 1 < rows_.size()) ++row_;
    running_ = true;
    offered_ = false;
}

void Downloader::poll(int64_t now) {
    if (complete()) return announce();

    if (failed()) {
        // Errors 16 to 19. A restart is offered once, at least five seconds after the last row
        // change in poll(); DOWNLOAD_START makes way for another offer.
        bool byNetwork = status().error >= NETWORK_ERROR && status().error < DISK_ERROR;
        if (!byNetwork || offered_ || now - changedAt_ < LINE_IS_BACK) return;
        offered_ = true;
        GameData::raise(EventProtocol::EVENT_DOWNLOAD_RESTART);
    } else if (running_ && now - changedAt_ >= ROW_TIME && row_ + 1 < rows_.size()) {
        ++row_;
        changedAt_ = now;
    }
}

// Once a pack, also across restarts. The game hears events only while the character is in the world.
void Downloader::announce() {
    // poll() comes here again and again once the pack is complete, so a character who enters the
    // world later still gets the events.
    if (GameData::s_game_state != resmng::GAME_STATE_RUNNING || storage_.number(ANNOUNCED)) return;
    storage_.set(ANNOUNCED, 1);
    GameData::raise(EventProtocol::EVENT_DOWNLOAD_DONE);
    GameData::raise(EventProtocol::EVENT_CANGET_REWARD);
}
