// Plays the real client from a small text file: taps, types, waits, looks and takes pictures. Tours show windows to
// those who build them, and test whole roads.
//
// One command a line; words in quotes may hold blanks; "#" starts a comment. A widget is named by its name, or by a
// path of names ("BagPanel/Button_close"), or by its text ("text:确定"). The nth of several: "Cell[2]", counted from 0.
// The last row of a list comes first; "Cell[-1]" is the one at the other end, "Cell[-2]" the one after it.
// Only what a finger could reach can be tapped: hidden or covered widgets fail the tour.
//
//   tap WIDGET              tap X Y              a short touch; a signed X (+96) counts from the screen's middle
//   hold WIDGET             hold X Y             puts a finger down
//   move X Y [SECONDS]      release              moves it, lifts it
//   drag X1 Y1 X2 Y2 [SECONDS]
//   type TEXT               into the active field; type WIDGET TEXT taps the field first and empties it
//   key enter|escape|backspace
//   wait SECONDS            of the game's time
//   until WIDGET [SECONDS]  waits until it is seen, 10 seconds at most unless told otherwise
//   until gone WIDGET [SECONDS]
//   expect WIDGET           expect gone WIDGET   now
//   expect WIDGET = TEXT    its text is this     expect WIDGET ~ TEXT    holds this
//   shot FILE               a picture, into the folder of pictures; fails, also without one, on what Misfits.h finds
//                           on this screen, on one of 4:3 or on one of 21:9
//   film FILE SECONDS       pictures of what moves, a tenth of a second apart, on this screen only
//   resize WxH              the window, in pixels
//   list [WIDGET]           prints what can be seen below it
//   layout FILE             shows a layout file alone on the screen
//   background              from now on no frame waits for pictures, as in a window
//   include FILE            another tour, beside this one
// The application adds its own (server, enter, ...); see addCommand and tour/GameTour.h.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"

namespace engine {

class Node;

class Tour {
public:
    // Pictures go to `pictures`; without one they are not taken. With `allShapes` each is also taken at 4:3 and at
    // 21:9, into the folders "narrow" and "wide" there.
    explicit Tour(std::filesystem::path pictures = {}, bool allShapes = false)
        : pictures_(std::move(pictures)), allShapes_(allShapes) {}

    // A command gets its words, without its own name. It returns what went wrong, or "". A name may be
    // two words: "expect sent".
    using Command = std::function<std::string(const std::vector<std::string> &words)>;
    void addCommand(std::string name, Command command) { commands_[std::move(name)] = std::move(command); }

    // True when every line did what it says. Otherwise failure() names the file, the line and the reason.
    bool run(const std::filesystem::path &file);
    bool runText(std::string_view text, const std::string &origin = "tour");
    const std::string &failure() const { return failure_; }
    const std::string &line() const { return line_; }  // that is being played: "bag.tour:12: tap Button_sort"

    // What tests call directly.
    static Node *find(std::string_view widget);       // seen on the stage; null when there is none
    static std::string textOf(const Node &node);      // of the node itself, or of the texts in it
    static std::string tap(std::string_view widget);  // "", or why a finger can't
    // The application is busy with a tap that may count but once. So that tap comes twice, as by mistake, and the next
    // one waits: a person looks first at what he has brought about. He also looks when something else has come under
    // his finger; "hold" and "release" don't, and make a double tap.
    static inline std::function<bool()> isBusy;
    static bool waitFor(const std::function<bool()> &condition, double seconds = 10);

private:
    std::string execute(const std::vector<std::string> &words);
    std::string act(const std::vector<std::string> &words);
    std::string look(const std::vector<std::string> &words);
    std::string takePicture(const std::string &name);
    std::string takeFilm(const std::string &name, double seconds);

    std::map<std::string, Command> commands_;
    std::filesystem::path pictures_, folder_;
    bool allShapes_;
    std::string failure_, line_;
    Vec2 finger_;
};

}  // namespace engine
