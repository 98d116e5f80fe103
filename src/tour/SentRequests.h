// Listens on the client's line, so that a tour can say what must have been sent.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "native/net/Packet.h"
#include "native/net/Transport.h"

class SentRequests {
public:
    // The name of a message or of a script request, and as many of its first fields as matter: 5 is an int or that
    // text, 5h a short, 5b a byte, * any int.
    using Pattern = std::vector<std::string>;

    Dial dial();  // for the client's connection

    bool take(const Pattern &pattern);  // forgets the first one that fits, and all before it
    bool holds(const Pattern &pattern) const;
    void forget() { sent_->clear(); }
    std::string latest() const;  // the names of the last few

private:
    std::shared_ptr<std::deque<Packet>> sent_ = std::make_shared<std::deque<Packet>>();
};
