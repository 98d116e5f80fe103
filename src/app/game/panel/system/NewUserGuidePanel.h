// The texts that explain a window when a character sees it for the first time. A tap brings the next page, which rises
// under those before; the tap after the last one ends it, and only then it counts as seen.
#pragma once

#include <string>
#include <vector>

#include "app/resmng/Guide.h"
#include "engine/ui/Panel.h"

class NewUserGuidePanel : public engine::Panel {
public:
    explicit NewUserGuidePanel(resmng::GuideInfo info);

private:
    using Page = std::vector<std::string>;

    void showTxt();
    void addPage(const Page &page);

    resmng::GuideInfo info_;
    const std::vector<Page> *pages_ = nullptr;
    size_t next_ = 0;
    std::vector<engine::Node *> boxes_;  // newest first
};
