// The whole game, played by a tour without a window: the client, its own server, and the commands that only the game
// knows, beside those of engine/tour/Tour.h. Time and chance are the same at each run; the zone is UTC.
//
//   options OPTION...                   of the client's command line, such as "--edition pemv"; before all else
//   enter [LEVEL] [JOB] [GENDER]        a new character is in the world, without the login; jobs are 100 to 102
//   reenter                             the client forgets all, and the same character comes back
//   server LINE                         of the server's console; ends when the client has read what came of it
//   open KEY [ARGUMENT...]              any window by the name of its key, or an unlisted one by its own; ends when
//   close KEY                           it stands still
//   expect open KEY    expect closed KEY
//   expect sent MESSAGE [FIELD...]      since the last one that was expected; see SentRequests.h for the fields
//   expect unsent MESSAGE [FIELD...]    forget sent
//   expect accounted                    client and server agree on all that the character owns
//   expect error TEXT                   errors with this text were logged, and rightly so
//   date YYYY-MM-DD [HH:MM[:SS]]        of client and server; it begins at 2023-11-14 22:13:20
//   date +MINUTES                       so much later
//   store KEY VALUE                     what the client finds on the device
//   network wifi|mobile                 what the device is connected by; it begins with wifi
//   kit PAGE                            a page of Gallery.cpp
//   try LINE                            the line may fail: a window that doesn't open now, a refusal of the console
//   monkey SEED MOVES                   taps about at random, see Monkey.h
//   press, leave, visit, fight, ...     what a person does between two taps, see Gamer.h
//   play fair                           from now on no shortcuts, and the console only for levels, money and the date
//   unopened KEY...    expect all seen  every window but these has been open, see WindowsSeen.h
//
// Any other error in the log fails the tour.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Engine.h"

class LocalServer;

class GameTour {
public:
    struct Options {
        engine::EngineOptions engine = {.resources = {"res"}};
        std::filesystem::path pictures = {};  // none are taken without a folder
        bool ownServer = true;
        bool tellsLog = false;                // all of it, not only warnings
        std::filesystem::path episodes = {};  // where they are recorded, see Recorder.h
        bool allShapes = false;               // pictures also at 4:3 and 21:9
    };

    explicit GameTour(Options options);
    ~GameTour();

    // "", or the line that could not do what it says and why. The file "-" is the terminal: a tour is tried out
    // line by line, and goes on after a failure.
    std::string play(const std::filesystem::path &file);
    std::string playText(std::string_view text);

    LocalServer &server();

    // The words of the file's "options" lines.
    static std::vector<std::string> optionsOf(const std::filesystem::path &file);

private:
    struct Parts;

    std::unique_ptr<Parts> parts_;
};
