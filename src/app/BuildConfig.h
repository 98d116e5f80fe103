// Which edition of the game this program is, and whom it talks to. Filled at start, before anything reads it; it never
// changes afterwards.
#pragma once

#include <string>
#include <string_view>

namespace engine {
enum class Platform;
}

// The codes by which the services know one edition, and what it does differently from the others. Code that differs by
// edition asks for a property here and never compares codes: a new edition is a new row of EditionTable.
struct Edition {
    std::string GAME_SDK, GAME_SDKB = "varnholt", GAME_CHANNEL = "none";
    int channelId = 0;               // at the centre service; 0: as its platform has it
    bool accountBox = false;         // the player types an account; otherwise the publisher's platform gives one
    bool checksToken = false;        // the platform's account is exchanged for one of the game
    bool choosesLoginKind = false;   // the player signs in by QQ or by WeChat
    bool downloads = true;           // a part of the art comes while one plays
    bool codesFromPlatform = false;  // the platform knows the three codes, and tells the device id
    bool reportsUsers = false;       // tells the publisher who plays on which device
    bool loadingTips = true;         // the loading screen gives a hint about the game
    bool smallArt = false;           // began with fewer clothes, see AvatarReplace.h
    bool personalCentre = false;     // accounts are changed in a window of the platform
    bool takesPayments = true;       // otherwise every top-up is refused
    bool sellsLargestTopUp = true;   // of the nine amounts
    std::string priceTier;           // a row of data::priceTiers; "": a hundred ingots a yuan
    std::string storePage;           // where players rate the game
};

const Edition *findEdition(std::string_view sdk);  // null: unknown

struct BuildConfig {
    std::string APP_NAME = "Varnholt";
    Edition edition = *findEdition("desktop");
    std::string GAME_ENV = "release";  // or "test"
    std::string GAME_TAG = "Release";  // or "Debug": asks the centre service of the local network
    bool DEBUG_FPS = false;            // frame rate and draw calls in a corner of the screen
    std::string TEST_ACCOUNT_PREFIX;   // accounts that begin with it can't top up; "": there are none

    // --- services; those of the local server, unless the command line names others
    std::string CENTER_URL, CENTER_INSIDE_URL;
    std::string VARNHOLT_CHECKTOKEN, VARNHOLT_SET_USER_DATA;
    void setServices(std::string root);  // all of them at one address

    std::string downloadScript;  // how the resource pack comes on a desktop, see Downloader.h; "": it is complete

    int CHANNEL_ID(engine::Platform platform) const;

    static BuildConfig &get();
};
