/*
 * Lets the player pick a server by area or from the two played last. Selecting an area tab leads
 * to showServerList(), which draws a list the controller already has or asks for it and is called
 * again by the answer. Row i of cells_ stands for servers_[i], so the two must be filled together.
 * The choice itself lives in the controller; showChoice() only lights the buttons that match it.
 * awaited_ carries a wish for a server across the loading of its area.
 */
#include "app/game/login/ServerListView.h"

#include <algorithm>

#include "app/game/login/CentreService.h"
#include "app/game/login/LoginBgView.h"
#include "app/game/login/LoginController.h"
#include "app/ui/GetJson.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Entrance.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Button.h"

using namespace engine;

namespace {

constexpr int REFRESH_GAP = 3000;  // milliseconds

// By speedtag: how full a server is.
struct Load {
    const char *picture, *text;
    Color color;
};
// The order is the meaning: speedtag is the index. Users clamp it to 0 to 2, so 7 shows the last
// entry and -1 the first.
constexpr Load LOADS[]{{"img_red.png", "火爆", Color::rgb(0xff9a7a)},
                       {"img_green.png", "流畅", Color::rgb(0x9ae88a)},
                       {"img_dark.png", "维护", Color::rgb(0xa8a8a8)}};

const char *const LAST_BUTTONS[]{"Button_lasttime1", "Button_lasttime2"};

LoginController &login() {
    return LoginController::getInstance();
}

}  // namespace

ServerListView::ServerListView(LoginBgView &screen) : screen_(screen), view_("interface/UI_SeverList_BG_New") {
    if (auto page = view_.take()) centerOnScreen(*add(page));
    view_.onTap("Button_start", [this] { screen_.enterGame(); });
    view_.onTap("Button_back", [this] { screen_.closeServerList(); });
    view_.onTap("Button_refresh", [this] { refresh(); }, {.gapMs = REFRESH_GAP});
    ui::LayoutView cell("interface/UI_SeverList_Sever");
    cells_ = ui::RowList(view_.get<ListView>("ListView_167318"), cell.root(), 2, 12);
    showAreas();
}

void ServerListView::showAreas() {
    // The tabs are added in this order, so a tab's number finds its area here. Without a table the
    // target area alone gets a tab.
    areaNumbers_ = login().area_tbl;
    if (areaNumbers_.empty()) areaNumbers_ = {login().target_area};
    auto *list = view_.get<ListView>("ListView_shard_list");
    for (int area : areaNumbers_) {
        ui::LayoutView cell("interface/UI_SeverList_Shard");
        cell.setText("Label_shardname", "第" + std::to_string(area) + "大区");
        areas_.add(cell.get("Button_shard"), std::to_string(area));
        if (list) list->append(cell.take());
    }
    areas_.onSelect([this](int tab) { showServerList(areaNumbers_[size_t(tab)]); });
}

void ServerListView::showChosen() {
    int area = login()._login_area ? login()._login_area : login().target_area;
    // Fills last_ before the tab is selected, since the selection leads to showChoice(), which
    // compares the entries of last_. An area without a tab gives a negative index and falls back
    // to the first tab.
    showLast();
    areas_.select(std::max(0, areas_.indexOf(std::to_string(area))));
}

// --- the servers of an area

void ServerListView::showServerList(int area) {
    // Set before a request can go out, because the answer is compared with it to see whether its
    // area still shows.
    target_area_id = area;
    servers_.clear();
    // The else belongs to the if around the loop. When the list must be fetched, the method goes
    // on with no servers, which clears the rows of the previous area.
    if (const auto *servers = login().GetServerList(area))
        for (const auto &[id, server] : *servers) servers_.push_back(server);
    else
        getServerList(area);
    std::stable_sort(servers_.begin(), servers_.end(),
                     [](const ServerEntry &a, const ServerEntry &b) { return a.serverid < b.serverid; });

    std::vector<Node *> shown;
    cells_.fill(
        servers_.size(),
        [&](int i, const ui::LayoutView &cell) {
            fillCell(cell, servers_[size_t(i)]);
            shown.push_back(cell.root());
        },
        ui::ScrollPlace::Top);
    enterStaggered(shown, {.step = 0.04});
    // May set a server, so it comes before showChoice(), which lights the buttons by what is set.
    chooseUnasked();
    showChoice();
}

