// A figure that plays motions by name: a chest that bursts open, light behind a new mount.
//
// It is a layout file; its motions are the file's "animations". Windows are built and prizes shown by what a motion
// tells, so its events and its end always come, even when the file or the motion is missing.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

class Figure : public Node {
public:
    // `part` is the widget of the file that the figure is; "" or an unknown name: all of the file.
    explicit Figure(std::string file, std::string part = {});

    void play(const std::string &motion, bool loop = false);  // in place of what plays
    bool playing() const { return isRunning(PLAYING); }

    // `awaited` are the events that somebody counts on: those that the motion doesn't tell come just before its end.
    void onEvent(std::vector<std::string> awaited, std::function<void(const std::string &event)> handler);

private:
    static constexpr int PLAYING = 1;

    Widget *build();
    void tell(const std::string &event);
    void end();

    std::string file_, part_;
    std::vector<std::string> awaited_, missing_;
    std::function<void(const std::string &)> event_;
};

}  // namespace engine
