// The faces of the chat, which a message names by their codes: "/001".
#pragma once

#include <map>
#include <memory>
#include <string>

namespace engine {
class Node;
}

namespace resmng {

struct Emoticon {
    std::string prefix;  // of its frames: "001" for "face001_001.png", "face001_002.png" ...
    double delay;        // seconds

    std::string firstFrame() const { return "#face" + prefix + "_001.png"; }
};
extern const std::map<std::string, Emoticon, std::less<>> BIAO_QING_TBL;  // by code

constexpr float EMOTICON_SIZE = 35, EMOTICON_WIDTH = 41;  // of the face, and of its place in a line

std::shared_ptr<engine::Node> getBiaoQing(const Emoticon &emoticon);  // moves for ever

}  // namespace resmng
