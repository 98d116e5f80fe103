// The list of failures over the running game. Testers open it by a message of the server.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {
class ListView;
}

class ErrorInfoPanel : public engine::Node {
public:
    ErrorInfoPanel();

    void addInfo(const std::string &text);  // scrolls to it

    // A text in lines that fit: at most 50 characters, or 25 Chinese ones. Empty lines are left out.
    static std::vector<std::string> linesOf(const std::string &text);

private:
    engine::ListView *info_listview;
};
