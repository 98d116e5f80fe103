/*
 * Shows a map as blocks of painted ground with props among the actors, and draws names, bars and
 * numbers over them. render takes the map position of the upper left corner of the screen and
 * brings props in and out; the ground node then calls drawGround, which asks for blocks and draws
 * those that have arrived. Painting runs on workers, and each image comes back through the main
 * queue to storeBlock; without a window blocks are painted at once. The constructor adds the
 * ground, but props and the overhead layer wait for joinActors.
 */
#include "native/view/MapView.h"

#include <array>
#include <cmath>
#include <set>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/MainQueue.h"
#include "engine/paint/Blanks.h"
#include "engine/scene/Node.h"
#include "native/role/GameRole.h"
#include "native/view/ActorView.h"
#include "native/view/PropNode.h"
#include "native/world/AliveGhost.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/UserData.h"

using engine::Engine;
using engine::Image;
using engine::Rect;
using engine::Size;
using engine::Vec2;
using resmng::GROUND_HEIGHT;
using resmng::GROUND_WIDTH;

namespace {

constexpr size_t MOST_BLOCKS = 48;
constexpr int64_t APPEARS = 160;  // milliseconds
constexpr int LIQUID_SIZE = 256;  // points
constexpr int OVERHEAD_ZORDER = 1 << 28;
constexpr int64_t CROWD_TIME = 100;  // milliseconds between two looks for crowds

// With its edges on whole pixels, as it is painted: it is then copied, not filtered.
Rect blockArea(int column, int row, float scale) {
    // Neighbours round their common edge the same way, so they meet without a gap. At scale 1.25
    // an edge at 333 points is pixel 416.25, rounded to 416, which is 332.8 points.
    auto edge = [scale](int points) { return std::round(float(points) * scale) / scale; };
    float left = edge(column * GROUND_WIDTH), right = edge((column + 1) * GROUND_WIDTH);
    float top = edge(row * GROUND_HEIGHT), bottom = edge((row + 1) * GROUND_HEIGHT);
    return {left, -bottom, right - left, bottom - top};
}

// Names, bars and numbers of all actors, in front of everything else on their layer.
class OverheadLayer : public engine::Node {
protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override {
        auto user = GameData::userData();
        if (!user || !user->m_pGhostManager) return;
        int64_t now = UserData::millisecondNow();
        // At most a tenth of a second, so that neither the first frame, where last_ is 0, nor a
        // long pause counts as one huge step.
        float seconds = float(std::clamp<int64_t>(now - last_, 0, 100)) / 1000;
        last_ = now;

        engine::DrawState own = state;
        own.transform = renderer.onPixelGrid(state.transform);
        Vec2 corner = own.transform.inverse().apply({0, 0});
        engine::Size screen = renderer.size();
        // Wider than the screen: y runs upwards, so a figure whose foot is up to 170 below the
        // lower edge can still show its name above it.
        Rect near{corner.x - 80, corner.y - 170, screen.width + 160, screen.height + 200};
        seen_.clear();
        auto role = GameData::mainRole();
        hero_ = role ? static_cast<SceneView *>(role->view()) : nullptr;
        for (const auto &[id, ghost] : user->m_pGhostManager->all()) {
            const engine::Node &body = *ghost->m_pBodySprite;
            auto *view = static_cast<SceneView *>(ghost->view());
            if (view && body.parent() == parent() && body.visible() && near.contains(body.position()))
                seen_.push_back({view, body.position()});
        }
        for (auto &[view, foot] : seen_) view->drawThrough(renderer, own, foot);
        if (now >= lookAgain_) {
            lookAgain_ = now + CROWD_TIME;
            lookForCrowds();
            partLabels();
        }
        // Bars, texts and numbers each get a pass over all actors, so that no bar of one covers
        // the name of another.
        for (auto &[view, foot] : seen_) view->drawBar(renderer, own, {foot.x + view->labelAside(), foot.y}, seconds);
        for (auto &[view, foot] : seen_)
            view->drawTexts(renderer, own, {foot.x + view->labelAside(), foot.y}, seconds, now);
        for (auto &[view, foot] : seen_) view->drawNumbers(renderer, own, foot, now);
    }

private:
    // Figures are counted by tile. The screen has fewer tiles than the table, so that no two share a place.
    void lookForCrowds() {
        constexpr unsigned COLUMNS = 64, ROWS = 32;
        std::array<uint8_t, COLUMNS * ROWS> figures{};
        auto on = [&](int x, int y) -> uint8_t & {
            // Unsigned, so that tiles left of or above 0 wrap around too: x -1 lands in column 63.
            return figures[unsigned(y) % ROWS * COLUMNS + unsigned(x) % COLUMNS];
        };
        for (auto &[view, foot] : seen_) {
            const Tile tile = tileAt(flipped(foot));
            if (view->isFigure()) ++on(tile.x, tile.y);
        }
        auto countAround = [&](Tile tile, SceneView::Room room) {
            int count = 0;
            for (int y = -room.above; y <= room.below; ++y)
                for (int x = -room.aside; x <= room.aside; ++x) count += on(tile.x + x, tile.y + y);
            return count;
        };
        for (auto &[view, foot] : seen_) {
            const Tile tile = tileAt(flipped(foot));
            const auto room = view->room();
            // A figure finds itself in the count as well, hence more than 1. A view without a room
            // is crowded only if it is a thing whose name lies on a figure.
            view->setCrowded(room ? countAround(tile, *room) > 1 : view->isThing() && liesOnFigure(*view, foot));
        }
    }

