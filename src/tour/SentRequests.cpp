/*
 * Keeps each packet the client sends in a queue and compares it with patterns of words. A word has
 * no type of its own, so the fields are read by trial, each from where the last one ended. take
 * uses the queue up, so successive calls check an order, while holds leaves it as it is.
 */
#include "tour/SentRequests.h"

#include <algorithm>

#include "native/net/Protocol.h"
#include "native/net/Tcp.h"
#include "tour/Overheard.h"

namespace {

// Reads the id, and that of a script request, unless the channel itself is `wanted`.
std::string readName(Packet &packet, const std::string &wanted = {}) {
    int id = packet.read_short();
    // If the pattern names the channel itself, the script id stays unread and serves as the first
    // field.
    if (id != NetProtocol::cReqClient2Script || wanted == NetProtocol::name(id)) return NetProtocol::name(id);
    return scriptmsg::requestName(packet.read_int());
}

bool readField(Packet &packet, const std::string &word) {
    using Read = std::string (*)(Packet &);
    constexpr Read KINDS[]{[](Packet &in) { return in.read_string(); },
                           [](Packet &in) { return std::to_string(in.read_int()); },
                           [](Packet &in) { return std::to_string(in.read_short()) + "h"; },
                           [](Packet &in) { return std::to_string(in.read_ubyte()) + "b"; }};
    if (word == "*") {
        packet.read_int();
        return !packet.failed();
    }
    for (Read read : KINDS) {
        // Each trial reads from a copy, so a wrong guess uses up nothing. For "5h" the string and
        // int readings don't match, and the short 5 does.
        Packet rest = packet;
        if (read(rest) != word || rest.failed()) continue;
        packet = rest;
        return true;
    }
    return false;
}

// Gets its own copy of the packet, as reading moves it forward.
bool fits(Packet packet, const SentRequests::Pattern &pattern) {
    if (pattern.empty() || readName(packet, pattern.front()) != pattern.front()) return false;
    return std::all_of(pattern.begin() + 1, pattern.end(), [&](auto &word) { return readField(packet, word); });
}

}  // namespace

Dial SentRequests::dial() {
    // Holds the queue itself and not this object, so a connection may outlive it.
    return Overheard::dial(TcpTransport::dial, {.sent = [sent = sent_](const Packet &one) { sent->push_back(one); }});
}

bool SentRequests::take(const Pattern &pattern) {
    auto found = std::find_if(sent_->begin(), sent_->end(), [&](const Packet &one) { return fits(one, pattern); });
    if (found == sent_->end()) return false;
    sent_->erase(sent_->begin(), found + 1);
    return true;
}

bool SentRequests::holds(const Pattern &pattern) const {
    return std::any_of(sent_->begin(), sent_->end(), [&](const Packet &one) { return fits(one, pattern); });
}

std::string SentRequests::latest() const {
    constexpr size_t FEW = 8;
    std::string names;
    // With 12 packets it starts at 4; with 3 the smaller number keeps the subtraction from going
    // below 0.
    for (size_t i = sent_->size() - std::min(FEW, sent_->size()); i < sent_->size(); ++i) {
        Packet packet = (*sent_)[i];
        names += " " + readName(packet);
    }
    return names;
}
