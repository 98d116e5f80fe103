// Draws a map: its ground in pictures of 720 x 360, moving water below them, and trees, houses and lamps among the
// actors. Whatever comes near is painted on other threads before it is seen.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/core/Worker.h"
#include "engine/graphics/Texture.h"
#include "native/view/FigureArt.h"
#include "native/view/GroundPainter.h"
#include "native/world/PixesMap.h"

class MapView : public GroundView {
public:
    MapView(const PixesMap &map, engine::Node &layer);
    ~MapView() override;

    void render(float x, float y) override;
    void releaseFarGround(int row, int column) override;
    void joinActors(engine::Node &layer) override;

private:
    using Place = std::pair<int, int>;  // column, row of a ground picture
    class GroundNode;
    friend class GroundNode;

    struct Block {
        engine::Picture picture;
        uint32_t generation = 0;
        int64_t arrived = 0;
        bool asked = false;
        bool liquid = false;
    };

    void drawGround(engine::Renderer &renderer, const engine::DrawState &state);
    void drawLiquid(engine::Renderer &renderer, const engine::DrawState &state, const engine::Rect &area);
    void prepareTextures();
    void wantBlock(Place place);
    void storeBlock(Place place, const engine::Image &image, uint32_t generation);
    bool hasLiquid(Place place) const;
    void streamProps();
    void work(std::function<void()> job) { workers_[nextWorker_++ % workers_.size()]->add(std::move(job)); }

    std::shared_ptr<const MapLook> look_;
    std::shared_ptr<FigureArt> art_;
    std::shared_ptr<const GroundPainter> painter_;
    std::shared_ptr<engine::Node> ground_;
    engine::Vec2 corner_;  // of the screen, in map pixels
    bool atOnce_;

    std::map<Place, Block> blocks_;
    engine::Picture liquid_, sparkle_;
    Ground liquidKind_ = Ground::Water;

    std::weak_ptr<engine::Node> actors_;
    std::map<Place, std::vector<const Prop *>> props_;                      // by the ground that they stand on
    std::map<Place, std::vector<std::shared_ptr<engine::Node>>> standing_;  // those near the screen
    std::shared_ptr<std::vector<engine::Vec2>> watched_ = std::make_shared<std::vector<engine::Vec2>>();  // by them

    std::shared_ptr<int> alive_ = std::make_shared<int>();
    std::vector<std::unique_ptr<engine::Worker>> workers_;  // the last member: they end before what they use
    size_t nextWorker_ = 0;
};

// Lets maps and actors that are made from now on be seen.
void showWorld();