    // The main character is no matter: names part from him.
    bool liesOnFigure(const SceneView &thing, Vec2 place) const {
        constexpr Size BODY{30, 100};  // with its name
        const Rect name = thing.labelArea(place);
        return std::ranges::any_of(seen_, [&](const Seen &one) {
            const auto &[view, foot] = one;
            const Rect body{foot.x - BODY.width / 2, foot.y, BODY.width, BODY.height};
            return view != hero_ && view->isFigure() && !name.intersection(body).empty();
        });
    }

    // The main character wears nobody else's name: one that would lie on him parts to the side.
    void partLabels() {
        constexpr float SHOULDERS = 24, HEIGHT = 84;
        const auto hero = std::ranges::find(seen_, hero_, &Seen::first);
        if (hero == seen_.end()) return;
        const Vec2 place = hero->second;
        const std::array taken{Rect{place.x - SHOULDERS, place.y, 2 * SHOULDERS, HEIGHT}, hero_->labelArea(place)};
        for (auto &[view, foot] : seen_) {
            if (view == hero_) continue;
            const Rect label = view->labelArea(foot);
            float aside = 0;
            for (const Rect &part : taken) {
                if (label.intersection(part).empty()) continue;
                // Out to the side on which its owner stands. With the hero at 100 his body takes
                // 76 to 124; a label from 60 to 90 whose foot is at 75 gets 76 - 90 = -14. The
                // longer of the two ways wins, so that the label clears both his body and his
                // name.
                const float way = foot.x < place.x ? part.x - label.right() : part.right() - label.x;
                if (std::abs(way) > std::abs(aside)) aside = way;
            }
            view->moveLabel(aside);
        }
    }

    using Seen = std::pair<SceneView *, Vec2>;
    // Plain pointers, filled anew at each draw and not to be used after it.
    std::vector<Seen> seen_;
    SceneView *hero_ = nullptr;  // of this frame
    int64_t last_ = 0, lookAgain_ = 0;
};

}  // namespace

// On the layer of the map.
class MapView::GroundNode : public engine::Node {
public:
    explicit GroundNode(MapView &view) : view(&view) {}
    MapView *view;  // null once it has gone

protected:
    void draw(engine::Renderer &renderer, const engine::DrawState &state) override {
        if (!view) return;
        *view->watched_ = PropNode::placesToBeSeen();  // the props are drawn after the ground
        view->drawGround(renderer, state);
    }
};

MapView::MapView(const PixesMap &map, engine::Node &layer)
    : look_(MapLook::load(map.mMapName)),
      art_(FigureArt::get()),
      ground_(std::make_shared<GroundNode>(*this)),
      atOnce_(Engine::get().renderer().window() == nullptr) {
    if (!look_) look_ = MapLook::plain(map);
    liquidKind_ = look_->liquid();
    layer.addChild(ground_);
    // Sorted by the block that holds the foot. The pointers lead into the props of look_, which
    // must neither change nor go while props_ is in use.
    for (const Prop &prop : look_->props)
        props_[{int(prop.foot.x) / GROUND_WIDTH, int(prop.foot.y) / GROUND_HEIGHT}].push_back(&prop);
    for (int i = 0; i < 4; ++i) workers_.push_back(std::make_unique<engine::Worker>());
}

