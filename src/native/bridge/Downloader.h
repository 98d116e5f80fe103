// Stands in for the downloader of the resource pack: the pack is complete, or a script says how its download goes.
//
// A script has one status a line, its seven values separated by tabs in the order of DownloadStatus; they follow each
// other every 0.2 s. After a failure (an error above 15 while not downloading) the next line waits for DOWNLOAD_START.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "native/bridge/Bridges.h"

namespace engine {
class Storage;
}

class Downloader {
public:
    Downloader(std::string_view script, engine::Storage &storage);

    void command(int command);
    const DownloadStatus &status() const { return rows_[row_]; }
    void poll(int64_t now);  // once a frame

private:
    bool failed() const { return !status().downloading && status().error > 15; }
    bool complete() const { return status().percent >= 100; }
    void announce();

    std::vector<DownloadStatus> rows_;
    size_t row_ = 0;
    bool running_ = false, offered_ = false;
    int64_t changedAt_ = 0;
    engine::Storage &storage_;
};
