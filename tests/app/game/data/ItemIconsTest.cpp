/*
 * Guards the look of the pictures in two ways. One test paints the icon of each item and fails if
 * two different things get the same pixels; thingOf() decides which items count as one thing. The
 * other searches the JSON files under res for characters that isPictogram() recognises, leaving
 * out the quoted names of faces and moods.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "app/game/data/PropItem.h"
#include "app/ui/ItemManager.h"
#include "engine/core/Files.h"
#include "engine/core/Utf8.h"
#include "engine/paint/PaintedArt.h"

namespace {

// One thing may come bound, or for some days only: "桃花扇(7天)" is "桃花扇".
std::string thingOf(const data::PropItem &item) {
    // Other names in brackets stay whole and count as things of their own. A variant without a
    // bracket keeps its full name too, because substr() then gets npos.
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

    // The icon for unknown items is entered first, so an item that falls back to it fails like any
    // other double.
    std::map<std::string, std::string> things{{pixelsOf(NOBODYS_ICON), "an unknown item"}};
    for (const data::PropItem &item : data::propItem) {
        // emplace() keeps an entry that is already there, so this is the thing that had the
        // picture first.
        const std::string &first = things.emplace(pixelsOf(item.icon_id), thingOf(item)).first->second;
        EXPECT_TRUE(first == thingOf(item)) << item.name << " looks like " << first;
    }
}

bool isPictogram(char32_t character) {
    constexpr std::u32string_view PLAIN = U"\u2605\u2606";  // stars, which every font of text has
    // Both stars lie inside this range, hence the exception for them.
    bool symbol = character >= 0x2600 && character < 0x27C0;
    return character >= 0x1F000 || (symbol && PLAIN.find(character) == PLAIN.npos);
}

// A font's pictograms among painted things look like another game's.
TEST(Pictures, OnlyTheChatsFacesComeFromTheEmojiFont) {
    const std::regex face(R"re("(face|mood) [^"]*")re");
    for (const auto &file : std::filesystem::recursive_directory_iterator("res")) {
        if (file.path().extension() != ".json") continue;
        std::ifstream in(file.path());
        for (std::string line; std::getline(in, line);) {
            std::string others = std::regex_replace(line, face, "");
            // next() takes the character it returns off the front of rest, which is what ends the
            // loop.
            for (std::string_view rest = others; !rest.empty();)
                ASSERT_FALSE(isPictogram(engine::utf8::next(rest))) << file.path() << ": " << line;
        }
    }
}

}  // namespace
