/*
 * Lays a landscape, ornaments, heroes and petals under two pages: the login, made at once, and the
 * server list, made when it is first asked for. showsServers_ tells which one is shown; a change
 * of page flips it, slides both pages and turns the landscape. Boxes share one slot above the
 * pages, and the cover of a running login lies above the boxes. The cover is held only weakly, so
 * each use first checks that it still exists.
 */
#include "app/game/login/LoginBgView.h"

#include "app/game/login/HeroFigure.h"
#include "app/game/login/Landscape.h"
#include "app/game/login/LoginView.h"
#include "app/game/login/ServerListView.h"
#include "app/game/panel/system/GameNoticePanel.h"
#include "app/game/panel/system/LoginProcessPanel.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Question.h"
#include "app/ui/SoftSprite.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "native/net/NetClient.h"

using namespace engine;

namespace {

constexpr double moveTime = 0.5;
constexpr int BOX = 5, COVER = 10;

const Screen row{resmng::LOGIN_INDEX, [] { return std::make_shared<LoginBgView>(); }};

// Frame animations before the landscape, by their place from the screen's centre in shares of its half size.
struct Ornament {
    ui::FrameEffect effect;
    Vec2 place;
    Vec2 offset;
    float scale = 1;
    Color tint = {};
};
constexpr Ornament ORNAMENTS[]{
    {{"yun", "yun_%05d.png", 1, 12, 0.2}, {-0.9f, 0.2f}, {}, 0.5f, Color::rgb(0xe0b8c8)},
    {{"pubu", "pubu_%05d.png", 1, 16, 0.2}, {-0.9f, -0.1f}, {}, 0.78f, Color::rgb(0xc8a8d8)},
    {{"zuo", "zuo_%05d.png", 1, 12, 0.2}, {-1, 1}, {180, -96}},
    {{"you", "you_%05d.png", 1, 12, 0.2}, {1, 1}, {-180, -96}},
    {{"hudie", "hudie_%05d.png", 1, 11, 0.2}, {0.66f, -0.1f}, {}},
};

// The three jobs, the warrior in front, on a bank of clouds.
std::shared_ptr<Node> heroes() {
    struct {
        const char *picture;
        float x, y, scale;  // x in shares of the screen's width
    } constexpr HEROES[]{
        {"showfsf.png", -0.27f, 158, 0.84f}, {"showdsm.png", 0.27f, 158, 0.84f}, {"showzsm.png", 0, 118, 0.94f}};
    struct {
        int picture;
        float x, y, scale;
    } constexpr CLOUDS[]{
        {2, -0.3f, 150, 1}, {4, 0.3f, 150, 1}, {1, 0, 120, 1.25f}, {5, -0.52f, 110, 1.1f}, {3, 0.52f, 110, 1.1f}};

    auto group = std::make_shared<Node>();
    // Serves the rows of both tables, which share x, y and scale. Here x counts from the middle:
    // -0.27 is pinned at 0.23 of the width.
    auto place = [&](auto &row, auto thing) {
        pinToScreen(*thing, {0.5f + row.x, 0}, {0, row.y});
        thing->setScale(row.scale);
        group->add(std::move(thing));
    };
    for (auto &hero : HEROES)
        place(hero, std::make_shared<HeroFigure>("interface/big_pucture/" + std::string(hero.picture)));
    for (auto &cloud : CLOUDS) {
        auto mist = std::make_shared<ui::SoftSprite>("landscape/dusk/cloud" + std::to_string(cloud.picture) + ".png");
        mist->setOpacity(205);
        // The way back undoes the way out exactly, so the endless loop doesn't creep. Clouds left
        // of the middle first move right, the others left.
        mist->run(repeatForever(sequence({ease(Easing::SineInOut, moveBy(5, {cloud.x < 0 ? 14.f : -14.f, 3})),
                                          ease(Easing::SineInOut, moveBy(5, {cloud.x < 0 ? -14.f : 14.f, -3}))})));
        place(cloud, mist);
    }
    return group;
}

}  // namespace

