/*
 * Copies the character's statuses, keeps those with a positive param and lays them out as a grid
 * of tappable icons. A tap builds a tip beside the panel, which recomputes its remaining time each
 * second from the change times in info() and the game clock. One tip is open at most: tip_bg holds
 * it, and showTips() removes the old one first.
 */
#include "app/game/panel/system/BuffPanel.h"

#include "app/game/model/StatusTexts.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "engine/core/Clock.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace {

constexpr int PER_LINE = 2;
constexpr float GAP = 8;
constexpr int64_t SOON_OVER = 600;  // seconds

// Its origin is the middle of its upper edge.
engine::Vec2 place(const ui::Hud &hud) {
    engine::Widget *button = hud.buttonOf(resmng::BUFF_INFO);
    engine::Rect area = button ? button->screenArea() : engine::Rect{};
    return {area.center().x, area.y - GAP};
}

const PanelRow row = panelRow<BuffPanel>(resmng::BUFF_INFO, {.place = place});

// dura counts from the moment stored for this id: 900 seconds, changed 300 ago, leave 600. Without
// a stored moment the whole dura is left, and an overdue status gives 0 instead of a negative
// time.
int64_t secondsLeft(const NetStatus &status) {
    auto changed = info().status_change_time.find(status.id);
    int64_t passed =
        changed == info().status_change_time.end() ? 0 : GameData::clock().epochSeconds() - changed->second;
    return std::max<int64_t>(0, status.dura - passed);
}

// Hours are not wrapped into days: 3725 seconds give 1, 2 and 5, and 90000 give 25, 0 and 0.
std::string timeText(int64_t seconds) {
    return std::to_string(seconds / 3600) + "小时" + std::to_string(seconds / 60 % 60) + "分" +
           std::to_string(seconds % 60) + "秒";
}

}  // namespace

BuffPanel::BuffPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_BuffStatus_BG"),
      icons_(view().get<engine::ListView>("ListView_BuffContent"), view().get("Image_status"), PER_LINE, GAP) {
    if (view()) view().root()->setAnchor({0.5, 1});
    icons_.setEmptyText("暂无状态");
    refresh();
}

void BuffPanel::refresh() {
    std::vector<NetStatus> buff_list = role().get_m_netStatus();
    std::erase_if(buff_list, [](const NetStatus &status) { return status.param <= 0; });
    icons_.fill(buff_list.size(), [&](int i, const ui::LayoutView &cell) {
        // A copy, because the tap handler outlives buff_list.
        NetStatus status = buff_list[size_t(i)];
        static_cast<engine::ImageView *>(cell.root())->setPicture(resmng::statusIcon(status.id));
        ui::onTap(cell.root(), [this, status] { showTips(status); });
    });
}

void BuffPanel::showTips(const NetStatus &status) {
    closeTips();
    ui::LayoutView tip("interface/UI_BuffStatus_Tip");
    if (!tip) return;
    // This runs again each second after the method has returned, so it owns a copy of status and
    // its own view of the root, which tip hands over below.
    auto showTime = [tip = ui::LayoutView(tip.root()), status] {
        const int64_t left = secondsLeft(status);
        tip.setText("Label_time", timeText(left));
        tip.setColor("Label_time", engine::Layout::color(left > SOON_OVER ? "good" : "bad"));
    };
    showTime();
    tip.setText("Label_description", resmng::statusDescription(status.id, status.param));
    tip.onTap("Button_CloseBriefTips", [this] { closeTips(); });
    tip_bg = add(tip.take());
    tip_bg->run(engine::every(1, showTime));
    tip_bg->align({0, 1}, {view().root()->size().width / 2 + GAP, 0});
}

void BuffPanel::closeTips() {
    // tip_bg is cleared before the removal, so a second call finds nothing to remove.
    if (tip_bg) std::exchange(tip_bg, nullptr)->remove();
}