MapView::~MapView() {
    // The node is shared, so it can outlive the view; a draw after this finds null and stops.
    static_cast<GroundNode &>(*ground_).view = nullptr;
    ground_->remove();
    for (auto &[place, nodes] : standing_)
        for (auto &node : nodes) node->remove();
}

void MapView::joinActors(engine::Node &layer) {
    actors_ = layer.weak_from_this();
    layer.addChild(std::make_shared<OverheadLayer>(), OVERHEAD_ZORDER);
}

void MapView::render(float x, float y) {
    corner_ = {x, y};
    streamProps();
}

// --- the ground

void MapView::drawGround(engine::Renderer &renderer, const engine::DrawState &state) {
    engine::Size screen = renderer.size();
    // Blocks lie at negative y, see blockArea. With a screen 600 high and corner_.y 1000, map row
    // 1000 comes to y 600, the top, and row 1600 to 0.
    engine::DrawState own = state;
    // Map pixels, y downwards, become points of this layer.
    own.transform = renderer.onPixelGrid(state.transform.translated(-corner_.x, screen.height + corner_.y));

    int columns = (look_->width * resmng::TILE_WIDTH + GROUND_WIDTH - 1) / GROUND_WIDTH;
    int rows = (look_->height * resmng::TILE_HEIGHT + GROUND_HEIGHT - 1) / GROUND_HEIGHT;
    auto blockAt = [](float at, int size) { return int(std::floor(at / float(size))); };
    int left = blockAt(corner_.x, GROUND_WIDTH), right = blockAt(corner_.x + screen.width, GROUND_WIDTH);
    int top = blockAt(corner_.y, GROUND_HEIGHT), bottom = blockAt(corner_.y + screen.height, GROUND_HEIGHT);
    int64_t now = UserData::millisecondNow();

    // The second round meets the visible blocks again, but wantBlock returns at once for those
    // already asked for or up to date.
    for (int ring = 0; ring <= (atOnce_ ? 0 : 1); ++ring)  // what is seen first, then one more around it
        for (int row = std::max(0, top - ring); row <= std::min(rows - 1, bottom + ring); ++row)
            for (int column = std::max(0, left - ring); column <= std::min(columns - 1, right + ring); ++column)
                wantBlock({column, row});
    // What was painted for a former scale and is not wanted now.
    std::erase_if(blocks_, [&](const auto &entry) {
        // Outdated blocks in sight were asked for again just above, so they keep their old picture
        // until the new one comes.
        return !entry.second.asked && entry.second.generation != renderer.generation();
    });

    for (int row = std::max(0, top); row <= std::min(rows - 1, bottom); ++row) {
        for (int column = std::max(0, left); column <= std::min(columns - 1, right); ++column) {
            const Block &block = blocks_[{column, row}];
            Rect area = blockArea(column, row, renderer.artScale());
            engine::DrawState fading = own;
            if (!atOnce_) fading.opacity *= std::clamp(float(now - block.arrived) / APPEARS, 0.f, 1.f);
            if (!block.picture || fading.opacity < 1)
                renderer.fill(area, look_->dark ? engine::Color::rgb(0x1c1a22) : engine::Color::rgb(0x7a9a54), own);
            if (!block.picture) continue;
            if (block.liquid) drawLiquid(renderer, fading, area);
            renderer.draw(block.picture, area, fading);
        }
    }
}