LoginBgView::LoginBgView() {
    coverScreen(*this);
    landscape_ = add(std::make_shared<Landscape>(Landscape::Hour::Dusk));
    for (const Ornament &ornament : ORNAMENTS) {
        auto *sprite = add(ornament.effect.looping());
        // Turns places from -1 to 1 into shares from 0 to 1: -0.9 lies at 0.05 of the width.
        pinToScreen(*sprite, (Vec2{1, 1} + ornament.place) * 0.5f, ornament.offset);
        sprite->setScale(ornament.scale);
        sprite->setTint(ornament.tint);
    }
    add(heroes());
    add(fallingPetals());
    login_view = add(std::make_shared<LoginView>(*this));
    // The page that is not shown waits beside the screen.
    followScreen(*this, [this](Size screen) {
        // Zero seconds put the hidden page at the new width at once. The shown page stays at 0,
        // which doesn't depend on the size.
        if (showsServers_) slide(*login_view, -screen.width, 0);
        if (!showsServers_ && server_list_view) slide(*server_list_view, screen.width, 0);
    });
}

// --- pages

void LoginBgView::slide(Node &page, float x, double seconds) {
    // Without this, an earlier slide of the page would go on beside the new one and pull it
    // elsewhere.
    page.stopByTag(GameNoticePanel::MOVING_PAGE);
    page.run(ease(Easing::ExponentialOut, moveTo(seconds, {x, 0})), GameNoticePanel::MOVING_PAGE);
}

void LoginBgView::showServerList() {
    if (showsServers_) return;
    showsServers_ = true;
    float width = Engine::get().screen().width;
    if (!server_list_view) {
        server_list_view = add(std::make_shared<ServerListView>(*this));
        // Starts beyond the right edge, so that its first slide comes in from there like the later
        // ones.
        server_list_view->setPosition(width, 0);
    }
    server_list_view->showChosen();
    slide(*server_list_view, 0, moveTime);
    slide(*login_view, -width, moveTime);
    // The country turns for 1 s while the pages slide for 0.5 s, so it comes to rest after them.
    landscape_->look(1, 2 * moveTime);
}

void LoginBgView::closeServerList() {
    if (!showsServers_) return;
    showsServers_ = false;
    login_view->showServer();
    slide(*server_list_view, Engine::get().screen().width, moveTime);
    slide(*login_view, 0, moveTime);
    landscape_->look(0, 2 * moveTime);
}

void LoginBgView::enterGame() {
    login_view->enter();
}

void LoginBgView::ask(const char *question, std::function<void()> yes) {
    // The builder refers to the arguments of this call, so openIn() has to use it before
    // returning, and only once, as yes is moved out.
    box_.openIn(
        *this, [&] { return ui::questionBox(question, std::move(yes)); }, BOX);
}

void LoginBgView::tell(const std::string &text) {
    box_.openIn(
        *this, [&] { return ui::messageBox(text); }, BOX);
}

// --- a login that runs

std::shared_ptr<Node> LoginBgView::showLoginProcessTips() {
    // The earlier cover and its connection end before the new cover takes their place, so two
    // logins don't run side by side.
    if (auto earlier = LoginProcessWindow.lock()) earlier->remove();
    NetClient::shareHandle().stopServer();
    auto cover = std::make_shared<LoginProcessPanel>();
    cover->onFailure = [] { NetClient::shareHandle().stopServer(); };
    // The scene owns the cover; this weak pointer doesn't keep it alive after its removal.
    LoginProcessWindow = cover;
    addChild(cover, COVER);
    return cover;
}

bool LoginBgView::isLoggingIn() const {
    auto cover = LoginProcessWindow.lock();
    // Somebody else may still hold a removed cover, so its existence is not enough: it must also
    // have a parent and still be waiting.
    return cover && cover->parent() && cover->isWaiting();
}

void LoginBgView::tellFailure(const std::string &reason) {
    auto cover = LoginProcessWindow.lock();
    // The reason goes on the cover while that is in the scene, else into a box over the pages.
    cover && cover->parent() ? cover->UpdateText(reason) : tell(reason);
}
