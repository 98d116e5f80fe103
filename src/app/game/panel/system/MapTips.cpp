// A banner at the entry into a well-known map: its name, and the level that it is made for.
#include "app/game/main/StageDirector.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/MainTaskPanel.h"
#include "native/world/NetMap.h"

namespace {

// The name has to equal the map's mName exactly for a banner to appear.
struct MapLevel {
    std::string_view name, level;
};
constexpr MapLevel MAP_LEVELS[]{
    {"龙影村", "1级"},  {"浅水湾", "1级"},    {"Ostmar", "10级"}, {"王城", "10级"},
    {"卧龙岭", "10级"}, {"山贼洞窟", "15级"}, {"虎啸山", "20级"}, {"虎啸窟", "25级"},
    {"燕巢荡", "30级"}, {"水晶殿", "35级"},   {"竹海", "40级"},   {"万毒殿", "45级"},
    {"冰原", "50级"},   {"冰雪回廊", "55级"}, {"沙漠", "60级"},   {"迷失地宫", "65级"},
};

constexpr double FADE = 0.3, STAY = 2;

// One character a line.
std::string column(std::string_view text) {
    std::string lines;
    for (char byte : text) {
        // In UTF-8 the bytes that continue a character are 10xxxxxx. Another byte begins one, so
        // the six bytes of 竹海 become two lines and no character is torn apart.
        bool begins = (uint8_t(byte) & 0xc0) != 0x80;
        if (begins && !lines.empty()) lines += '\n';
        lines += byte;
    }
    return lines;
}

// Looks the map up when the part enters and hands StageDirector a function that builds the banner
// when it is called. That function may keep a reference to the row, as the table is static. A map
// outside the table gets no banner.
class MapTips : public HudPart {
public:
    using HudPart::HudPart;

    void onEnter() override {
        for (const MapLevel &map : MAP_LEVELS)
            if (map.name == info().getNetMap().mName)
                layers().part<StageDirector>()->announce(Speaker::MapSign, [this, &map] { return onShowMapTips(map); });
    }

private:
    // Among the controls: a window that opens meanwhile covers it.
    engine::Node *onShowMapTips(const MapLevel &map) {
        ui::LayoutView view("interface/UI_Main_MapTips");
        // Leaves before coverArrow, so a layout that fails to load does not keep the arrow
        // covered.
        if (!view) return nullptr;
        view.setText("Label_map", column(map.name));
        view.setText("Label_level", map.level);
        view.root()->setOpacity(0);
        auto &tracker = *layers().part<MainTaskPanel>();
        tracker.coverArrow(true);
        // Lasts 2.6 seconds: 0.3 to fade in, 2 to stay, 0.3 to fade out. The arrow is uncovered
        // before removeSelf takes away the node that runs the sequence.
        view.root()->run(
            engine::sequence({engine::fadeIn(FADE), engine::delay(STAY), engine::fadeOut(FADE),
                              engine::call([&tracker] { tracker.coverArrow(false); }), engine::removeSelf()}));
        return layers().bg_layer_->add(view.take());
    }
};

const HudPartRow row = hudPartRow<MapTips>(corner::CENTER);

}  // namespace
