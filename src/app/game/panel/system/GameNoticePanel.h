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
    void come();           // the page that holds it slides down
    void toggleContent();  // the other section

    static constexpr int MOVING_PAGE = 1;  // tag of what slides a page of the login

private:
    void movePage(float y);
    void update();
    void leave();

    int log_type = 1;  // the section that shows
    std::vector<std::string> content_tbl;
};
