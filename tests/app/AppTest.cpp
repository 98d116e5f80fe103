// The application itself: what is remembered, and what is left behind on the ways out.
#include "app/MyApp.h"

#include <gtest/gtest.h>

#include <csignal>
#include <fstream>

#include "CaughtLog.h"
#include "TemporaryFolder.h"
#include "app/BuildConfig.h"
#include "app/game/audio/GameAudio.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/WaysOut.h"
#include "app/game/main/Hud.h"
#include "app/game/model/DataForOnlyUser.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Guide.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Platform.h"
#include "app/resmng/Popups.h"
#include "app/resmng/Settings.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/Stage.h"
#include "engine/audio/Audio.h"
#include "engine/core/Guard.h"
#include "engine/net/Http.h"
#include "engine/tour/Tour.h"
#include "native/bridge/Bridges.h"
#include "native/net/Protocol.h"
#include "native/net/TestServer.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace {

// Writes down what it is asked to play as words in one string, so a test can compare order and
// number at once. The first 16 characters of a path are cut off, so a shorter path would throw.
struct Listener : engine::Audio {
    void playEffect(std::string_view file) override { heard += " effect " + std::string(file.substr(16)); }
    void stopEffects() override { heard += " silence"; }
    void playMusic(std::string_view file) override { heard += " " + std::string(file.substr(16)); }
    void pauseMusic() override { heard += " pause"; }
    void resumeMusic() override { heard += " resume"; }
    std::string heard;
};

// Never calls back, so for the client each request stays open without answer or error.
struct SilentWeb : engine::Http {
    void get(const std::string &, Callback, engine::Owner) override {}
};

// The real client without a window, in front of a server that the test plays.
struct Client {
    // Calls a member function while the object is still being built. That works because it uses
    // just audio, which is declared before stage and so exists already.
    explicit Client(const std::filesystem::path &folder = {}) : stage(options(folder)) {
        app.run();
        stage.step();
    }

    // What signing in and entering the world bring about.
    void enter(const std::string &name, const std::string &serverName = "S1") {
        // The server's name is set anew each time, since a character's notes are kept apart by
        // server as well.
        localStorage().set("server_name", serverName);
        NetClient::shareHandle().connect("", 0);
        stage.step();
        // The name comes before the personal settings are loaded, as those differ from character
        // to character.
        UserDataInfo::getInstance().getMainRole().mName = name;
        init_personal_setting();
        info().getNetMap().mMapFile = "v02";
        UserDataInfo::getInstance().switch2GameScene();
        GameData::s_game_state = GAME_STATE_RUNNING;
    }

    engine::EngineOptions options(const std::filesystem::path &folder) {
        engine::EngineOptions options;
        options.writable = folder;
        options.audio = audio;
        options.http = std::make_shared<SilentWeb>();
        options.width = 96, options.height = 64;  // nobody looks: small pictures do
        return options;
    }

    // The order of these members matters: stage needs audio, and app needs both stage and server.
    // They are destroyed in reverse, so the app goes first, while all it uses is still there.
    std::shared_ptr<Listener> audio = std::make_shared<Listener>();
    Stage stage;
    TestServer server;
    MyApp app{stage.engine, server.dial()};
};

// How often the screen says it.
int wordsOf(const std::string &word) {
    // Splitting gives one piece more than there are occurrences: a word that stands twice leaves
    // three pieces, and one that is missing leaves the text whole, which counts as 0.
    return int(split(engine::Tour::textOf(*engine::Engine::get().scene()), word).size()) - 1;
}

bool isShown(int index) {
    return LayerManager::getInstance().getShowLayerByIndex(index) != nullptr;
}

}  // namespace

TEST(App, OnlyTheOtherDigitChangesASwitch) {
    Client client;
    struct {
        const char *key;
        // A reference to the switch itself, so the check below sees what init_setting made of it.
        bool &value;
        std::string stored;
        bool expected;
    } cases[]{
        {"SOUND_STATE", SOUND_STATE, "", true},    {"SOUND_STATE", SOUND_STATE, "0", false},
        {"SOUND_STATE", SOUND_STATE, "no", true},  {"MUSIC_STATE", MUSIC_STATE, "0", false},
        {"TRADE_STATE", TRADE_STATE, "", true},    {"REFUSE_GROUP", REFUSE_GROUP, "", false},
        {"REFUSE_GROUP", REFUSE_GROUP, "1", true}, {"HIDE_PLAYER", HIDE_PLAYER, "yes", false},
        {"HIDE_PLAYER", HIDE_PLAYER, "1", true},
    };
    for (auto &one : cases) {
        // The order of the cases counts too: sound is off after "0", and the "no" that follows
        // must bring back the default, not keep the last value.
        localStorage().set(one.key, one.stored);
        init_setting();
        EXPECT_EQ(one.value, one.expected) << one.key << " " << one.stored;
    }
}

