/*
 * Builds the table of chat faces once at program start and makes an animated node for a face on
 * request. The table's key is the code as it stands in a message, and its entry holds the frame
 * prefix and delay that getBiaoQing needs.
 */
#include "app/resmng/Emoticons.h"

#include "engine/scene/FrameAnimation.h"

namespace resmng {

namespace {

// The codes run from 1 to 45 without these four, which leaves 41 faces.
constexpr int LAST_CODE = 45, MISSING_CODES[]{9, 11, 19, 20}, MOST_FRAMES = 40;
constexpr double USUAL_DELAY = 0.08, SLOWDOWN = 1.6;
constexpr std::pair<int, double> OTHER_DELAYS[]{{4, 0.01}, {6, 0.07}, {7, 0.1}, {24, 0.1}};
constexpr double SWAY_TIME = 0.5;
constexpr float SWAY = 7;  // degrees

std::map<std::string, Emoticon, std::less<>> allEmoticons() {
    std::map<std::string, Emoticon, std::less<>> all;
    for (int number = 1; number <= LAST_CODE; ++number) {
        if (std::ranges::count(MISSING_CODES, number)) continue;
        Emoticon emoticon{engine::numberedName("%03d", number), USUAL_DELAY};
        // Number 4 gets 0.01 seconds in place of 0.08; numbers without a row keep the usual delay.
        for (auto [other, delay] : OTHER_DELAYS)
            if (other == number) emoticon.delay = delay;
        all.emplace("/" + emoticon.prefix, emoticon);
    }
    return all;
}

}  // namespace

const std::map<std::string, Emoticon, std::less<>> BIAO_QING_TBL = allEmoticons();

std::shared_ptr<engine::Node> getBiaoQing(const Emoticon &emoticon) {
    auto holder = std::make_shared<engine::Node>();
    holder->setName("Emoticon_" + emoticon.prefix);
    holder->setSize({EMOTICON_WIDTH, EMOTICON_SIZE});

    // The usual delay becomes 0.08 * 1.6 = 0.128 seconds a frame.
    const engine::FrameAnimation frames("face" + emoticon.prefix + "_%03d.png", 1, MOST_FRAMES,
                                        emoticon.delay * SLOWDOWN);
    engine::Sprite *face = holder->add(frames.looping());
    face->align({0.5, 0.5}, {EMOTICON_WIDTH / 2, EMOTICON_SIZE / 2});
    // Scales the face to a width of 35; the check avoids a division by zero for a picture without
    // a width.
    if (face->size().width > 0) face->setScale(EMOTICON_SIZE / face->size().width);
    // With a single frame there is nothing to play, so the face swings between 7 and -7 degrees
    // instead, half a second each way.
    if (frames.frames() == 1)  // a painted face has no more
        face->run(engine::repeatForever(
            engine::sequence({engine::rotateTo(SWAY_TIME, SWAY), engine::rotateTo(SWAY_TIME, -SWAY)})));
    return holder;
}

}  // namespace resmng
