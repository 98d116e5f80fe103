/*
 * Draws a dressed figure as up to three layers, all children of one body node. A new dress or
 * direction goes through show(), which throws the layers away and builds them again from the
 * stored dress. Each layer then picks its frame by the clock whenever it is drawn.
 */
#include "native/model/HeroModel.h"

#include "engine/scene/Node.h"
#include "native/shared/SharedValues.h"
#include "native/view/FigureArt.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

constexpr int FRONT = 4, HALF_RIGHT = 3, RIGHT = 2;
constexpr float DETAIL = 2;  // windows show figures enlarged

struct Part {
    const char *layer;
    int entry, z;  // of the dress; in the body
};
constexpr Part PARTS[] = {{"weapon", 1, 1}, {"cloth", 0, 2}, {"cloak", 2, 4}};

// One layer of the figure, in endless motion.
class PartNode : public engine::Node {
public:
    PartNode(std::shared_ptr<FigureArt> art, std::shared_ptr<const Strip> strip)
        : art_(std::move(art)), strip_(std::move(strip)), start_(UserData::millisecondNow()) {}

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override {
        // An empty strip must stop here, since the frame number is taken modulo its length.
        if (strip_->frames.empty()) return;
        size_t frame = size_t(float(UserData::millisecondNow() - start_) / 1000 / strip_->seconds);
        // With 4 frames and a running number of 6 it tries frames 2, 1 and 0 and draws the first
        // that is ready; if none is, nothing appears.
        for (size_t i = frame % strip_->frames.size() + 1; i-- > 0;)  // the one before while it is being painted
            if (art_->prepare(*strip_->frames[i])) return art_->draw(*strip_->frames[i], renderer, state, {}, tint());
    }

private:
    std::shared_ptr<FigureArt> art_;
    std::shared_ptr<const Strip> strip_;
    int64_t start_;
};

}  // namespace

HeroModel::HeroModel() : body_(std::make_shared<engine::Node>()), direction_(FRONT) {}
HeroModel::~HeroModel() {
    // The body is shared, so merely dropping this pointer could leave it in the layer.
    body_->remove();
}

void HeroModel::setPosition(float x, float y) {
    body_->setPosition(x, y);
}

void HeroModel::turnRight() {
    direction_ = RIGHT;
    show();
}

void HeroModel::turnHalfRight() {
    direction_ = HALF_RIGHT;
    show();
}

void HeroModel::attach(engine::Node &layer) {
    layer.addChild(body_);
}

void HeroModel::update(const std::vector<int> &dress) {
    dress_ = dress;
    show();
}

void HeroModel::show() {
    body_->removeAllChildren();
    auto entry = [&](size_t place) { return place < dress_.size() ? dress_[place] : 0; };
    int action = std::clamp(entry(4), 0, AVATAR_ACTION_COUNT - 1);
    auto art = FigureArt::get();
    for (const Part &part : PARTS) {
        int id = entry(size_t(part.entry));
        if (id <= 0) continue;
        auto strip = [&](int pose) {
            // Clothes 4 in action 1 give "401"; the wider type keeps a large id from overflowing.
            std::string path =
                "interface/animation/hum/" + std::string(part.layer) + "/" + std::to_string(int64_t(id) * 100 + pose);
            return art->strip(path, direction_, DETAIL);
        };
        auto frames = strip(action);
        // A part without pictures for the action is shown idle, and is left out if it has none of
        // those either.
        if (!frames) frames = strip(AVATAR_ACTION_IDLE);
        if (frames) body_->addChild(std::make_shared<PartNode>(art, std::move(frames)), part.z);
    }
}
