// The notice board of the login: the platform's notice, and the log of updates. It stands above the screen; the login
// slides down to show it, and back when it closes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/ui/FeaturePanel.h"
#include "engine/ui/RichText.h"

class GameNoticePanel : public FeaturePanel {
public:
    GameNoticePanel();

    // Sections apart by "<UPDATELOG>", lines by "###", runs by "$"; a run may open with its style: {color='#ff0000'}.
    void showContent(const std::string &notice);
    void toggleContent();  // the other section

    struct Run {
        std::string text;
        engine::RunStyle style;
    };
    static std::vector<Run> readLine(std::string_view line);

private:
    void update();
    void leave();

    int log_type = 1;  // the section that shows
    std::vector<std::string> content_tbl;
};
