// The road into the game, played by the real client against the local server: what tours/login can't say.
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "app/BuildConfig.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/PlatformLogin.h"
#include "app/game/login/WaysOut.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/RoleNames.h"
#include "app/resmng/Texts.h"
#include "engine/Stage.h"
#include "engine/core/Json.h"
#include "engine/graphics/Renderer.h"
#include "engine/tour/Tour.h"
#include "localserver/LocalServer.h"
#include "native/bridge/Bridges.h"
#include "tour/GameTour.h"

namespace {

// Nobody looks: small pictures do.
struct Road {
    // The controller and the edition outlive a single test, so both are set anew before the game
    // starts and reads them. The height is two thirds of the width: 96 gives 64, 480 gives 320.
    explicit Road(int width = 96, const std::filesystem::path &pictures = {}) {
        LoginController::getInstance() = {};
        BuildConfig::get().edition = *findEdition("desktop");
        game.emplace(GameTour::Options{{.width = width, .height = width * 2 / 3, .resources = {"res"}}, pictures});
    }
    ~Road() {
        // The game goes first, so that it still finds its edition while it shuts down.
        game.reset();
        BuildConfig::get() = {};
    }

    // playText answers with an empty text when the whole script went well, otherwise with the
    // complaint, which the assertion prints. The assertion leaves only this method; the test
    // itself goes on.
    void play(const char *text) { ASSERT_EQ(game->playText(text), ""); }

    // Optional, so that it can be built after the settings and destroyed before they are reset.
    std::optional<GameTour> game;
};

LoginController &login() {
    return LoginController::getInstance();
}

}  // namespace

// With its real pictures, and every frame drawn, as in a window.
TEST(Login, IsPaintedAndDrawn) {
    // Declared before the road, so the folder is still there until the game has ended.
    TemporaryFolder folder;
    Road road(480, folder.path);
    road.play("until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1");
    std::set<uint32_t> colours;
    for (int frame = 0; frame < 600; ++frame) {
        engine::Engine::get().step(engine::Engine::FRAME_INTERVAL);
        engine::Image image = engine::Engine::get().renderer().readPixels();
        // Every frame is drawn and read back, but only six of the 600 are searched for colours,
        // since collecting each pixel is slow.
        if (frame % 100 == 0) colours.insert(image.pixels.begin(), image.pixels.end());
    }
    EXPECT_GT(colours.size(), 10000u);
    road.play("expect Button_EnterGame");
}

TEST(Login, AGuestPlaysWithoutAChoiceAndIsForgottenAtTheNextLogin) {
    Road road;
    // Somebody played here earlier. The guest's visit must leave this name alone.
    resmng::localStorage().set("last_role_name", "破军");
    road.play(
        "until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\ntype TextField_AccountInput guest7\ntap "
        "Button_EnterGame\n"
        "until Button_attack");
    EXPECT_TRUE(login()._youke_flag);
    EXPECT_EQ(resmng::localStorage().text("last_role_name"), "破军") << "who played before is forgotten";
    // Back to the start of the login. This account has to make a character first, which shows that
    // it no longer passes as a guest, who went straight into the game.
    resmng::reconnect();
    road.play(
        "until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\ntype TextField_AccountInput newcomer\n"
        "tap Button_EnterGame\nuntil Button_gamestart_cr");
    EXPECT_FALSE(login()._youke_flag);
    EXPECT_EQ(login()._login_account, "newcomer");
}

TEST(Login, AChangeOfCharacterKeepsTheAccount) {
    Road road;
    road.play(
        "until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\ntype TextField_AccountInput ready\n"
        "tap Button_EnterGame\nuntil Button_gamestart\ntap Button_gamestart\nuntil Button_attack");
    EXPECT_EQ(UserDataInfo::getInstance().character_name_, "破军");
    // Leads to the choice of characters without a new login: the script waits for Button_gamestart
    // right away and types no account.
    resmng::changePlayer();
    road.play("until Button_gamestart\ntap text:清风\nwait 0.5\ntap Button_gamestart\nuntil Button_attack");
    EXPECT_EQ(UserDataInfo::getInstance().character_name_, "清风");
}

TEST(Login, TheServerBeforeTheLastOneIsOneTouchAway) {
    Road road;
    engine::Storage &storage = resmng::localStorage();
    // These keys describe the latest server, those ending in _b the one before it. They are stored
    // before the script opens the login's windows.
    storage.set("server_name", "玄武"), storage.set("area_id", 2), storage.set("server_id", 1004);
    storage.set("server_name_b", "白虎"), storage.set("area_id_b", 1), storage.set("server_id_b", 1002);
    // The mark ImageView_status must follow the choice: it is missing at the older server until
    // that is touched. Going back then carries the choice to the login screen.
    road.play(
        "until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\ntap Button_SeverChoice\nwait 1\n"
        "expect Label_chosen = 已选择：玄武\nexpect gone Button_lasttime2/ImageView_status\n"
        "tap Button_lasttime2\nuntil Label_chosen = 已选择：白虎\nexpect Button_lasttime2/ImageView_status\n"
        "tap Button_back\nwait 1\nexpect Label_100 = 白虎");
}

