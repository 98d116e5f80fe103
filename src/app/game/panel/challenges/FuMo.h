// The two daily hunts. It shows the record that the server sends, and sends back which button was chosen in which
// state.
#pragma once

#include <string>

#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/ui/Panels.h"

class FuMo : public FeaturePanel {
public:
    FuMo(CloseCallback close, const PanelArgs &type);  // challenge::DEMON_TASK or GREAT_DEMON_TASK

    void refresh() override { showMembership(); }
    // The record's `sub` tells its kind, whichever the window was opened for.
    void initInfo(int sub, const std::string &text);

private:
    struct Record;

    void showMembership();
    void showTask(const Record &record);
    void showDemonTask(const Record &record);
    void showGreatDemonTask(const Record &record);
    void wire(const char *button, challenge::Type type, const std::string &choice);

    const challenge::Type type_;
};
