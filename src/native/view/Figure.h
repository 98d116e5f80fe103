// A figure on its feet or on a mount: body, cloak and weapon, in one action and direction.
//
// A new look or action is shown as soon as its first pictures are there; until then the one before goes on.
#pragma once

#include <array>
#include <memory>

#include "engine/scene/Node.h"
#include "native/view/FigureArt.h"

struct FigureLook {
    int clothes = 0, weapon = 0, cloak = 0;  // 0 none
    int mount = 0, car = 0;                  // below it
    bool operator==(const FigureLook &) const = default;
};

class Figure : public engine::Node {
public:
    explicit Figure(std::shared_ptr<FigureArt> art) : art_(std::move(art)) {}

    void setLook(const FigureLook &look);
    // `began` is when the action started, in milliseconds. Walking on in another direction keeps the pace.
    void setAction(int action, int direction, int64_t began);
    void flash(int64_t now) { flashed_ = now; }  // lights up for a moment
    void setShadow(bool shadow) { shadow_ = shadow; }
    // As large as somebody of this height, however it is painted, and in this light. 0 and null: as it is.
    void setBulk(float height, std::shared_ptr<const Strip> aura);
    void setMark(std::shared_ptr<Cutout> mark) { mark_ = std::move(mark); }  // at its feet

    // Paints the usual actions in all directions ahead of their use.
    void prepareAll();

    float headHeight() const { return headHeight_; }  // of the look in its resting pose, above the feet
    bool shown() const { return !parts_.empty(); }

    // The figure alone, without what lies at its feet.
    void drawBody(engine::Renderer &renderer, const engine::DrawState &state);

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override;

private:
    struct Part {
        std::shared_ptr<const Strip> strip;
        float height = 0;  // above the ground, of who sits on the part before
    };
    using Parts = std::vector<Part>;

    Parts partsOf(int action, int direction) const;
    static Cutout *frameAt(FigureArt &art, const Strip &strip, int action, int64_t age);
    void change();
    void takeNext();
    void measure();

    std::shared_ptr<FigureArt> art_;
    FigureLook look_;
    int action_ = 0, direction_ = 4;
    int64_t began_ = 0, flashed_ = -1000, appeared_ = -1;

    Parts parts_, next_;
    int shownAction_ = 0;
    int64_t shownBegan_ = 0;
    float headHeight_ = 84;
    float bulk_ = 0, scale_ = 1;
    bool measured_ = false;
    std::shared_ptr<const Strip> aura_;
    bool shadow_ = true, changed_ = true;
    std::shared_ptr<Cutout> mark_, shadowPicture_;
};
