#include "app/game/panel/social/SentLines.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Later.h"
#include "engine/ui/TextField.h"
#include "native/net/Traffic.h"

namespace {

constexpr double LOOK_AGAIN = 0.1;  // seconds

struct UnheardLines {
    std::set<std::string> all;
};

// With the answer to a ping all has come that was asked before.
void lookForEcho(engine::TextField &field, const std::string &written, const std::string &line,
                 const std::string &left) {
    ui::later(field, LOOK_AGAIN, [=, &field] {
        if (traffic().awaitedPings > 0) return lookForEcho(field, written, line, left);
        if (stateOf<UnheardLines>().all.erase(line) > 0 && field.text() == left) field.setText(written);
    });
}

}  // namespace

void awaitEcho(engine::TextField &field, const std::string &written, const std::string &line) {
    if (line.starts_with('@')) return;  // a command to the server has no echo
    stateOf<UnheardLines>().all.insert(line);
    NetSend::send_ping();
    lookForEcho(field, written, line, field.text());
}

void lineEchoed(const std::string &line) {
    stateOf<UnheardLines>().all.erase(line);
}
