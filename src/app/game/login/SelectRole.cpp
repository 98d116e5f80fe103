/*
 * Shows the account's characters as a list, a description and a standing figure, and starts,
 * creates, renames or deletes from there. The controller's _role_list is the source: showList()
 * builds one row per entry in the same order, and select() uses that index for the row, the texts,
 * the figure and the names in UserDataInfo. So after a change of the list, showList() must run
 * before select(). A timer tagged DELETING runs while a deletion is awaited and blocks the taps
 * that test for it.
 */
#include "app/game/login/SelectRole.h"

#include "app/game/audio/GameAudio.h"
#include "app/game/loading/DownLoadNotice.h"
#include "app/game/loading/ResLoading.h"
#include "app/game/login/CentreService.h"
#include "app/game/login/FloatingText.h"
#include "app/game/login/HeroFigure.h"
#include "app/game/login/JobPosters.h"
#include "app/game/login/Landscape.h"
#include "app/game/login/LoginController.h"
#include "app/game/login/RenamePanel.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/model/WornLook.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/Settings.h"
#include "app/scenes/LayerManager.h"
#include "app/ui/GetJson.h"
#include "app/ui/Later.h"
#include "app/ui/Question.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "native/bridge/Bridges.h"
#include "native/world/GameData.h"

using namespace engine;

namespace {

constexpr int SELECTION_MUSIC = 7003;
// With this many characters the cell for creating another one is left out.
constexpr size_t MOST_ROLES = 6;
constexpr int VISIBLE_ROLES = 4;
constexpr float FIGURE_STEP = 250;  // how far figures slide when another one comes
constexpr double SLIDE = 0.3;
constexpr int ARRIVING_OPACITY = 80;
// DELETING is the tag of the timer that waits for the server's answer. Stopping that timer also
// frees the buttons.
constexpr int DELETING = 1, ABOVE = 10;
constexpr double ANSWER_TIME = 8;           // seconds until a deletion counts as refused
constexpr const char *REFUSED_NAME = "CM";  // how names begin that the server doesn't let in

const Screen row{resmng::SELECT_ROLE_INDEX, [] { return std::make_shared<SelectRole>(); }};

LoginController &login() {
    return LoginController::getInstance();
}
const std::vector<RoleEntry> &roles() {
    return login()._role_list;
}

Vec2 floor() {
    return {Engine::get().center().x, 156};
}

// As it was last seen on this device, else as its job's poster.
std::string headOf(const RoleEntry &role) {
    auto look = WornLook::remembered(role.seedname, role.name);
    return look ? look->head() : posterOf(role.job).head(role.gender);
}
std::string figureOf(const RoleEntry &role) {
    auto look = WornLook::remembered(role.seedname, role.name);
    return look ? look->figure() : posterOf(role.job).figure(role.gender);
}

// Out of its layout, for cells to be copied from.
std::shared_ptr<Widget> takeTemplate(Widget *cell) {
    if (!cell) return nullptr;
    // The shared pointer is taken before remove(), since the layout may hold the last other
    // reference. The template is made visible so that its copies show even if the layout hides it.
    auto kept = std::static_pointer_cast<Widget>(cell->shared());
    kept->remove();
    kept->setVisible(true);
    return kept;
}

// The one that played last, else the highest.
int firstChoice() {
    engine::Storage &storage = resmng::localStorage();
    std::string name = storage.text("last_role_name"), seedName = storage.text("last_role_seedname");
    // Name and seedname must both match the stored pair. Otherwise the levels decide, and >= lets
    // the later of two equals win: levels 30, 45, 45 give index 2. An empty list gives -1, which
    // select() takes as none.
    int highest = 0;
    for (size_t i = 0; i < roles().size(); ++i) {
        if (roles()[i].name == name && roles()[i].seedname == seedName) return int(i);
        if (roles()[i].level >= roles()[size_t(highest)].level) highest = int(i);
    }
    return roles().empty() ? -1 : highest;
}

}  // namespace

SelectRole::SelectRole()
    : list_("interface/UI_Create_Roleselect"),
      detail_("interface/UI_Create_Rolelist"),
      start_("interface/UI_Create_GameStart") {
    add(std::make_shared<Landscape>(Landscape::Hour::Night));
    add(risingLanterns());
    pinToScreen(*add(circleOfSigns()), {0.5, 0}, {0, floor().y});
    for (ui::LayoutView *part : {&list_, &detail_, &start_})
        if (auto root = part->take()) centerOnScreen(*add(root, 1));

    roleCell_ = takeTemplate(list_.get("Button_role"));
    createCell_ = takeTemplate(list_.get("Panel_cr"));

    // Nothing else happens between the wish to delete a character and the answer.
    auto onTap = [this](const ui::LayoutView &part, const char *button, void (SelectRole::*action)()) {
        part.onTap(button, [this, action] {
            if (!isRunning(DELETING)) (this->*action)();
        });
    };
    onTap(detail_, "Button_delete", &SelectRole::askDelete);
    onTap(start_, "Button_gamestart", &SelectRole::enterGame);
}

