// A markup text in an area that scrolls: coloured runs, separator lines, buttons for its links, and a pointing hint.
#pragma once

#include <functional>

#include "app/ui/TalkAction.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"

class HtmlParser;
struct HtmlElement;

class HtmlPanel : public engine::ListView {
public:
    using OnLink = std::function<void(const TalkAction &action)>;
    HtmlPanel(engine::Size size, OnLink onLink);

    void showPanel(const HtmlParser &parser);  // below what it shows already
    void cleanup();

    static bool isSeparator(std::string_view text);

private:
    void addRun(const std::string &text, const std::string &color);
    void addLink(const HtmlElement &link);
    void addHint();
    engine::RichText &line();  // the open one
    void endLine();

    OnLink onLink_;
    engine::RichText *line_ = nullptr;
    bool afterSeparator_ = false;
};
