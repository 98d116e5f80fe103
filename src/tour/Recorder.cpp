/*
 * Collects the steps of a tour, which are received messages, taps and opened windows, and writes
 * them out as episodes. Messages come in through the overheard connection, taps through the touch
 * observer, and windows are compared at each poll. All of them end in add, which counts kinds, and
 * finish writes the episode and clears the shared state for the next one.
 */
#include "tour/Recorder.h"

#include <fstream>

#include "app/ui/Panels.h"
#include "engine/core/Engine.h"
#include "engine/scene/Touch.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "tour/Overheard.h"
#include "tour/WindowKeys.h"

namespace {

constexpr size_t LONGEST_EPISODE = 30;  // steps
constexpr int MOST_OF_A_KIND = 3;
constexpr size_t ID_SIZE = 2, INT_SIZE = 4;

std::string bytesOf(const Packet &fields) {
    // Packet::make puts an id in front, which is dropped here to leave the bare fields.
    return std::string(fields.bytes().substr(ID_SIZE));
}

// Where the next message of a packet seems to begin; only the handlers know for sure.
size_t findChainMark(std::string_view packet) {
    const std::string mark = bytesOf(Packet::make(0, MSG_CHAIN_MARK));
    static const std::set<int> IDS{
#define MESSAGE(name, id) id,
#include "native/net/Protocol.def"
    };
    // Starts behind the packet's own id. The same bytes may also occur within a field, so a mark
    // counts only if a known id follows it.
    for (size_t at = packet.find(mark, ID_SIZE); at != packet.npos; at = packet.find(mark, at + 1)) {
        Packet rest;
        rest.assign(packet.substr(at + mark.size(), ID_SIZE));
        if (IDS.contains(rest.read_short())) return at;
    }
    return packet.npos;
}

// Its id, and for the two messages that carry many others, the first field.
std::string kindOf(const std::string &message) {
    Packet packet;
    packet.assign(message);
    bool carries = packet.id() == NetProtocol::cNotifyAlert || packet.id() == NetProtocol::cResScript2Client;
    return message.substr(0, ID_SIZE + (carries ? INT_SIZE : 0));
}

}  // namespace

Recorder::Recorder(engine::Engine &engine, std::filesystem::path folder) : folder_(std::move(folder)) {
    if (folder_.empty()) return;
    std::filesystem::create_directories(folder_);
    // Both callbacks keep a pointer to this recorder, so it must stay in place while the engine
    // may call them.
    engine.onPoll([this] { watchWindows(); });
    engine.touches().observe([this](const engine::Touch &touch) {
        Packet point = Packet::make(0, int16_t(touch.start.x), int16_t(touch.start.y));
        // The point is its own kind, so a fourth tap on the same point within an episode is left
        // out.
        add({Episode::Step::Tap, bytesOf(point)}, bytesOf(point));
    });
}

Recorder::~Recorder() {
    finish();
}

Dial Recorder::overhear(Dial dial) {
    if (folder_.empty()) return dial;
    return Overheard::dial(std::move(dial), {.received = [this](const Packet &packet) { hear(packet.bytes()); }});
}

void Recorder::hear(std::string_view packet) {
    // The mark is removed together with the message before it, so the rest begins with an id
    // again.
    for (size_t end; (end = findChainMark(packet)) != packet.npos; packet.remove_prefix(end + sizeof MSG_CHAIN_MARK))
        addMessage(std::string(packet.substr(0, end)));
    addMessage(std::string(packet));
}

void Recorder::addMessage(std::string message) {
    if (message.size() < ID_SIZE) return;
    auto role = GameData::mainRole();
    // The character's own id becomes a fixed one, so that episodes don't differ by who played. An
    // id of 0 is skipped, or each message whose first field is 0 would seem to be about the
    // character.
    if (role && role->mID != 0 && message.substr(ID_SIZE, INT_SIZE) == bytesOf(Packet::make(0, role->mID)))
        message.replace(ID_SIZE, INT_SIZE, bytesOf(Packet::make(0, Episode::OWN_ID)));
    add({Episode::Step::Message, message}, kindOf(message));
}

void Recorder::watchWindows() {
    static const auto KEYS = windowKeys();
    auto closed = [](const std::string &name) { return !findPanel(KEYS.at(name)); };
    // Must come before the loop: finish empties windows_, so the windows that are still open are
    // added again and the new episode begins with them.
    if (episode_.steps.size() >= LONGEST_EPISODE || std::ranges::any_of(windows_, closed)) finish();
    for (const auto &[name, key] : KEYS)
        if (findPanel(key) && windows_.insert(name).second) add({Episode::Step::Open, name}, name);
}

void Recorder::add(Episode::Step step, const std::string &kind) {
    if (++kinds_[kind] <= MOST_OF_A_KIND) episode_.steps.push_back(std::move(step));
}

void Recorder::finish() {
    if (episode_.steps.empty()) return;
    std::string kinds;
    // The map is sorted and the counts are left out, so neither the order nor the number of the
    // steps changes the file's name.
    for (const auto &[kind, count] : kinds_) kinds += kind;
    std::ofstream(folder_ / std::to_string(std::hash<std::string>{}(kinds)), std::ios::binary) << episode_.text();
    episode_ = {};
    kinds_.clear();
    windows_.clear();
}