void SelectRole::onEnter() {
    GameAudio::playMusic(SELECTION_MUSIC);
    ui::later(*this, 1, ResLoading::paintNext);  // after this screen's own art
    GameData::s_game_state = resmng::GAME_STATE_SELECT;
    showList();
    select(firstChoice(), false);
    addDownloadButton();
}

void SelectRole::refresh() {
    const RoleEntry *old = selected();
    std::string seedName = old ? old->seedname : "";
    showList();
    int kept = firstChoice();
    for (size_t i = 0; i < roles().size(); ++i)
        if (roles()[i].seedname == seedName) kept = int(i);
    select(kept, false);
}

const RoleEntry *SelectRole::selected() const {
    // An index of -1 or past the end gives null. The pointer leads into _role_list, so don't keep
    // it across a change of that list.
    return selected_role >= 0 && selected_role < int(roles().size()) ? &roles()[size_t(selected_role)] : nullptr;
}

// --- the list

void SelectRole::showList() {
    auto *list = list_.get<ListView>("ListView_rolelist");
    if (!list || !roleCell_) return;
    list->clear();
    for (size_t i = 0; i < roles().size(); ++i) {
        const RoleEntry &role = roles()[i];
        const JobPoster &poster = posterOf(role.job);
        auto cell = list->append(roleCell_->clone());
        ui::LayoutView view(cell);
        view.setText("Label_name", role.name);
        view.setText("Label_job", poster.name);
        view.setText("Label_lv", std::to_string(role.level) + "级");
        view.setPicture("Image_head", headOf(role));
        // The cell remembers its index, not the character. That holds because the rows are built
        // anew when the list changes.
        ui::onTap(cell, [this, i] {
            if (!isRunning(DELETING)) select(int(i));
        });
    }
    if (createCell_ && roles().size() < MOST_ROLES) {
        auto cell = list->append(createCell_->clone());
        ui::LayoutView(cell).onTap("Button_cr", [this] {
            if (!isRunning(DELETING)) LayerManager::getInstance().ShowCreateRoleView();
        });
    }
}

void SelectRole::select(int index, bool animated) {
    // Worked out before selected_role is overwritten. From 1 to 3 the way is 1 and the new figure
    // comes from the right; from 3 to 1 it is -1 and comes from the left.
    int way = index >= selected_role ? 1 : -1;
    // A tap on the character that is already shown does nothing. Without animation the same index
    // is drawn again, because after a deletion it may stand for another character.
    if (animated && index == selected_role) return;
    selected_role = index;
    const RoleEntry *role = selected();
    UserDataInfo &info = UserDataInfo::getInstance();
    // Loading is started without naming a character, so the choice is kept in the user data here.
    // With none selected both names are emptied.
    info.character_name_ = role ? role->name : "";
    info.seed_name_ = role ? role->seedname : "";

    auto *list = list_.get<ListView>("ListView_rolelist");
    // Counts characters, not rows, so the cell for creating one is left out.
    for (int i = 0; list && i < int(roles().size()); ++i)
        if (Widget *cell = list->row(i)) cell->setFocused(i == index);
    // Four rows count as visible: index 3 scrolls to the top, index 4 to the bottom. A tapped cell
    // is in view already, so an animated choice doesn't scroll.
    if (list && !animated) index >= VISIBLE_ROLES ? list->scrollToBottom(0.1) : list->scrollToTop(0.1);
    showRole(role);
    if (animated) fadeDescriptionIn();
    showFigure(role ? figureOf(*role) : "", animated ? way : 0);
}

void SelectRole::showRole(const RoleEntry *role) {
    for (const char *part : {"ImageView_detail", "Button_delete"}) detail_.setVisible(part, role);
    if (!role) return;
    const JobPoster &poster = posterOf(role->job);
    detail_.setText("Label_name", role->name);
    detail_.setText("Label_detail", std::string(poster.name) + " - " + std::to_string(role->level) + "级");
    detail_.setText("Label_motto", poster.motto);
    detail_.setText("Label_story", poster.story);
}

void SelectRole::fadeDescriptionIn() {
    for (const char *name : {"Label_motto", "Label_story"}) {
        Widget *text = detail_.get(name);
        // The texts are already the new ones, so they must vanish at once before they fade in.
        text->setOpacity(0);
        text->run(fadeIn(SLIDE));
    }
}

