/*
 * Lists personal bosses by grade with the time until each returns, and sells early revivals and
 * further challenges. show() only asks the server; the answer reaches updateLeftTime, which keeps
 * seconds and price by boss id before it calls changeTag, because the rows that fillTab and
 * showState build read those stored values. The buttons only send requests, so the figures change
 * with the next answer and not with the tap.
 */
#include "app/game/panel/challenges/PersonalBoss.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/scene/TapSense.h"
#include "engine/ui/Label.h"

using std::to_string;

namespace {

constexpr int64_t FIRST_PRICE = 50;  // ingots; it doubles with each challenge that is bought
// Keeps the shift within int64_t: 50 doubled 40 times is about 5.5e13.
constexpr int MOST_DOUBLINGS = 40;
constexpr const char *REVIVE = "立即复活";

void askForTimes() {
    NetSend::getGiftReward("onGetPersonalBossInfo");
}

const PanelRow row = panelRow<PersonalBoss>(resmng::PERSONALE_BOSS_INFO);

}  // namespace

PersonalBoss::PersonalBoss(CloseCallback close) : BossWindow(std::move(close), 1) {
    view().setText("Label_BossTitle", "BOSS挑战");
    view().setText("Label_55811", "普通BOSS");
    view().setText("Label_55812", "进阶BOSS");
    view().setText("Label_138512", "高级BOSS");
    view().setActive("Button_Boss4", false);
    view().setActive("Button_Boss5", false);
    view().setVisible("Panel_challenges", true);
    ui::onPay(view(), "Button_buy", [this] { offerChallenge(); });
}

void PersonalBoss::show() {
    askForTimes();
}

void PersonalBoss::updateLeftTime(int challengesLeft, const std::string &times) {
    update_time.toldNow();
    resmng::Fields fields(times, ",");
    // Reads groups of three: "7,0,100,8,600,50" stores {0, 100} for boss 7 and {600, 50} for boss
    // 8. A lone id at the end is dropped.
    for (int i = 0; i + 1 < fields.count(); i += 3) returns_[fields.num(i)] = {fields.num(i + 1), fields.num(i + 2)};
    view().setText("Label_challenges", "您今天还可以挑战" + to_string(challengesLeft) + "次");
    changeTag(1, true);
}

void PersonalBoss::fillTab(int grade) {
    std::vector<const data::PersonalBoss *> bosses;
    for (const data::PersonalBoss &boss : data::propPersonalBoss)
        if (boss.tag == grade) bosses.push_back(&boss);
    listBosses(bosses, [this](const ui::LayoutView &row, const data::PersonalBoss &boss) { showState(row, boss); });
    showListAction();
}

void PersonalBoss::showState(const ui::LayoutView &row, const data::PersonalBoss &boss) {
    const int id = boss.id;
    // A boss that the server hasn't named gets an entry of zeros here, so offerRevival finds no
    // price for him and asks again.
    const double seconds = update_time.left(returns_[id].seconds);
    row.setText("Label_time", to_string(boss.time_cd / 60) + "分钟");
    if (seconds > 0) {
        row.setText("Label_156883", REVIVE);
        ui::onPay(row, "Button_goto", [this, id] { offerRevival(id); });
    }
    // The label's text tells whether this row was offering a revival. Only then does the button
    // change its meaning, and only then is it put to sleep first.
    showReturn(row, seconds, [row, id] {
        // A finger may be on its way to have him revived.
        if (row.get<engine::Label>("Label_156883")->text() == REVIVE)
            engine::TapSense::get().letSleep(*row.get("Button_goto"));
        row.setText("Label_156883", "前往挑战");
        row.onTap("Button_goto", [id] { NetSend::getGiftReward("onEnterPersonalBoss_" + to_string(id)); });
    });
}

// Nobody agrees to a price that he isn't told.
void PersonalBoss::offerRevival(int id) {
    if (returns_[id].price <= 0) return askForTimes();
    // A function and not a finished text, so the price is read from returns_ at the moment of the
    // call.
    auto question = [this, id] { return "是否花费" + to_string(returns_[id].price) + "元宝马上复活BOSS?"; };
    ui::confirmThen(*this, question, [id] {
        ui::playClick();
        NetSend::getGiftReward("onResetPersonalBoss_" + to_string(id));
    });
}

void PersonalBoss::offerChallenge() {
    auto question = [] {
        // With 0 bought it costs 50, with 3 it costs 400. The clamp also keeps a negative count
        // out of the shift.
        int64_t price = FIRST_PRICE << std::clamp(info().bstzgmcs, 0, MOST_DOUBLINGS);
        return "是否花费" + to_string(price) + "元宝购买挑战次数";
    };
    ui::confirmThen(*this, question, [] { NetSend::getGiftReward("gmbstzcs"); });
}
