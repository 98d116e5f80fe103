/*
 * Builds two popups from the player's record: one shows the time gained and three conditions, the
 * other the gathered reward with three buttons to claim it. Both fill the view before the popup is
 * handed to its owner, and share showMinutes() for the time and its bar.
 */
#include "app/game/panel/rewards/OfflineTraining.h"

#include <algorithm>

#include "app/game/data/RewardLists.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/Popup.h"
#include "engine/ui/Layout.h"

namespace {

// Fields 2, 3 and 4 of the record are held against 3, 10 and 5.
constexpr int FIRST_CONDITION = 2, NEEDED[]{3, 10, 5};
constexpr const char *CLAIMS[]{"Button_GetExp", "Button_GetExpx2", "Button_GetExpx3"};

void showMinutes(const ui::LayoutView &view, int64_t gained, int64_t open) {
    view.setText("Label_gained", resmng::hoursMinutesSeconds(gained * 60));
    // With 30 minutes gained and 90 open the bar stands at 30 of 120. When both are 0 it shows 1
    // of 1, a full bar, and the total is never 0.
    view.setPercent("Bar_time", gained + open == 0 ? 1 : double(gained), double(std::max<int64_t>(gained + open, 1)));
}

}  // namespace

void showOffLineDetail(engine::Node &owner) {
    auto popup = std::make_shared<ui::Popup>("interface/UI_FamExercise_Get");
    const ui::LayoutView &view = popup->view();
    const resmng::Fields &record = info().offline_exp_info;
    view.setVisible("ImageView_vip", info().vip_over_day_ > 0);
    showMinutes(view, record.num(0), record.num(1));
    view.setText("Label_open", resmng::hoursMinutesSeconds(int64_t(record.num(1)) * 60));
    for (int i = 0; i < std::ssize(NEEDED); ++i) {
        const ui::LayoutView condition = view.part("Panel_condition" + std::to_string(i + 1));
        const int done = record.num(FIRST_CONDITION + i);
        condition.setText("Label_count", std::to_string(done) + "/" + std::to_string(NEEDED[i]));
        condition.setColor("Label_count", engine::Layout::color(done >= NEEDED[i] ? "good" : "text"));
        condition.setVisible("ImageView_flag", done >= NEEDED[i]);
    }
    ui::showPopup(owner, std::move(popup));
}

void showGetOffLineView(engine::Node &owner) {
    const auto found = info().reward_id_list_.find(data::OFFLINE_REWARD_ID);
    // Without a record there is nothing to claim, and no popup opens.
    if (found == info().reward_id_list_.end()) return;
    const auto field = [&fields = found->second](size_t i) {
        return i < fields.size() ? resmng::toNumber(fields[i]) : 0;
    };

    auto popup = std::make_shared<ui::Popup>("interface/UI_FamExercise_Exp");
    const ui::LayoutView &view = popup->view();
    showMinutes(view, field(0), field(1));
    view.setText("Label_Exp", field(2));
    view.setText("Label_money", field(3));
    view.setText("Label_gold", field(4));
    // The buttons stand in the order of the shares: the second, at index 1, claims 2. The handler
    // holds a plain pointer, because a shared one kept inside the popup's own button would make
    // the popup keep itself alive.
    for (size_t i = 0; i < std::size(CLAIMS); ++i)
        view.onTap(CLAIMS[i], [window = popup.get(), i] {
            NetSend::getGiftReward("getExpOffLine_" + std::to_string(i + 1));
            window->close();
        });
    ui::showPopup(owner, std::move(popup));
}
