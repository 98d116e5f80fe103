/*
 * Keeps the small map, its buttons and the position text in step with the character.
 * updateMapInfo() is the regular entry: it renews the text and then shifts the map picture under
 * its field. Folding sends the top bar away, and the fold button then carries the red dot for
 * buttons up there.
 */
#include "app/game/main/MapFrame.h"

#include <algorithm>

#include "app/game/main/ActivityNotices.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/MiniMapPanel.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"

using namespace resmng;

MapFrame::MapFrame(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_MiniMap", {1, 1})) {
    opens(view_, "ImageView_212", MINI_MAP_INFO);
    opens(view_, "Button_itemmall", MALL_INFO);
    opens(view_, "Button_bag", BOTTOM_BAG_INFO);
    view_.onTap("Button_seting", [this] { hud_.openPanel(BOTTOM_SETTING_INFO, "system"); });
    view_.onTap("Button_68474", [this] {
        hud_.part<ActivityNotices>()->removeActivityNotice();
        fold(!folded_);
    });
    // Entered without a panel to open, as its tap already folds the bar.
    own(view_, "Button_68474", MINI_MAP_ZOOM);

    view_.setText("Label_mapname", info().getNetMap().mName);
    if (engine::Widget *field = view_.get("Panel_field"))
        mini_map_ = field->add(std::make_shared<MiniMapPanel>(MiniMapPanel::Hud));
    updateMapInfo();
}

void MapFrame::updateMapInfo() {
    Tile here = role().tile();
    // The text changes with the tile, but the map is moved at each call.
    if (!(here == shown_)) {
        shown_ = here;
        view_.setText("Label_pos", std::to_string(here.x) + "," + std::to_string(here.y));
    }
    followRole();
}

// The character's mark stays in the middle, but for the map's edges.
void MapFrame::followRole() {
    if (!mini_map_) return;
    mini_map_->update_npc_marks();
    std::optional<engine::Vec2> mark = mini_map_->convert_to_newPoint();
    if (!mark) return;
    engine::Size field = mini_map_->parent()->size(), picture = mini_map_->get_content_size();
    auto place = [scale = mini_map_->get_scale()](float field, float mark, float picture) {
        // Centres the mark, but lets no edge of the picture come inside the field. For a field of
        // 200 and a picture of 500 at scale 1, a mark at 250 gives -150, one at 60 gives 0 instead
        // of 40, and one at 480 gives -300 instead of -380.
        return std::max(std::min(field / 2 - mark, 0.f), field - picture * scale);
    };
    mini_map_->setPosition(place(field.width, mark->x, picture.width), place(field.height, mark->y, picture.height));
    // The part of the map now in view, in the map's own measure: a position of -150 means that it
    // begins at 150.
    mini_map_->nameNearest({-mini_map_->position().x, -mini_map_->position().y, field.width, field.height});
}

void MapFrame::update_mini_npc() {
    if (mini_map_) mini_map_->update_mini_npc();
}

void MapFrame::fold(bool folded) {
    folded_ = folded;
    hud_.topBar->setAway(TopBar::Folded, folded);
    view_.setPicture("Button_68474", folded ? "#expansion.png" : "#contraction.png");
    // The dot depends on folded_, so it is worked out again after the change.
    updateNtips();
}

void MapFrame::updateNtips() {
    ui::setBadge(view_.get("Button_68474"), folded_ && checkIsHaveNOnTop());
}

bool MapFrame::checkIsHaveNOnTop() const {
    return ui::hasBadge(hud_.buttonOf(GIFT_INFO_BTN)) || ui::hasBadge(hud_.buttonOf(ACTIVITY_ALL_BUTTON));
}
