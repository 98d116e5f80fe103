#include "tour/SentRequests.h"

#include <algorithm>

#include "native/net/FrameDecoder.h"
#include "native/net/Protocol.h"
#include "native/net/Tcp.h"

namespace {

class Overheard : public Transport {
public:
    Overheard(std::unique_ptr<Transport> line, std::shared_ptr<std::deque<Packet>> sent)
        : line_(std::move(line)), sent_(std::move(sent)) {}

    State state() override { return line_->state(); }
    size_t read(char *buffer, size_t size) override { return line_->read(buffer, size); }
    void endWriting() override { line_->endWriting(); }
    size_t write(std::string_view bytes) override {
        size_t taken = line_->write(bytes);
        frames_.feed(bytes.substr(0, taken));
        for (Packet packet; frames_.next(packet);) sent_->push_back(packet);
        return taken;
    }

private:
    std::unique_ptr<Transport> line_;
    std::shared_ptr<std::deque<Packet>> sent_;
    FrameDecoder frames_;
};

// Reads the id, and that of a script request, unless the channel itself is `wanted`.
std::string readName(Packet &packet, const std::string &wanted = {}) {
    int id = packet.read_short();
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
        Packet rest = packet;
        if (read(rest) != word || rest.failed()) continue;
        packet = rest;
        return true;
    }
    return false;
}

bool fits(Packet packet, const SentRequests::Pattern &pattern) {
    if (pattern.empty() || readName(packet, pattern.front()) != pattern.front()) return false;
    return std::all_of(pattern.begin() + 1, pattern.end(), [&](auto &word) { return readField(packet, word); });
}

}  // namespace

Dial SentRequests::dial() {
    return [sent = sent_](const std::string &address, int port) {
        return std::make_unique<Overheard>(TcpTransport::dial(address, port), sent);
    };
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
    for (size_t i = sent_->size() - std::min(FEW, sent_->size()); i < sent_->size(); ++i) {
        Packet packet = (*sent_)[i];
        names += " " + readName(packet);
    }
    return names;
}
