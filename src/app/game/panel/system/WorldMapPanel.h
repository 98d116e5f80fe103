// The current map in large, with a list of who lives there and where its portals lead. A tap on the map or on a row
// walks there; the button of a row is there at once, as often as the server allows.
#pragma once

#include "app/game/main/MiniMapPanel.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

namespace engine {
class ScrollView;
}

class WorldMapPanel : public FeaturePanel {
public:
    explicit WorldMapPanel(CloseCallback close);

    void show() override;
    void refresh() override { miniMap_->update_npc_marks(); }  // every other frame

private:
    struct Place {
        std::string name;
        std::string map;
        Tile tile;
        bool portal = false;
    };
    static std::vector<Place> places();

    void showMap();
    void scrollToRole();
    void fillRow(const Place &place, const ui::LayoutView &row);
    void walkTo(const Place &place, engine::Node &row);

    engine::ScrollView *scroll_;
    MiniMapPanel *miniMap_;
    ui::RowList rows_;
};
