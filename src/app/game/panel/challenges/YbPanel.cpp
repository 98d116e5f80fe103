/*
 * Runs the escort panel around two grades: currBc_, the player's own cart, and shownBc_, the one
 * whose rewards are displayed. onEnter asks for the state, and update takes it in and unlocks the
 * main button; without a cart of his own the player may tap through the others. onFresh takes the
 * result of a roll and plays a running light, which settles on the new cart at its end.
 */
#include "app/game/panel/challenges/YbPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "engine/ui/CheckBox.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using namespace resmng;
using FadeMsgPanel::show_common_msg;

namespace {

struct Cart {
    const char *name, *icon;
    int gold;
    double experience;  // factor
    int points;
};
// The index is the grade. Row 0 stands for no cart; its empty icon is not looked up, since the
// loops over the icons start at 1.
constexpr Cart BcReward[]{
    {" ", "", 0, 0, 0},
    {"【青铜镖车】", "ImageView_QingTong", 50000, 2, 0},
    {"【黄金镖车】", "ImageView_HuangJin", 120000, 2.5, 1},
    {"【蓝玉镖车】", "ImageView_LanYu", 200000, 4, 1},
    {"【紫金标车】", "ImageView_ZiJin", 250000, 6, 3},
};
constexpr const char *DESTINATIONS[]{"龙影村【村长】", "卧龙岭【李员外】", "燕巢荡【邓归】"};
constexpr int GRADES = 4, ExpRewardBase = 400, LEVEL = 50, HIGHEST_COUNTED_LEVEL = 80, ROLL_PRICE = 30000;
constexpr double STEP = 0.2, BLINK = 0.1;  // seconds
constexpr int RUNNING_LIGHT = 1;

constexpr const char *RULES =
    "镖车护送简介：\n\n"
    "1、等级达到50级的玩家可领取镖车护送任务；\n\n"
    "2、每人每天最多可押镖及劫镖各2次，VIP3及以上玩家额外增加各1次；\n\n"
    "3、需要在指定时间内将镖车安全护送到指定地点；\n\n"
    "\t4、镖车被劫将无法获得金币和积分奖励，还会损失大量经验奖励，注意保护自己镖车的血量大于0；\n\n"
    "\t5、护送高级镖车建议使用镖车保护来避免大量损失；\n    ";

const PanelRow row = panelRow<YbPanel>(YB_INFO);

}  // namespace

YbPanel::YbPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_YaBiao", "Button_GuanBi") {
    ui::onPay(view(), "Button_ShuaXin", [this] { freshBc(); });
    ui::onPay(view(), "Button_HuSong", [this] { husongBc(); });
    view().onTap("Button_GuiZhe",
                 [this] { rule_.open(*this, [] { return std::make_shared<ui::BriefPopup>(RULES); }); });
    for (int grade = 1; grade <= GRADES; ++grade) {
        view().onTap(BcReward[grade].icon, [this, grade] {
            if (currBc_) return;
            showBcInfoTip(grade);
            light(grade);
        });
    }
    updateYBBtn();
}

void YbPanel::onEnter() {
    NetSend::to_server(scriptmsg::c2s_yb_info);
}

// --- what it shows

void YbPanel::update(const std::string &text) {
    auto values = split1dDic(text, ",", ":");
    escortsMade_ = toNumber(values["yb"]);
    escortsAllowed_ = toNumber(values["myb"]);
    const int grade = std::clamp(toNumber(values["bc"]), 0, GRADES);
    // Without a cart of his own he may be looking at any; a light that runs tells itself where it ends.
    const bool isFirst = !std::exchange(initFlag_, true);
    // A grade of 0 after currBc_ 3 passes too and clears the cart; 0 after 0 leaves the one being
    // looked at.
    if (isFirst || ((grade || currBc_) && !isRunning(RUNNING_LIGHT)))
        updateCurrBcInfo(grade, toNumber(values["lx"], 1));
    updateYBBtn();
}

void YbPanel::updateCurrBcInfo(int grade, int route) {
    currBc_ = grade;
    showBcInfoTip(grade);
    light(grade);
    // Routes count from 1; any other number blanks the line.
    bool known = route >= 1 && route <= std::ssize(DESTINATIONS);
    view().setText("Label_DiZhi", known ? std::string("请在30分钟内将镖车护送到 ") + DESTINATIONS[route - 1] : " ");
}

