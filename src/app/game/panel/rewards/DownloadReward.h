// The reward for the resource pack, as its button and its text show it: it follows the download, starts and stops it,
// and claims the reward at its end. It lives as a child of what it draws on.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

struct DownloadStatus;

class DownloadReward : public engine::Node {
public:
    enum class State : uint8_t { Claimable, OnWifi, Downloading, Stopped };  // on Wi-Fi the pack comes by itself
    enum class Ripens : uint8_t { WhileShown, OnlyBefore };

    // `draw` is called at once, and after every change.
    DownloadReward(Ripens ripens, std::function<void(const DownloadReward &)> draw);

    State state() const { return state_; }
    const char *caption() const;                               // of the button
    const std::string &progress() const { return progress_; }  // "1.5MB/3MB(50%)"; "" when nothing is missing

    void press();  // the button

private:
    void poll();
    void read(const DownloadStatus &status);
    void enter(State state);
    void showDownDialog();

    Ripens ripens_;
    std::function<void(const DownloadReward &)> draw_;
    State state_ = State::Stopped;
    std::string progress_;
    bool begun_ = false;
};
