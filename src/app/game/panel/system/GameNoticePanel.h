// The notice board of the login: the platform's notice, and the log of updates. It stands above the screen; the login
// slides down to show it, and back when it closes.
#pragma once

#include <string>
#include <vector>

#include "app/ui/FeaturePanel.h"

class GameNoticePanel : public FeaturePanel {
public:
    GameNoticePanel();

    // Sections apart by "<UPDATELOG>", lines by "###", runs of one look by "$" (StyledText.h).
    void showContent(const std::string &notice);
    void toggleContent();  // the other section

private:
    void update();
    void leave();

    int log_type = 1;  // the section that shows
    std::vector<std::string> content_tbl;
};
