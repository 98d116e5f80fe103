/*
 * Draws the current map as a scaled picture and lays marks over it. Marks that stay are thrown
 * away and rebuilt as a whole, while moving ones are kept by ID and only shifted on each pass.
 * Names are first gathered as hidden captions and placed afterwards, when it is known which may be
 * shown: at once on the World kind, through nameNearest on the Hud kind. That call needs the
 * character's position, which update_npc_marks finds. Marks are stored at scaled points, so a new
 * scale means laying them out again.
 */
#include "app/game/main/MiniMapPanel.h"

#include <algorithm>
#include <cmath>

#include "app/game/model/UserDataInfo.h"
#include "app/ui/GoTo.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "native/role/GameRole.h"
#include "native/view/MapPicture.h"
#include "native/world/GhostManager.h"
#include "native/world/NetMap.h"
#include "native/world/PixesMap.h"

using engine::Color;
using engine::Rect;
using engine::Size;
using engine::Sprite;
using engine::Vec2;
using namespace resmng;

namespace {

// 1000 pixels of the map become 80 points at scale 1.
constexpr float POINTS_PER_PIXEL = 0.08f;  // of the map
constexpr float FINENESS = 1.5f;           // the large map shows the same picture enlarged
constexpr unsigned SLOW_MARKS = 60;        // passes between those of monsters and items
constexpr int BOSS_LEVEL = 100;
constexpr int SAFE_STEP = 3;  // tiles between two lights

constexpr float MARK = 5;                              // half of a mark
constexpr float NEAR_PORTAL = 22, NEAR_TOWNSMAN = 12;  // so far from a mark's middle a tap still means it
constexpr float NAME_SIZE = 13, NAME_MARGIN = 6, GAP = 1;
constexpr size_t NEAREST_NAMES = 3;

constexpr Color GREEN{150, 255, 140, 255}, RED{255, 130, 110, 255}, BLUE{150, 225, 255, 255};

void showPlayer(Sprite &mark, const AliveGhost &) {
    mark.setPicture("#mainrole_mark.png");
    mark.setScale(0.6f);
}

// This runs once, when the mark is made. A boss keeps the colours and size of its own picture;
// others share the player's picture and differ by tint.
void showMonster(Sprite &mark, const AliveGhost &monster) {
    bool boss = monster.mLevel >= BOSS_LEVEL;
    mark.setPicture(boss ? "#boss_mini.png" : "#mainrole_mark.png");
    if (boss) return;
    mark.setTint({255, 70, 50, 255});
    mark.setScale(0.7f);
}

void showItem(Sprite &mark, const AliveGhost &) {
    mark.setPicture("#mainrole_mark.png");
    mark.setTint({255, 255, 0, 255});
    mark.setScale(0.7f);
}

// The comparisons are strict, so rectangles that merely touch don't overlap.
bool overlap(const Rect &a, const Rect &b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

// Beside its mark, where it covers nothing and is not cut by the edge.
std::optional<Rect> freePlace(Size size, Vec2 mark, const Rect &within, const std::vector<Rect> &taken) {
    // The corner is that of a plate centred on the mark, and the places are offsets from it. A
    // plate 40 wide goes 5 + 20 = 25 aside, which leaves its near edge 5 from the middle of the
    // mark, just clear of it.
    Vec2 corner = mark - Vec2{size.width / 2, size.height / 2};
    float aside = MARK + size.width / 2, above = MARK + size.height / 2;
    const Vec2 places[]{{0, above},      {0, -above},     {aside, 0},       {-aside, 0},    {aside, above},
                        {-aside, above}, {aside, -above}, {-aside, -above}, {0, above * 2}, {0, -above * 2}};
    // A plate longer than the room would put the upper bound below the lower one, which std::clamp
    // doesn't allow. The inner max prevents that, and such a plate starts at the near edge.
    auto inside = [](float at, float length, float from, float to) {
        return std::round(std::clamp(at, from + GAP, std::max(to - length - GAP, from + GAP)));
    };
    // The order is the preference: above, below, the sides, the corners, then twice as far. The
    // edge may push a place back over the mark's neighbours, so the test uses the area after
    // clamping.
    for (Vec2 place : places) {
        Rect area{inside(corner.x + place.x, size.width, within.x, within.right()),
                  inside(corner.y + place.y, size.height, within.y, within.top()), size.width, size.height};
        if (std::ranges::none_of(taken, [&](const Rect &other) { return overlap(other, area); })) return area;
    }
    return std::nullopt;
}

}  // namespace

// Without a map the size keeps its default. Scaling comes last because it already lays out the
// marks and so needs the picture, both layers and the character's own mark.
MiniMapPanel::MiniMapPanel(Kind kind) : kind_(kind) {
    if (const PixesMap *map = info().getPixesMap())
        size_ = {float(map->mLogicWidth * TILE_WIDTH) * POINTS_PER_PIXEL,
                 float(map->mLogicHeight * TILE_HEIGHT) * POINTS_PER_PIXEL};
    picture_ = add(std::make_shared<Sprite>());
    moving_ = add(std::make_shared<engine::Node>());
    fixed_ = add(std::make_shared<engine::Node>());
    self_ = add(std::make_shared<Sprite>("#mainrole_mark.png"));
    self_->setTint({60, 110, 255, 255});
    self_->setScale(1.2f);
    target_ = add(std::make_shared<Sprite>("#goto_target.png"));
    target_->setAnchor({0.5, 0});
    target_->setVisible(false);
    set_scale(1);
}

bool MiniMapPanel::isArea(const std::string &name) {
    return name.find("Lv:") != name.npos;
}

// Where no ground is drawn there is no picture of it either.
void MiniMapPanel::onEnter() {
    // The exchange stands last in the condition, so painted_ is set only when the picture is
    // really asked for. An entry without a map or a ground factory leaves the next entry free to
    // try again.
    const PixesMap *map = info().getPixesMap();
    if (!map || !GroundView::factory() || std::exchange(painted_, true)) return;
    auto show = [this](const engine::Picture &picture) { picture_->setPicture(picture); };
    wholeMapPicture(map->mMapName, size_.width * FINENESS, show, shared());
}

// Resetting the passes makes the next one a slow pass, so on the HUD monsters and items move to
// their new points at once instead of up to 59 passes later.
void MiniMapPanel::set_scale(float scale) {
    scale_ = scale;
    picture_->setSize({size_.width * scale, size_.height * scale});
    picture_->align({0, 0}, {0, 0});
    update_mini_npc();
    passes_ = 0;
    update_npc_marks();
}

// Tile rows count downwards and picture points upwards, hence the subtraction: tile 0, 0 lies in
// the upper left corner, at the full scaled height.
Vec2 MiniMapPanel::pointOf(Tile tile) const {
    return Vec2{float(tile.x * TILE_WIDTH) * POINTS_PER_PIXEL,
                size_.height - float(tile.y * TILE_HEIGHT) * POINTS_PER_PIXEL} *
           scale_;
}

// --- marks that stay

void MiniMapPanel::update_mini_npc() {
    // The captions point at plates among these children, so both must be emptied together.
    // Forgetting namedAt_ lets nameNearest place the new captions even if the character hasn't
    // moved.
    fixed_->removeAllChildren();
    captions_.clear();
    namedAt_.reset();
    addSafeArea();
    for (const auto &ghost : info().getGhostManager().getGhostNpcList())
        ghost->mType == GHOST_TYPE_TRANSFROM ? addPortal(*ghost) : addTaskMark(*ghost);
    const NetMap &map = info().getNetMap();
    for (const NetMapMiniNPC &mark : map.getMMiniNpc())
        if (mark.mMapID == map.mMap_ID) addName(mark.mNpcName, {mark.mX, mark.mY});
    // Here the whole picture is the room, and the limit is the number of captions, so only lack of
    // space hides a name.
    if (kind_ == World) placeCaptions({0, 0, size_.width * scale_, size_.height * scale_}, captions_.size());
}

// Does nothing while the character's position is unknown or the same as at the last choice. A
// change of the seen part alone therefore doesn't place the names anew.
void MiniMapPanel::nameNearest(const Rect &seen) {
    if (!role_ || namedAt_ == role_) return;
    namedAt_ = role_;
    auto distance = [own = *role_](const Caption &caption) {
        return std::hypot(caption.mark.x - own.x, caption.mark.y - own.y);
    };
    // Captions are placed in list order, so sorting gives the nearest the first pick of space. A
    // stable sort keeps equally distant names from changing places.
    std::ranges::stable_sort(captions_, {}, distance);
    placeCaptions(seen, NEAREST_NAMES);
}

// In a crowd some marks remain without.
void MiniMapPanel::placeCaptions(const Rect &within, size_t most) {
    std::vector<Rect> taken;
    // The character's own mark takes its 10 by 10 square first, so no name covers it.
    if (kind_ == Hud && role_) taken.push_back({role_->x - MARK, role_->y - MARK, 2 * MARK, 2 * MARK});
    size_t shown = 0;
    for (auto [plate, mark] : captions_) {
        bool wanted = shown < most && (kind_ == World || within.contains(mark));
        std::optional<Rect> area = wanted ? freePlace(plate->size(), mark, within, taken) : std::nullopt;
        plate->setVisible(area.has_value());
        if (!area) continue;
        plate->align({0, 0}, {area->x, area->y});
        // The area is kept with a margin, so that the next plate stays at least one point away.
        taken.push_back({area->x - GAP, area->y - GAP, area->width + 2 * GAP, area->height + 2 * GAP});
        // Only a placed name counts. One that finds no room leaves its turn to the next nearest.
        ++shown;
    }
}

// The plate stays hidden until placeCaptions finds room for it. An empty text makes no caption at
// all.
void MiniMapPanel::addCaption(const std::string &text, Tile tile, Color color) {
    if (text.empty()) return;
    auto label = std::make_shared<engine::Label>(text, NAME_SIZE, color);
    label->setStyle({.size = NAME_SIZE, .bold = true});
    auto plate = std::make_shared<engine::ImageView>("#map_name.png");
    plate->setSliced(true);
    plate->setSize({label->size().width + NAME_MARGIN, label->size().height});
    plate->add(label)->align({0.5, 0.5}, {0, 0});
    plate->setVisible(false);
    captions_.push_back({fixed_->add(plate, 2), pointOf(tile)});
}

// An area gets no icon, only a red name on the World kind. A townsman gets an icon on both kinds,
// but the HUD's is a plain green mark without a name.
void MiniMapPanel::addName(const std::string &name, Tile tile) {
    if (isArea(name)) {
        if (kind_ == World) addCaption(name, tile, RED);
        return;
    }
    Sprite *icon = fixed_->add(std::make_shared<Sprite>(kind_ == Hud ? "#mainrole_mark.png" : "#npc.png"));
    icon->setPosition(pointOf(tile));
    icon->setScale(0.7f);
    if (kind_ == Hud) return icon->setTint(GREEN);
    addCaption(name, tile, GREEN);
}

void MiniMapPanel::addPortal(const AliveGhost &portal) {
    Sprite *picture = fixed_->add(std::make_shared<Sprite>("#img_map_chuan.png"), 1);
    picture->setPosition(pointOf(portal.tile()));
    if (kind_ == Hud) return picture->setScale(0.7f);
    addCaption(portal.mDespStr, portal.tile(), BLUE);
}

void MiniMapPanel::addTaskMark(const AliveGhost &npc) {
    // The flags are read by decimal digits: 11 or 21 ends in 1 and is done, 10 or 110 ends in 10
    // and offers, 20 is neither. The two can't hold together, as they need different last digits.
    bool done = npc.mNpcShowFlags % 10 == 1, offers = npc.mNpcShowFlags % 100 == 10;
    if (!done && !offers) return;
    Sprite *mark = fixed_->add(std::make_shared<Sprite>(done ? "#npc_done.png" : "#npc_accept.png"), 1);
    // The lift above the townsman is added after scaling, so it stays the same at each scale.
    mark->setPosition(pointOf(npc.tile()) + Vec2{0, kind_ == Hud ? 22.f : 28.f});
    mark->setScale(0.6f);
    // On the HUD these are the only captions, so nameNearest chooses among townsmen with a task
    // mark.
    if (kind_ == Hud) addCaption(npc.mName, npc.tile(), GREEN);
}

void MiniMapPanel::addSafeArea() {
    const auto &area = info().safe_data_;
    // The zone may belong to another map than the current one, and then it isn't drawn.
    if (!area || area->mMapID != info().getNetMap().mMap_ID) return;
    auto light = [this](int x, int y) {
        Sprite *dot = fixed_->add(std::make_shared<Sprite>("interface/big_pucture/safeArea_point.png"), -1);
        dot->setPosition(pointOf({x, y}));
        dot->setScale(0.6f);
    };
    // The lights form a diamond, where the distances across and down add up to the size. Size 6
    // gives x of -6, -3, 0, 3, 6 with y of 0, 3, 6, 3, 0. Where y is 0 the upper and lower light
    // would coincide, so one is enough.
    for (int x = -area->mSize; x <= area->mSize; x += SAFE_STEP) {
        int y = area->mSize - std::abs(x);
        light(area->mX + x, area->mY + y);
        if (y) light(area->mX + x, area->mY - y);
    }
}

// --- marks that move

void MiniMapPanel::update_npc_marks() {
    GhostManager &ghosts = info().getGhostManager();
    // On the HUD this holds at passes 0, 60, 120 and so on; the World kind never follows monsters
    // or items.
    bool slow = kind_ == Hud && passes_ % SLOW_MARKS == 0;
    ++passes_;
    if (slow) {
        follow(items_, ghosts.getGhostItemList(), showItem);
        follow(monsters_, ghosts.getGhostMonsterList(), showMonster);
    }
    follow(players_, ghosts.getGhostPlayerList(), showPlayer);
    // The character is looked up among the players' marks, so those must be followed first. If it
    // isn't there, role_ becomes empty, its own mark is hidden and nameNearest waits.
    auto own = players_.find(role().mID);
    role_ = own == players_.end() ? std::nullopt : std::optional(own->second.picture->position());
    self_->setVisible(role_.has_value());
    if (role_) self_->setPosition(*role_);
}

// Brings the marks in line with the list: a new ID gets a picture and its look once, a known one
// only a new position.
void MiniMapPanel::follow(Marks &marks, const Ghosts &ghosts, Look look) {
    for (const auto &ghost : ghosts) {
        auto [mark, isNew] = marks.try_emplace(ghost->mID);
        if (isNew) {
            mark->second.picture = moving_->add(std::make_shared<Sprite>());
            look(*mark->second.picture, *ghost);
        }
        mark->second.picture->setPosition(pointOf(ghost->tile()));
        mark->second.seen = passes_;
    }
    // A mark not stamped with this pass has left the list. Its picture is taken out of the layer
    // here, since the entry holds only a pointer and erasing it would leave the picture standing.
    std::erase_if(marks, [this](const auto &mark) {
        bool gone = mark.second.seen != passes_;
        if (gone) mark.second.picture->remove();
        return gone;
    });
}

// --- a tap

void MiniMapPanel::convert_to_worldmap_point(Vec2 screenPoint) {
    // Two measures of the same tap: point is in scaled picture points, as the marks are, and map
    // in pixels of the whole map. At scale 1, 8 points are 100 pixels.
    Vec2 point = ownPoint(screenPoint), map = point * (1 / (scale_ * POINTS_PER_PIXEL));
    if (const auto marked = markedAt(point)) {
        role().stopAutoOperation();
        role().meet(marked);
        // The target sign goes to the mark's own point, not to where the finger was.
        point = pointOf(marked->tile());
    } else {
        // This undoes the flip in pointOf. Rounding to the nearest tile means that a tap on the
        // point of a tile gives that same tile.
        const float y = size_.height / POINTS_PER_PIXEL - map.y;
        ui::setOut({"", int(std::lround(map.x / TILE_WIDTH)), int(std::lround(y / TILE_HEIGHT))});
    }
    target_->setVisible(true);
    target_->setPosition(point);
}

// The townsman or the portal whose mark is there. Null: none.
std::shared_ptr<AliveGhost> MiniMapPanel::markedAt(Vec2 point) const {
    // The distance is measured in shares of each mark's reach, so different reaches compare
    // fairly. A tap 11 from a portal gives 0.5 and 8 from a townsman 0.67: the portal wins
    // although it is farther.
    const auto gap = [&](const std::shared_ptr<AliveGhost> &ghost) {
        const float reach = ghost->mType == GHOST_TYPE_TRANSFROM ? NEAR_PORTAL : NEAR_TOWNSMAN;
        return (pointOf(ghost->tile()) - point).length() / reach;
    };
    const Ghosts ghosts = info().getGhostManager().getGhostNpcList();
    const auto nearest = std::ranges::min_element(ghosts, {}, gap);
    // An empty list yields its end, which must be ruled out before the nearest is read. A share of
    // exactly 1 still counts as a hit.
    return nearest != ghosts.end() && gap(*nearest) <= 1 ? *nearest : nullptr;
}