// A second press, and what is typed meanwhile, change nothing.
TEST(Login, ACharacterIsMadeOnceAndAsItWasAskedFor) {
    Road road;
    // The slow server keeps the first request open for 3 s. Two seconds in, another name is typed
    // and the button pressed again; the character must still get the first name.
    road.play(
        "until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\ntype TextField_AccountInput newcomer\n"
        "tap Button_EnterGame\nuntil Button_gamestart_cr\nserver slow 3000\n"
        "type TextField_nameinput 林间风\ntap Button_gamestart_cr\nwait 2\n"
        "type TextField_nameinput 山中月\ntap Button_gamestart_cr\nserver fine\nuntil Button_StartLegend");
    EXPECT_EQ(UserDataInfo::getInstance().character_name_, "林间风");
    resmng::changePlayer();
    // The list comes from the server, so it would show a second character if the second press had
    // got through.
    road.play("until Button_gamestart\nwait 1\nexpect text:林间风\nexpect gone text:山中月");
}

// The platform's window may be closed without a word, and its account may come at any time.
TEST(Login, ThePlatformsAccountEntersOnceForWhoeverPressed) {
    Stage stage;
    int asked = 0, entered = 0;
    std::function<void(const std::string &)> answer;
    bridges() = {};
    // Only counts the question and keeps the callback, so the test decides when the platform
    // answers, with what and how often.
    bridges().c_login_game = [&](bool, auto callback) { ++asked, answer = callback; };
    BuildConfig::get().edition = *findEdition("partner");
    auto platform = std::make_shared<PlatformLogin>([&] { ++entered; });

    platform->start();
    platform->press();
    platform->press();
    // The start and both presses each ask, because a window closed without a word would otherwise
    // block the login for good.
    EXPECT_EQ(asked, 3);
    answer("");
    EXPECT_EQ(entered, 0);
    platform->press();
    // The same answer twice enters once: one press is good for one entry.
    answer("somebody"), answer("somebody");
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(login()._login_account, "somebody");
    platform->press();
    // Checks both counts in one number: 4 questions and 2 entries. Once the account is known, a
    // press enters without asking again.
    EXPECT_EQ(asked * 10 + entered, 42);

    BuildConfig::get() = {};
    bridges() = {};
}

// The first press starts a login on one server, the second one on another: only the second one counts.
TEST(Login, TheAnswerOfAnEarlierLoginIsIgnored) {
    Road road;
    // The delay keeps the first login unanswered until the second one has begun.
    road.play("until Button_IKnow\nwait 1\ntap Button_IKnow\nwait 1\nserver webslow 50");
    login()._login_account = "someone";
    login().LoginGame();
    login()._login_server_port = 1;     // nobody listens there
    login()._login_server_id = 999999;  // and no list knows a better address
    login().LoginGame();
    // Were the late answer of the first login accepted, the client would go on into the game and
    // this text would not appear.
    road.play("until text:登录失败，请稍后重试 30");
}

TEST(Login, TheServerOfTheLastLoginWinsOverTheNewestOfTheHotOnes) {
    // Builds a list as the server sends it: area and server_id are texts, hot is a number, and
    // address and port share one field.
    auto list = [](std::initializer_list<std::pair<int, int>> servers) {
        std::vector<engine::Json> rows;
        for (auto [id, hot] : servers)
            rows.push_back(engine::Json::object(
                {{"area", "1"}, {"server_id", std::to_string(id)}, {"hot", hot}, {"login_url", "10.0.0.9:7001"}}));
        return engine::Json::array(rows);
    };
    LoginController controller;
    // Among the hot servers 5, 9 and 7 the highest number wins, wherever it stands in the list.
    // With no hot one the first is taken, and an empty list gives null.
    EXPECT_EQ(controller.SetServerListWaiBu(list({{3, 0}, {5, 1}, {9, 1}, {7, 1}}), 1)->server_id, 9);
    EXPECT_EQ(controller.SetServerListWaiBu(list({{3, 0}, {5, 0}}), 1)->server_id, 3);
    EXPECT_EQ(controller.SetServerListWaiBu(list({}), 1), nullptr);
    const ServerEntry *server = controller.SetServerListWaiBu(list({{10, 1}, {5, 1}}), 1);
    EXPECT_EQ(server->server_id, 5);
    EXPECT_EQ(server->ip + " " + std::to_string(server->port), "10.0.0.9 7001");
    EXPECT_EQ(controller.genServerInfo(1, 10)->server_id, 10);
    // The number alone isn't enough; the area has to fit as well.
    EXPECT_EQ(controller.genServerInfo(2, 10), nullptr);

    controller.setServer(*server);
    // The chosen server stays, but its address is taken from the new list, so the outdated port 1
    // gives way to 7001.
    controller._login_server_port = 1;  // what it was before the server was started anew
    controller.SetServerListWaiBu(list({{10, 1}, {5, 1}}), 1);
    EXPECT_EQ(controller._login_server_id, 5);
    EXPECT_EQ(controller._login_server_port, 7001);
}

TEST(Login, DrawnNamesFit) {
    Stage stage;
    // The names are random, so many are drawn, in turn for both sexes.
    for (int i = 0; i < 200; ++i) {
        int width = resmng::width(resmng::get_random_name(i % 2 ? resmng::SEX_MALE : resmng::SEX_FEMALE));
        EXPECT_TRUE(width == 6 || width == 8) << width;
    }
}