void YbPanel::showBcInfoTip(int grade) {
    shownBc_ = grade;
    const Cart &cart = BcReward[grade];
    int level = std::clamp(role().mLevel, 0, HIGHEST_COUNTED_LEVEL);
    view().setText("Label_BiaoChe", cart.name);
    view().setText("Label_8", cart.points);
    // The level counts up to 80: at level 90 a cart with factor 2.5 brings 400 * 80 * 80 * 2.5 =
    // 6400000.
    view().setText("Label_10", int64_t(ExpRewardBase * level * level * cart.experience));
    view().setText("Label_11", cart.gold);
}

void YbPanel::light(int lit) {
    for (int grade = 1; grade <= GRADES; ++grade) {
        view().setVisible(BcReward[grade].icon, grade != lit);
        view().setVisible(BcReward[grade].icon + std::string("_1"), grade == lit);
    }
}

void YbPanel::updateYBBtn() {
    view().setText("Label_mb_0", currBc_ ? "开始护送" : "我要押镖");
    view().get("Button_HuSong")->setTouchable(initFlag_);
}

// A light runs once over all carts and on to the new one, where it blinks.
void YbPanel::onFresh(int grade, int route, const std::string &gradeBefore) {
    if (grade < 1 || grade > GRADES) return;
    bool better = grade > toNumber(gradeBefore);
    // Set before the light runs, so that taps on other carts are ignored at once.
    currBc_ = grade;
    updateYBBtn();

    std::vector<engine::Action> steps;
    auto lightAfter = [&](double seconds, int lit) {
        steps.push_back(engine::delay(seconds));
        steps.push_back(engine::call([this, lit] { light(lit); }));
    };
    // Grade 3 takes 7 steps, 1 2 3 4 1 2 3; grade 4 takes only 4, since 4 % 4 is 0 and the first
    // round already ends there.
    for (int step = 0; step < GRADES + grade % GRADES; ++step) lightAfter(step ? STEP : 0, step % GRADES + 1);
    steps.push_back(engine::call([=, this] {
        show_common_msg(better ? "刷新成功，镖车奖励提升。" : "刷新失败，镖车等级不变。");
        updateCurrBcInfo(grade, route);
    }));
    // Off, on, off, on: the last step must leave the cart lit.
    for (int lit : {0, grade, 0, grade}) lightAfter(BLINK, lit);
    // A second roll cuts off the first light; otherwise both would switch the same pictures.
    // update looks for this tag too.
    stopByTag(RUNNING_LIGHT);
    run(engine::sequence(std::move(steps)), RUNNING_LIGHT);
}

// --- the buttons

bool YbPanel::checkLevel() const {
    // Tells the player and gives the answer in one call. Callers join the checks with ||, so at
    // most one of their messages appears.
    if (role().mLevel < LEVEL) show_common_msg("需要50级才能担当押镖重任");
    return role().mLevel >= LEVEL;
}

bool YbPanel::checkTime() const {
    if (escortsMade_ >= escortsAllowed_) show_common_msg("今日押镖次数已经用完");
    return escortsMade_ < escortsAllowed_;
}

void YbPanel::freshBc() {
    if (currBc_ == GRADES) return show_common_msg("恭喜刷新到紫金镖车，赶紧去护送吧");
    // Once the state is known and there is no cart, there is nothing to roll for, and no message
    // is shown.
    if ((initFlag_ && !currBc_) || !checkLevel() || !checkTime()) return;
    if (role().mGameMoney < ROLL_PRICE) return show_common_msg("金币不足");
    NetSend::to_server(scriptmsg::c2s_yb_fresh, view().get<engine::CheckBox>("CheckBox_1")->selected());
}

void YbPanel::husongBc() {
    // Taking the first cart uses the same message as a roll, but with 0 and 1 instead of the
    // checkbox.
    if (!currBc_) return NetSend::to_server(scriptmsg::c2s_yb_fresh, 0, 1);
    if (!checkLevel() || !checkTime()) return;
    NetSend::to_server(scriptmsg::c2s_yb_husong, view().get<engine::CheckBox>("CheckBox_2")->selected());
    close();
}
