/*
 * Plays a motion on a freshly loaded body, while an action tagged PLAYING on the figure itself
 * keeps the time. Each event that Layout::play() reports leaves missing_; when the time is over,
 * end() tells those still left. Without a body or motion the length counts as 0, so a motion that
 * isn't looped still comes to its end.
 */
#include "engine/ui/Figure.h"

#include <utility>

#include "engine/core/Guard.h"
#include "engine/ui/Layout.h"

namespace engine {

Figure::Figure(std::string file, std::string part) : file_(std::move(file)), part_(std::move(part)) {
    build();
}

// Each motion begins from the file's own state.
Widget *Figure::build() {
    removeAllChildren();
    std::shared_ptr<Widget> all = Layout::load(file_);
    if (!all) return nullptr;
    auto *part = all->find<Widget>(part_);
    if (!part) return add(all);
    part->detach();
    return add(std::static_pointer_cast<Widget>(part->shared()));
}

void Figure::play(const std::string &motion, bool loop) {
    stopByTag(PLAYING);
    missing_ = awaited_;
    Widget *body = build();
    auto length =
        body ? Layout::play(*body, file_, motion, [this](const std::string &event) { tell(event); }) : std::nullopt;
    if (!loop) {
        run(sequence({delay(length.value_or(0)), call([this] { end(); })}), PLAYING);
    } else if (length > 0) {
        run(sequence({delay(*length), call([this, motion] { play(motion, true); })}), PLAYING);
    } else {
        // A loop without a length would start itself again without a pause. An endless wait takes
        // its place and keeps playing() true.
        run(repeatForever(delay(1)), PLAYING);
    }
}

void Figure::onEvent(std::vector<std::string> awaited, std::function<void(const std::string &)> handler) {
    awaited_ = missing_ = std::move(awaited);
    event_ = std::move(handler);
}

void Figure::tell(const std::string &event) {
    std::erase(missing_, event);
    auto handler = event_;  // it may be replaced from inside
    if (handler) guard("figure", [&] { handler(event); });
}

void Figure::end() {
    ActionHandle present = runningWith(PLAYING);
    // The list is moved out first, since tell() erases from missing_ and a handler that calls
    // play() fills it anew.
    for (const std::string &event : std::exchange(missing_, {})) {
        tell(event);
        if (runningWith(PLAYING) != present) return;  // removed, or it plays something else now
    }
    stop(present);
}

}  // namespace engine
