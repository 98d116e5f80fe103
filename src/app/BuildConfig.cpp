/*
 * Holds the table of editions and the one configuration of the program. The first call of get()
 * builds the configuration with a copy of the desktop row, so later changes to its edition leave
 * the table alone.
 */
#include "app/BuildConfig.h"

#include "engine/core/Device.h"

namespace {

// What a row leaves out keeps the default of Edition.
const Edition EditionTable[]{
    {.GAME_SDK = "desktop", .GAME_CHANNEL = "desktop", .accountBox = true},
    {.GAME_SDK = "Test", .GAME_CHANNEL = "test", .accountBox = true, .takesPayments = false},
    {.GAME_SDK = "pemv",
     .GAME_CHANNEL = "pemv",
     .channelId = 21,
     .choosesLoginKind = true,
     .smallArt = true,
     .sellsLargestTopUp = false},
    {.GAME_SDK = "union", .channelId = 31, .checksToken = true, .codesFromPlatform = true, .sellsLargestTopUp = false},
    {.GAME_SDK = "partner",
     .GAME_CHANNEL = "partner",
     .channelId = 32,
     .reportsUsers = true,
     .personalCentre = true,
     .priceTier = "small"},
    {.GAME_SDK = "apple",
     .GAME_SDKB = "AppStore",
     .GAME_CHANNEL = "apple",
     .downloads = false,
     .loadingTips = false,
     .priceTier = "store"},
};

}  // namespace

// Compares exactly, capitals included. The row lives as long as the program.
const Edition *findEdition(std::string_view sdk) {
    for (const Edition &edition : EditionTable)
        if (edition.GAME_SDK == sdk) return &edition;
    return nullptr;
}

// The paths are simply appended, so the root must end in a slash; an empty one becomes just that.
void BuildConfig::setServices(std::string root) {
    if (root.empty() || root.back() != '/') root += '/';
    CENTER_URL = CENTER_INSIDE_URL = root;
    VARNHOLT_CHECKTOKEN = root + "varnholt/token.php";
    VARNHOLT_SET_USER_DATA = root + "bi/varnholt/setUser.php?";
}

int BuildConfig::CHANNEL_ID(engine::Platform platform) const {
    // The edition's own number wins on every platform: union is 31 on iOS too, where desktop gets
    // 11.
    if (edition.channelId) return edition.channelId;
    if (platform == engine::Platform::Ios) return 11;
    return GAME_TAG == "Debug" ? 1 : 6;
}

BuildConfig &BuildConfig::get() {
    static BuildConfig config;
    return config;
}