// The new figure comes from the side where its cell stands; the old one leaves by the other.
void SelectRole::showFigure(const std::string &picture, int way) {
    Vec2 place = floor();
    // figure_ lets go of the old figure first. While that one slides out and removes itself,
    // another choice can no longer reach it through figure_.
    Node *old = std::exchange(figure_, nullptr);
    if (old && way) {
        // With way 1 the old figure moves 250 to the left while the new one starts 250 to the
        // right of the place, both for 0.3 seconds. With way 0 the old one is removed at once and
        // the new one stands in place.
        old->run(sequence({parallel({moveBy(SLIDE, {-FIGURE_STEP * float(way), 0}), fadeOut(SLIDE)}), removeSelf()}));
    } else if (old) {
        old->remove();
    }
    if (picture.empty()) return;
    figure_ = add(std::make_shared<HeroFigure>(picture));
    figure_->setPosition(place + Vec2{FIGURE_STEP * float(way), 0});
    moveWithScreen(*figure_);
    if (!way) return;
    figure_->setOpacity(ARRIVING_OPACITY);
    figure_->run(parallel({ease(Easing::SineOut, moveTo(SLIDE, place)), fadeTo(SLIDE, 255)}));
}

// --- entering

void SelectRole::enterGame() {
    const RoleEntry *role = selected();
    if (!role) {
        auto create = [] { LayerManager::getInstance().ShowCreateRoleView(); };
        return ui::showPopupIn(*this, ui::questionBox("您需要先创建一个角色才能开始游戏", create), ABOVE);
    }
    // Has to be tested before loading starts. The rename panel goes on to loading by itself after
    // a success, so this method isn't run again for that.
    if (role->name.starts_with(REFUSED_NAME)) return askRename(*role);
    centre::reportStep(14, "entergame", role->name);
    LayerManager::getInstance().showLoadResView();
}

void SelectRole::askRename(const RoleEntry &role) {
    ui::showPopupIn(*this, std::make_shared<RenamePanel>(role), ABOVE);
}

// --- deleting

void SelectRole::askDelete() {
    const RoleEntry *role = selected();
    if (!role) return;
    // The name is copied, because the list may change while the question is open and the role
    // pointer would then lead nowhere.
    auto yes = [this, name = role->name] {
        deleted_ = name;
        login().deletions.ask();
        NetSend::deleteRole(name);
        // This timer does two things: while it runs the screen's guarded taps are blocked, and
        // after 8 seconds it reports a failure, which unblocks them.
        ui::later(
            *this, ANSWER_TIME, [this] { deleteFail(); }, DELETING);
    };
    ui::showPopupIn(*this, ui::questionBox("是否删除角色 " + role->name, yes), ABOVE);
}

void SelectRole::deleteSuccess(bool ofTheLastAsked) {
    stopByTag(DELETING);
    showFloatingText(*this, "删除角色成功");
    // deleted_ holds only the name asked for last. An answer to an earlier request could remove
    // the wrong character here, so the server is asked for the whole list instead.
    if (!ofTheLastAsked) return NetSend::GetRoleList();
    auto &list = login()._role_list;
    auto gone = std::find_if(list.begin(), list.end(), [&](const RoleEntry &role) { return role.name == deleted_; });
    if (gone != list.end()) list.erase(gone);
    showList();
    // The old index may now be past the end or mean another character, so the first one is taken,
    // or none if the list is empty.
    select(list.empty() ? -1 : 0, false);
}

// The answer may still come, and be good.
void SelectRole::deleteFail() {
    // Reached from the timer or from the server's refusal; in the second case the timer would
    // otherwise report the failure again. deleted_ is kept for a late success.
    stopByTag(DELETING);
    showFloatingText(*this, "删除角色失败");
}

// --- the resource pack

void SelectRole::addDownloadButton() {
    // Without the bridge function the pack counts as complete, so no download is offered.
    bool complete = !bridges().c_get_download_status || bridges().c_get_download_status().percent >= 100;
    bool offered = resmng::IS_DOWNLOAD && !complete && !resmng::getDownloadStatus() &&
                   !resmng::getDownloadRewardStatus() && resmng::localStorage().text("DownLoadNotice") != "true";
    start_.setActive("Button_download", offered);
    start_.onTap("Button_download", [this] {
        auto enter = [this] {
            // The notice's layer is cleared before entering, so that it doesn't stay over the
            // question, the rename panel or the loading view that enterGame() opens.
            LayerManager::getInstance().CleanLayer(resmng::RES_DOWNLOAD_INDEX);
            enterGame();
        };
        LayerManager::getInstance().SetLayer(resmng::RES_DOWNLOAD_INDEX, std::make_shared<DownLoadNotice>(enter));
    });
}