TEST(App, ChoicesOutliveTheProgramAndReachTheCoreWithEachCharacter) {
    // Stands outside the block, so the files outlast the first client and the second can read
    // them.
    TemporaryFolder folder;
    {
        Client client(folder.path);
        client.enter("Aldo");
        setIsPlaySound(false);
        setHidePlayer(true);
        setRoleSwitch("PICKUP_GOLD", false);
        setPotionStep(HP_THRESHOLD, 3);
        setDownloadStatusToDone();
    }
    Client client(folder.path);
    client.enter("Aldo");
    UserData &user = UserDataInfo::getInstance().getUserData();
    EXPECT_FALSE(SOUND_STATE);
    EXPECT_TRUE(getDownloadStatus());
    EXPECT_TRUE(user.m_bHidePlayer);
    EXPECT_EQ(user.getBGroup(PICK_GOLD), 0);
    // A step is worth ten, so step 3 is read back as 30. The other threshold was not touched and
    // shows its default of 80.
    EXPECT_EQ(user.gettGroup(HP_THRESHOLD), 30);
    EXPECT_EQ(user.gettGroup(MP_THRESHOLD), 80);

    resmng::changePlayer();
    client.enter("Berta");
    UserData &next = UserDataInfo::getInstance().getUserData();
    // Picking up gold belongs to the character, so the second one has the default again, while
    // hiding players holds for both.
    EXPECT_EQ(next.getBGroup(PICK_GOLD), 1);
    EXPECT_EQ(next.getBGroup(AUTO_PK), 0);
    EXPECT_EQ(next.getfGroup(DRINK_HP), 1);
    EXPECT_TRUE(next.m_bHidePlayer);
}

TEST(App, AKillLosesNothingAndADamagedFileNoMoreThanItHeld) {
    TemporaryFolder folder;
    // The program begins, tells what it remembers, changes it all and is killed.
    auto playAndDie = [&] {
        // EXPECT_EXIT runs this in a child process, so what one run leaves to the next can pass
        // through the folder alone.
        Client client(folder.path);
        client.enter("Aldo");
        auto notes = DataForOnlyUser::getInstance().getData("Guanfangyouli_is_check").integer();
        // Goes to stderr because that is what EXPECT_EXIT compares with the pattern. It is told
        // before the changes, so it shows what the run before had stored.
        std::fprintf(stderr, "sound %d gold %d day %d.", SOUND_STATE, getRoleSwitch("PICKUP_GOLD"), notes);
        setIsPlaySound(false);
        setRoleSwitch("PICKUP_GOLD", false);
        DataForOnlyUser::getInstance().setData("Guanfangyouli_is_check", "20261226");
        // No destructor runs after this signal, so a setting that waited for a proper end to be
        // written would be lost.
        raise(SIGKILL);
    };
    // These are patterns, hence the escaped dots. The dot at the end makes sure that the whole
    // number is compared.
    constexpr const char *FRESH = "sound 1 gold 1 day 0\\.", *KNOWN = "sound 0 gold 0 day 20261226\\.";
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), FRESH);
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), KNOWN);
    // Spoils each file in the folder. The next run must start with the defaults, and the one after
    // it must find its changes again, which shows that damaged files are replaced.
    for (const auto &file : std::filesystem::directory_iterator(folder.path))
        std::ofstream(file.path()) << std::string(5000, 'x');
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), FRESH);
    EXPECT_EXIT(playAndDie(), testing::KilledBySignal(SIGKILL), KNOWN);
}