// Two layers of waves that move across each other.
void MapView::drawLiquid(engine::Renderer &renderer, const engine::DrawState &state, const Rect &area) {
    if (!liquid_) {
        auto texture = [&](int layer) {
            Image image =
                engine::paintsBlanks ? engine::blank() : GroundTextures::liquid(liquidKind_, layer, LIQUID_SIZE);
            return engine::Picture{renderer.createTexture(image),
                                   {0, 0, float(image.width), float(image.height)},
                                   {LIQUID_SIZE, LIQUID_SIZE},
                                   {},
                                   {}};
        };
        liquid_ = texture(0), sparkle_ = texture(1);
    }
    // Taken modulo 10000 seconds and divided as a double, so that the float keeps its fractions.
    float time = float(double(UserData::millisecondNow() % 10000000) / 1000);
    Vec2 lower = state.transform.apply({area.x, area.y});
    renderer.pushClip({lower.x, lower.y, area.width, area.height});
    auto tile = [&](const engine::Picture &picture, Vec2 speed, engine::Blend blend, engine::Color tint) {
        auto shift = [&](float from, float speed) {
            float moved = std::fmod(from - time * speed, float(LIQUID_SIZE));
            // Apart from whole textures the start depends on the time alone, so all blocks show
            // one pattern without seams. From 0, with speed 9 after 10 seconds, -90 becomes 166:
            // the first texture starts at -166, the next at 90.
            return from - (moved < 0 ? moved + LIQUID_SIZE : moved);
        };
        for (float y = std::floor(shift(area.y, speed.y)); y < area.top(); y += LIQUID_SIZE)
            for (float x = std::floor(shift(area.x, speed.x)); x < area.right(); x += LIQUID_SIZE)
                renderer.draw(picture, {x, y, LIQUID_SIZE, LIQUID_SIZE}, state, tint, blend);
    };
    tile(liquid_, {9, 3}, engine::Blend::Normal, {});
    tile(sparkle_, {-7, 5}, engine::Blend::Additive, {});
    renderer.popClip();
}

// Looks at a border of tiles around the block too, so that liquid just outside also puts waves
// beneath it. Past the edge of the map, at() repeats the last tile.
bool MapView::hasLiquid(Place place) const {
    using resmng::TILE_HEIGHT, resmng::TILE_WIDTH;
    int left = place.first * GROUND_WIDTH / TILE_WIDTH, top = place.second * GROUND_HEIGHT / TILE_HEIGHT;
    for (int y = top - 1; y <= top + GROUND_HEIGHT / TILE_HEIGHT + 1; ++y)
        for (int x = left - 1; x <= left + GROUND_WIDTH / TILE_WIDTH + 1; ++x)
            if (isLiquid(look_->at(x, y))) return true;
    return false;
}

// The grounds in sight, side by side, before the pictures that need them all.
void MapView::prepareTextures() {
    if (atOnce_) return;
    engine::Size screen = Engine::get().renderer().size();
    std::set<Ground> kinds;
    for (float y = 0; y < screen.height; y += resmng::TILE_HEIGHT)
        for (float x = 0; x < screen.width; x += resmng::TILE_WIDTH)
            kinds.insert(look_->at(int(corner_.x + x) / resmng::TILE_WIDTH, int(corner_.y + y) / resmng::TILE_HEIGHT));
    // Each task holds the textures itself, so a new painter for another scale doesn't take them
    // away. Liquids are left out, as drawLiquid makes their textures.
    for (Ground kind : kinds)
        if (!isLiquid(kind)) work([textures = painter_->textures(), kind] { textures->get(kind); });
}

void MapView::wantBlock(Place place) {
    engine::Renderer &renderer = Engine::get().renderer();
    Block &block = blocks_[place];
    if (block.asked || (block.picture && block.generation == renderer.generation())) return;
    if (engine::paintsBlanks) return storeBlock(place, engine::blank(), renderer.generation());
    // Both steps after the condition belong to it, joined by the comma. This way the textures are
    // handed out before the block that needs them. Tasks still running hold the former painter.
    if (!painter_ || painter_->scale() != renderer.artScale())
        painter_ = std::make_shared<GroundPainter>(look_, renderer.artScale()), prepareTextures();

    // A pixel more on each side, so that filtered edges fit together.
    auto paint = [painter = painter_, place] {
        float scale = painter->scale();
        auto pixels = [scale](int points) { return int(std::lround(float(points) * scale)); };
        // The edges are rounded, not the width, so that blocks meet at the same pixel. Points 0 to
        // 512 at scale 2 are 1024 pixels, painted as 1026 from -1.
        int left = pixels(place.first * GROUND_WIDTH), top = pixels(place.second * GROUND_HEIGHT);
        int right = pixels((place.first + 1) * GROUND_WIDTH), bottom = pixels((place.second + 1) * GROUND_HEIGHT);
        return painter->paint(left - 1, top - 1, right - left + 2, bottom - top + 2);
    };
    // Noted before painting: if the generation of the renderer changes meanwhile, the block
    // arrives as outdated and is asked for again.
    uint32_t generation = renderer.generation();
    if (atOnce_) return storeBlock(place, paint(), generation);
    block.asked = true;
    // The worker uses copies only and none of the view's members; storeBlock runs later from the
    // main queue, with alive_ as its owner.
    work([this, paint, place, generation, owner = engine::Owner(alive_)] {
        auto image = std::make_shared<Image>(paint());
        Engine::get().queue().post([this, image, place, generation] { storeBlock(place, *image, generation); }, owner);
    });
}

