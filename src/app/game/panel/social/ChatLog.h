// The lines of some channels in a list, the newest at the bottom. A line is drawn once and stays until the history
// drops it. While the player reads back, the list holds still, and it catches up when he returns to its end.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/game/model/NetChat.h"

namespace engine {
class ListView;
class RichText;
}  // namespace engine

class ChatLog {
public:
    using NameTapped = std::function<void(const NetChat &line)>;

    ChatLog(engine::ListView &list, NameTapped nameTapped);
    ChatLog(const ChatLog &) = delete;  // its list knows it

    bool show(const std::vector<std::string> &channels);  // false: it looks as it did
    void clear();
    void toNewest();
    bool empty() const { return shown_.empty(); }

private:
    bool isReadBack() const;
    std::shared_ptr<engine::RichText> gen_chat_label(const NetChat &line) const;
    void addHead(engine::RichText &row, const NetChat &line) const;

    engine::ListView &list_;
    NameTapped nameTapped_;
    std::vector<uint64_t> shown_;  // the lines' numbers, row by row
    bool cleared_ = true;
};

// The text of a message, with its emoticons and with links that open their items' tips.
void addChatMessage(engine::RichText &row, const std::string &message);
