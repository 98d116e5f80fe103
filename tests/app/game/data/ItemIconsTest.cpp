#include <gtest/gtest.h>

#include "app/game/data/PropItem.h"
#include "app/ui/ItemManager.h"
#include "engine/core/Files.h"
#include "engine/paint/PaintedArt.h"

namespace {

// One thing may come bound, or for some days only: "桃花扇(7天)" is "桃花扇".
std::string thingOf(const data::PropItem &item) {
    bool isVariant = item.lasttime || item.name.ends_with("(永久)") || item.name.find("(绑") != std::string::npos;
    return isVariant ? item.name.substr(0, item.name.find_first_of("([")) : item.name;
}

TEST(ItemIcons, NoTwoThingsLookTheSame) {
    constexpr int NOBODYS_ICON = 19999;
    constexpr float COARSE = 0.5f;  // what differs only in a detail doesn't count
    engine::Files files{""};
    files.addSearchPath("res");
    engine::PaintedArt art(files);
    auto pixelsOf = [&](int icon) {
        engine::Image image = art.paint(ItemManager::iconName(icon), COARSE);
        return std::string(reinterpret_cast<const char *>(image.pixels.data()), std::span(image.pixels).size_bytes());
    };

    std::map<std::string, std::string> things{{pixelsOf(NOBODYS_ICON), "an unknown item"}};
    for (const data::PropItem &item : data::propItem) {
        const std::string &first = things.emplace(pixelsOf(item.icon_id), thingOf(item)).first->second;
        EXPECT_TRUE(first == thingOf(item)) << item.name << " looks like " << first;
    }
}

}  // namespace
