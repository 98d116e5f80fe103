// The current map as a small picture with marks: who is where, and what leads where. Picture points count right and up
// from its lower left corner.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Sprite.h"
#include "native/world/MapGeometry.h"

class AliveGhost;

class MiniMapPanel : public engine::Node {
public:
    enum Kind { World = 0, Hud = 1 };  // the HUD's also marks monsters and what lies on the ground
    explicit MiniMapPanel(Kind kind);

    static bool isArea(const std::string &name);  // of a mark: no townsman, but where monsters of a level live

    void onEnter() override;

    void update_mini_npc();                                                    // marks that don't move
    void update_npc_marks();                                                   // those that do
    std::optional<engine::Vec2> convert_to_newPoint() const { return role_; }  // the main character, scaled

    // Only this part of the picture is seen. It has room for few names: of those who have a task, the nearest.
    void nameNearest(const engine::Rect &seen);

    void set_scale(float scale);
    float get_scale() const { return scale_; }
    engine::Size get_content_size() const { return size_; }  // unscaled

    void convert_to_worldmap_point(engine::Vec2 screenPoint);  // a tap: the main character walks there

private:
    struct Mark {
        engine::Sprite *picture;
        unsigned seen;  // in this pass
    };
    struct Caption {
        engine::Node *plate;
        engine::Vec2 mark;
    };
    using Marks = std::map<uint32_t, Mark>;
    using Ghosts = std::vector<std::shared_ptr<AliveGhost>>;
    using Look = void (*)(engine::Sprite &mark, const AliveGhost &ghost);

    engine::Vec2 pointOf(Tile tile) const;
    void placeCaptions(const engine::Rect &within, size_t most);
    void addCaption(const std::string &text, Tile tile, engine::Color color);
    void addName(const std::string &name, Tile tile);
    void addPortal(const AliveGhost &portal);
    void addTaskMark(const AliveGhost &npc);
    void addSafeArea();
    void follow(Marks &marks, const Ghosts &ghosts, Look look);

    std::shared_ptr<AliveGhost> markedAt(engine::Vec2 point) const;

    Kind kind_;
    float scale_ = 1;
    engine::Size size_;
    engine::Sprite *picture_;
    engine::Node *moving_, *fixed_;
    engine::Sprite *self_, *target_;
    std::vector<Caption> captions_;
    std::optional<engine::Vec2> namedAt_;  // where the character was when the nearest were chosen
    std::optional<engine::Vec2> role_;
    Marks players_, monsters_, items_;
    unsigned passes_ = 0;
    bool painted_ = false;
};