void MapView::storeBlock(Place place, const Image &image, uint32_t generation) {
    Block &block = blocks_[place];
    // Only for the first picture, so that one painted anew for another scale replaces the old one
    // without fading in again.
    if (!block.picture) block.arrived = UserData::millisecondNow();
    // Leaves out the extra pixel at each side: of 1026 pixels the inner 1024 are shown.
    Rect inner{1, 1, float(image.width - 2), float(image.height - 2)};
    block.picture = {Engine::get().renderer().createTexture(image), inner, {GROUND_WIDTH, GROUND_HEIGHT}, {}, {}};
    block.generation = generation;
    block.asked = false;
    block.liquid = hasLiquid(place);
    // This comes last, since it may erase the very block that the reference above names.
    if (blocks_.size() > MOST_BLOCKS)
        releaseFarGround(int(corner_.y) / GROUND_HEIGHT + 2, int(corner_.x) / GROUND_WIDTH + 2);
}

// Counted from 1 by the caller: the ground that the character stands on.
void MapView::releaseFarGround(int row, int column) {
    // Keeps five columns and five rows around the given place. With the corner in column 3,
    // counted from 0, the caller passes 5, so columns 2 to 6 stay. A block that is still being
    // painted stays as well.
    std::erase_if(blocks_, [&](const auto &entry) {
        const auto &[place, block] = entry;
        return !block.asked && (std::abs(place.first + 1 - column) > 2 || std::abs(place.second + 1 - row) > 2);
    });
}

// --- what stands on it

void MapView::streamProps() {
    auto layer = actors_.lock();
    if (!layer) return;
    engine::Size screen = Engine::get().renderer().size();
    auto blockAt = [](float at, int size) { return int(std::floor(at / float(size))); };
    int left = blockAt(corner_.x - 400, GROUND_WIDTH), right = blockAt(corner_.x + screen.width + 400, GROUND_WIDTH);
    // A prop belongs to the block of its foot, but its picture reaches further, so the range is
    // wider than the screen. It is widest below, from where tall props rise into view.
    int top = blockAt(corner_.y - 160, GROUND_HEIGHT), bottom = blockAt(corner_.y + screen.height + 520, GROUND_HEIGHT);

    std::erase_if(standing_, [&](auto &entry) {
        auto [column, row] = entry.first;
        if (column >= left && column <= right && row >= top && row <= bottom) return false;
        for (auto &node : entry.second) node->remove();
        return true;
    });
    for (int row = top; row <= bottom; ++row) {
        for (int column = left; column <= right; ++column) {
            auto here = props_.find({column, row});
            // Blocks that stand already keep their nodes, so that a prop doesn't get a second one.
            if (here == props_.end() || standing_.contains(here->first)) continue;
            auto &nodes = standing_[here->first];
            for (const Prop *prop : here->second) {
                auto node = std::make_shared<PropNode>(art_, *prop, watched_);
                layer->addChild(node, prop->depth());
                nodes.push_back(std::move(node));
            }
        }
    }
}

// Both factories are references that are overwritten here, so this must run before the views that
// are to come from them are made.
void showWorld() {
    GroundView::factory() = [](const PixesMap &map, engine::Node &layer) {
        return std::make_unique<MapView>(map, layer);
    };
    GhostView::factory() = makeActorView;
}
