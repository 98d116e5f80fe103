// The one request and reply that several challenges share: a type, a number and a text.
#pragma once

#include <string>

#include "app/game/protocol/NetSend.h"
#include "native/net/Protocol.h"

namespace challenge {

enum Type { COPIES = 1, TRIAL_TOWER = 3, HELL = 4, DEMON_TOWER = 5, DEMON_TASK = 7, GREAT_DEMON_TASK = 8 };
enum Request { GO = 0, INFO = 1, CHOICE = 2 };

inline void send(Type type, Request request, const std::string &text = {}) {
    NetSend::to_server(scriptmsg::c2s_challenge, type, request, text);
}

}  // namespace challenge
