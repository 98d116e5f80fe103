// Plays as a person does, for long tours: he waits for what he wants to tap, scrolls to it, and gets rid of what has
// come in between (offers, notices, guides). He knows no way but his finger.
//
//   press WIDGET [SECONDS]              waits for it, 10 seconds at most unless told otherwise, and taps it
//   press WIDGET until ...              again and again; "until" as in Tour.h, without "~" and seconds
//   repeat FILE until ...               includes it again and again: for what takes luck
//   accept                              takes all offers to wear or use something
//   leave                               closes all windows by their buttons
//   visit NAME                          walks to a townsman of this map by the large map, and taps him
//   tap on NAME                         whoever or whatever stands on the map under this name
//   fight [until ...]                   by auto-combat, until no foe is in sight; comes back to life on the spot
//   follow STEP                         the main line by the tracker, until this step is done
#pragma once

#include <string>
#include <vector>

#include "engine/tour/Tour.h"

class Gamer {
public:
    explicit Gamer(engine::Tour &tour);  // adds the commands

private:
    using Words = std::vector<std::string>;

    std::string press(const Words &words);
    std::string pressOnce(const std::string &widget, double seconds);
    std::string repeat(const Words &words);
    std::string accept(const Words &words);
    std::string leave(const Words &words);
    std::string visit(const Words &words);
    std::string tapOn(const Words &words);
    std::string fight(const Words &words);
    std::string follow(const Words &words);

    bool play(const std::string &lines);
    bool tapAt(engine::Vec2 point);
    bool tapActor(const std::string &name);
    bool scrollTo(const engine::Node *widget);
    bool followGuide();
    bool answerOffer(const char *button);
    bool clearTheWay();
    bool closeWindow();
    void followTracker();

    engine::Tour &tour_;
    std::string origin_;        // the line that he is playing
    std::pair<int, int> news_;  // of the main line: its state and its count
    double idle_ = 0;           // seconds without news
    engine::Vec2 spot_;         // where a guide's light was last
    size_t misses_ = 0;         // of townsmen
};