void ServerListView::getServerList(int area) {
    view_.setVisible("Label_loading", true);
    auto good = [this, area](const Json &answer) {
        // The answer is stored whichever tab shows now. If area 3 answers while area 5 is open,
        // its list is kept for later and only the buttons of the last servers are updated.
        login().SetServerListWaiBu(answer["data"], area);
        view_.setVisible("Label_loading", false);
        showLast();
        if (area == target_area_id) showServerList(area);
    };
    auto bad = [this, area] {
        logError("服务器列表请求失败");
        view_.setVisible("Label_loading", false);
        auto again = [this, area] { getServerList(area); };
        screen_.ask("请求服务器列表失败,重新请求", again);
    };
    ui::getJson(centre::serverListUrl(area), weak_from_this(), {"data"}, good, bad);
}

void ServerListView::refresh() {
    // Without this showServerList() would find the stored list and send no request.
    login().clearServerList(target_area_id);
    showServerList(target_area_id);
}

// --- one server

void ServerListView::fillCell(const ui::LayoutView &cell, const ServerEntry &server) {
    const Load &load = LOADS[std::clamp(server.speedtag, 0, 2)];
    cell.setText("Label_severname", server.name);
    cell.setText("Label_number", std::to_string(server.serverid) + "服");
    cell.setPicture("ImageView_status", load.picture);
    cell.setText("Label_status", load.text);
    cell.setColor("Label_status", load.color);
    cell.setVisible("ImageView_sign", server.isNew || server.hot);
    cell.setPicture("ImageView_sign", server.isNew ? "title_new.png" : "title_default.png");
    // The entry is copied into the handler, since servers_ is refilled with each change of area.
    ui::onTap(cell.get("Button_shard"), [this, server] { choose(server); });
}

// A server whose area isn't loaded has only a name: it is chosen as soon as the area is there.
void ServerListView::showLast() {
    last_[0] = LastServer();
    last_[1] = LastServer("_b");
    view_.setText("Label_last", last_[0].name.empty() ? "初来乍到？推荐从最新的服务器开始您的江湖" : "最近登录");
    for (size_t i = 0; i < std::size(last_); ++i) {
        ui::LayoutView button = view_.part(LAST_BUTTONS[i]);
        if (!button) continue;
        // The second button shows only if its name differs from the first, so one server doesn't
        // appear twice.
        bool shown = !last_[i].name.empty() && (i == 0 || last_[i].name != last_[0].name);
        button.root()->setActive(shown);
        button.setText("Label_severname", last_[i].name);
        button.setVisible("ImageView_status", last_[i].find());
        if (const ServerEntry *server = last_[i].find()) {
            button.setPicture("ImageView_status", LOADS[std::clamp(server->speedtag, 0, 2)].picture);
            ui::onTap(button.root(), [this, server = *server] { choose(server); });
        } else {
            ui::onTap(button.root(), [this, last = last_[i]] {
                // The id is noted before the tab changes: selecting it can draw the area at once,
                // and chooseUnasked() looks for the id there. If the list must first be loaded,
                // the id waits for the answer.
                awaited_ = last.id;
                areas_.select(std::to_string(last.area));
            });
        }
    }
}

// Who has none yet is led to the newest server of the area that shows, if it is open. To look about changes no choice.
void ServerListView::chooseUnasked() {
    if (const ServerEntry *server = login().genServerInfo(target_area_id, awaited_)) return choose(*server);
    if (servers_.empty() || login()._login_server_id) return;
    auto rank = [](const ServerEntry &server) {
        // Pairs compare their first part first, so a server that isn't in maintenance wins: an
        // open one with id 12 beats a maintained one with id 20. Among equals the higher id wins.
        return std::pair(server.speedtag != SERVER_MAINTAINED, server.server_id);
    };
    login().setServer(
        *std::max_element(servers_.begin(), servers_.end(), [&](auto &a, auto &b) { return rank(a) < rank(b); }));
}

void ServerListView::choose(const ServerEntry &server) {
    // A direct choice ends the waiting; otherwise a list that arrives later could replace it with
    // the server wished for earlier.
    awaited_ = 0;
    login().setServer(server);
    showChoice();
}

void ServerListView::showChoice() {
    auto light = [](Widget *button, int area, int server) {
        // Area and id must both match, so an equal id in another area isn't lit.
        bool chosen = area == login()._login_area && server == login()._login_server_id;
        if (button) button->setFocused(chosen);
    };
    for (int i = 0; i < cells_.count(); ++i)
        light(cells_.row(i).get("Button_shard"), servers_[size_t(i)].area_id, servers_[size_t(i)].server_id);
    for (size_t i = 0; i < std::size(last_); ++i) light(view_.get(LAST_BUTTONS[i]), last_[i].area, last_[i].id);
    view_.setText("Label_chosen", login()._login_server_id ? "已选择：" + login()._login_server_name : "请选择服务器");
}
