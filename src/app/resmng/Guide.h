// The text guides that explain a window when a character sees it for the first time.
#pragma once

#include <functional>
#include <memory>

namespace engine {
class Node;
}

namespace resmng {

// A panel's key and, from 1, which of its guides: most often the number of the open tab. A panel with a single guide
// shows it whatever the number.
struct GuideInfo {
    int panel = 0, step = 1;
};

// Opens the guide, unless another one is on the screen or this character has seen it.
void showGuide(int panel, int step = 1);

bool checkGuideIsPlay(GuideInfo info);  // guides without texts count as seen
void setGuidePlayed(GuideInfo info);

// Makes the guide's overlay; set by it.
inline std::function<std::shared_ptr<engine::Node>(GuideInfo info)> makeGuidePanel;

}  // namespace resmng