TEST(App, EachCharacterHasItsOwnNotes) {
    TemporaryFolder folder;
    // Asks anew at each call, so the answer belongs to whoever has entered last.
    auto clearedAt = [] { return DataForOnlyUser::getInstance().getData("Guanfangyouli_is_check").integer(); };
    {
        Client client(folder.path);
        client.enter("Aldo");
        EXPECT_EQ(clearedAt(), 0);
        DataForOnlyUser::getInstance().setData("Guanfangyouli_is_check", "20261226");
        setGuidePlayed({GODPOWER_INFO, 4});  // has a single guide, whatever the number
        setGuidePlayed({BOTTOM_SMELTER_INFO, 2});
    }
    // The first character on the first server comes at both ends: the last case shows that the
    // visits in between left its notes alone.
    struct {
        const char *role, *server;
        bool same;
    } cases[]{{"Aldo", "S1", true}, {"Aldo", "S2", false}, {"Berta", "S1", false}, {"Aldo", "S1", true}};
    Client client(folder.path);
    for (auto &one : cases) {
        client.enter(one.role, one.server);
        EXPECT_EQ(clearedAt(), one.same ? 20261226 : 0) << one.role << one.server;
        EXPECT_EQ(checkGuideIsPlay({GODPOWER_INFO, 1}), one.same);
        EXPECT_EQ(checkGuideIsPlay({BOTTOM_SMELTER_INFO, 2}), one.same);
        EXPECT_FALSE(checkGuideIsPlay({BOTTOM_SMELTER_INFO, 3}));
        EXPECT_TRUE(checkGuideIsPlay({BOTTOM_SMELTER_INFO, 99})) << "has no texts";
        resmng::changePlayer();
    }
}

// Each way out: where it leads, whether it dials at once, and what of the login stays.
TEST(App, NothingOfACharacterReachesTheNext) {
    struct {
        const char *name;
        void (*leave)();
        // How many new connections leaving makes; those made by entering are taken off below.
        int screen, dials;
        size_t characters;
    } ways[]{
        {"change of character", resmng::changePlayer, SELECT_ROLE_INDEX, 1, 1},
        {"reconnect", resmng::reconnect, LOGIN_INDEX, 0, 1},
        {"restart", resmng::reLogin, LOGIN_INDEX, 0, 0},
    };
    for (auto &way : ways) {
        SCOPED_TRACE(way.name);
        Client client;
        // One character in the list tells the ways apart: the first two keep it, a restart empties
        // the list.
        LoginController::getInstance()._role_list.assign(1, {});
        client.enter("Aldo");
        UserDataInfo &old = UserDataInfo::getInstance();
        // A weak pointer doesn't keep the role alive, so it expires only when nothing else holds
        // on to it any more.
        std::weak_ptr<GameRole> role = GameData::userData()->m_pMainRole;
        // From here on the character leaves traces of several sorts: data, rules, a toast and a
        // question. The three texts share a word, so one count finds them all.
        old.newItem = {{1, 10001}};
        old.isGetActivityPrize = "prize";
        ShowRuleManager::showMessage(ui::hudOrScene(), "Aldo's rules");
        FadeMsgPanel::show_common_msg("Aldo's toast");
        popupConfirmCancelPanel(ui::hudOrScene(), "Aldo's question");
        client.stage.advance(0.5);
        EXPECT_EQ(wordsOf("Aldo's"), 3);
        // No step follows before he leaves, so the packet is still unread at that moment.
        client.server.push(Packet::make(NetProtocol::cNotifyLevelChange, 99));  // on its way when he leaves
        int dialled = client.server.dialled;

        way.leave();
        client.stage.step();
        client.stage.step();
        EXPECT_TRUE(isShown(way.screen));
        EXPECT_FALSE(isShown(MAIN_VIEW_INDEX));
        EXPECT_NE(GameData::s_game_state, GAME_STATE_RUNNING);
        EXPECT_EQ(client.server.dialled - dialled, way.dials);
        EXPECT_EQ(LoginController::getInstance()._role_list.size(), way.characters);
        EXPECT_TRUE(role.expired());
        // Asks for the instance again and doesn't use the old reference, which need not be valid
        // after leaving.
        EXPECT_TRUE(UserDataInfo::getInstance().newItem.empty());
        EXPECT_EQ(UserDataInfo::getInstance().isGetActivityPrize, "");

        client.enter("Berta");
        // Gives anything that was delayed the time to appear before the texts are counted.
        client.stage.advance(0.5);
        EXPECT_EQ(wordsOf("Aldo's"), 0);
        // The level from the late packet must not land on the character who came next.
        EXPECT_NE(UserDataInfo::getInstance().getMainRole().mLevel, 99);
        // Shows that the rules can still be opened after the way out, and that they stand there
        // once.
        ShowRuleManager::showMessage(ui::hudOrScene(), "Berta's rules");
        EXPECT_EQ(wordsOf("Berta's"), 1);
    }
}

TEST(App, ALostConnectionStopsTheCharacterAndIsToldOnce) {
    Client client;
    client.enter("Aldo");
    UserData &user = UserDataInfo::getInstance().getUserData();
    user.m_isStartAutoFight = 1;
    LayerManager::getInstance().showDisconnectPanel();
    engine::Node *dialog = LayerManager::getInstance().getShowLayerByIndex(DISCONNECT_VIEW_INDEX);
    // The second call stands for a loss that is reported again; it must keep the dialog of the
    // first and not put another on top.
    LayerManager::getInstance().showDisconnectPanel();

    // Must come first, as two null pointers would pass the comparison below.
    ASSERT_TRUE(dialog);
    EXPECT_EQ(LayerManager::getInstance().getShowLayerByIndex(DISCONNECT_VIEW_INDEX), dialog);
    EXPECT_TRUE(isShown(MAIN_VIEW_INDEX));
    EXPECT_FALSE(NetClient::shareHandle().connected());
    EXPECT_EQ(user.m_isStartAutoFight, 0);
}

TEST(App, MusicThatIsNotOnTheDeviceIsReplaced) {
    Client client;
    // Clears the notes first, so the result holds just what this one call caused. It takes numbers
    // as well as names.
    auto heard = [&](auto id) {
        client.audio->heard.clear();
        GameAudio::playMusic(id);
        return client.audio->heard;
    };
    EXPECT_EQ(heard(7001), "") << "the login screen plays it";
    EXPECT_EQ(heard(7003), " 7003.mp3");
    // Before the download is done, a piece that is missing gives way to another; afterwards the
    // same name plays its own file.
    EXPECT_EQ(heard("ravo"), " 7101.mp3");
    setDownloadStatusToDone();
    EXPECT_EQ(heard("ravo"), " ravo.mp3");

    setIsPlayMusic(false);
    // With music switched off, asking for a piece makes no sound.
    EXPECT_EQ(heard(7002), "");
    setIsPlayMusic(true);
    // The call before cleared the notes, so this is what switching on does by itself: it resumes
    // and starts no new piece. The next line then has to start it.
    EXPECT_EQ(client.audio->heard, " resume");
    EXPECT_EQ(heard(7002), " 7002.mp3");
}

TEST(App, AFailureReachesTheErrorLogAndTheReporter) {
    TemporaryFolder folder;
    Client client(folder.path);
    client.enter("Aldo");
    GameUILayer &hud = *LayerManager::getInstance().getUILayer();
    // The panel has to be open before the failure, as the text is looked for in its layer.
    hud.openErrorInfoPanel();
    // The guard catches the exception and answers false, so the test goes on and can look for the
    // traces.
    EXPECT_FALSE(engine::guard("test", [] { throw std::runtime_error("a window failed"); }));
    EXPECT_NE(engine::Tour::textOf(*hud.msg_layer_).find("a window failed"), std::string::npos);
    EXPECT_TRUE(std::filesystem::exists(folder.path / "failures.log"));
}

TEST(App, ServicesHearOfTheEditionAndTheDeviceButTheLogDoesNot) {
    Client client;
    Edition &edition = BuildConfig::get().edition;
    // The edition is shared by the whole program, so a copy is kept to put back at the end.
    const Edition own = edition;
    edition.GAME_CHANNEL = "a&b", edition.reportsUsers = true;
    // Keeps lines of the level Info too, so the device's name would show up in an ordinary message
    // as well as in an error.
    CaughtLog log(engine::LogLevel::Info);
    int asked = 0;
    // Each question gets another answer, so "device1" twice proves that the first one is
    // remembered.
    bridges().c_get_uuid = [&] { return "device" + std::to_string(++asked); };

    EXPECT_EQ(getUUID() + getUUID(), "device1device1");
    // The channel holds an ampersand, which must arrive as %26; unescaped it would end the value
    // and begin another parameter.
    EXPECT_NE(getChannelUrl().find("channel_id=6&game_channel=a%26b&gamesdkb=varnholt&platform=desktop"),
              std::string::npos);
    EXPECT_EQ(log.take(), CaughtLog::Lines{});
    // A failed EXPECT doesn't end the test, so this line is reached after one too and later tests
    // find the edition unchanged.
    edition = own;
}
