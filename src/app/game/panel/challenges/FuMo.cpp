/*
 * Draws the window of a daily hunt from two sources: the player's VIP standing, read locally at
 * opening and on refresh, and a task record, which the constructor asks for and initInfo receives.
 * The record is split once into a Record, showTask writes what both kinds share, and the method
 * for the kind then adjusts some of those labels. That method also wires both buttons, so a tap
 * reports the state of the record on display.
 */
#include "app/game/panel/challenges/FuMo.h"

#include "app/game/data/Vip.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Paying.h"

using namespace resmng;
using namespace challenge;
using std::to_string;

namespace {

enum State { OFFERED = 1, ACCEPTED = 2, DONE = 3 };
constexpr int DEMON_RECORD = 1, DEMON_FIELDS = 9, GREAT_DEMON_RECORD = 11, GREAT_DEMON_FIELDS = 7;
constexpr int MOST_BOUGHT = 5, HIGHEST_VIP = 12;
constexpr int GOD_POWER_TAB = 1, MEDALS_TAB = 2;

std::string moreTasksAt(int vipLevel, Type type) {
    const data::VipLevel *vip = data::propVip.find(vipLevel);
    return "每日可多接领" + to_string(!vip ? 0 : type == DEMON_TASK ? vip->fumo : vip->zhumo) + "个任务";
}

std::string acceptsLeftText(int left) {
    return "您今天还可接领" + to_string(left) + "次任务";
}

const PanelRow row = panelRow<FuMo>(KILLDEMON);

}  // namespace

struct FuMo::Record {
    // A record of the second kind may end at index 6, so the last two members count only after the
    // nine-field check of the first kind. With 2 in field 7, 5 - 2 leaves 3 accepts to buy;
    // subtracting in 64 bits can't overflow, whatever int arrives.
    explicit Record(const Fields &fields)
        : heading(fields.text(0)),
          acceptsLeft(fields.num(1)),
          state(fields.num(2)),
          rewards{Fields(fields.text(3), "@@"), Fields(fields.text(4), "@@")},
          cost(fields.text(5)),
          description(fields.text(6)),
          acceptsToBuy(MOST_BOUGHT - int64_t(fields.num(7))),
          acceptPrice(fields.text(8)) {}

    std::string heading;
    int acceptsLeft, state;
    Fields rewards[2];  // name and count
    std::string cost, description;
    int64_t acceptsToBuy;  // these two only of the first kind
    std::string acceptPrice;
};

FuMo::FuMo(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_fumo", "Button_CloseFumo"),
      type_(args.num(0) == GREAT_DEMON_TASK ? GREAT_DEMON_TASK : DEMON_TASK) {
    view().setText("Label_Title", type_ == DEMON_TASK ? "降妖伏魔" : "神威灭魔");
    view().onTap("Button_tisheng", [] { openPanel(GODPOWER_INFO, GOD_POWER_TAB); });
    view().onTap("Button_shop", [] { openPanel(GODPOWER_INFO, MEDALS_TAB); });
    showMembership();
    send(type_, INFO);
}

void FuMo::showMembership() {
    // At level 12 next stays 12 too, and the two labels about the next level are hidden below.
    // Having charged more than the need shows as 0 missing, not as a negative number.
    int level = std::clamp(info().current_vip_level, 0, HIGHEST_VIP), next = std::min(level + 1, HIGHEST_VIP);
    int64_t missing = std::max<int64_t>(int64_t(data::propVip.find(next)->need) - info().total_charge_yuanbao, 0);
    view().setText("Label_explian2", level);
    view().setText("Label_explain3", moreTasksAt(level, type_));
    view().setText("Label_explain4", "再充值" + to_string(missing) + "元宝提升至VIP" + to_string(next));
    view().setText("Label_explain5", moreTasksAt(next, type_));
    for (const char *ofNext : {"Label_explain4", "Label_explain5"}) view().setVisible(ofNext, level < HIGHEST_VIP);
}

void FuMo::initInfo(int sub, const std::string &text) {
    Fields fields(text, "##");
    // The count is checked before a Record is built, because it reads its fields by fixed index; a
    // shorter record changes nothing on screen.
    if (sub == DEMON_RECORD && fields.count() >= DEMON_FIELDS) showDemonTask(Record(fields));
    if (sub == GREAT_DEMON_RECORD && fields.count() >= GREAT_DEMON_FIELDS) showGreatDemonTask(Record(fields));
}

// What both kinds show alike.
void FuMo::showTask(const Record &record) {
    view().setText("Label_explain7", record.heading);
    view().setText("Label_explain9", record.state == OFFERED
                                         ? "一些怪物正在逃避神界的通缉，找到并消灭他们，即可获得奖励"
                                         : record.description);
    view().setText("Label_explain10", acceptsLeftText(record.acceptsLeft));
    view().setText("Label_explain13", "需要" + record.cost);
    for (int i : {0, 1}) {
        ui::ItemView reward = ui::itemNamed(record.rewards[i].text(0), record.rewards[i].big(1));
        reward.count = ui::CountStyle::Long;
        ui::cellIn(*view().get("ImageView_RewardItem" + to_string(i + 1))).show(reward);
    }

    // The caption index is state - 1, so state 2 picks the second caption. Any number outside 1 to
    // 3 stops here, before it could index outside the array.
    if (record.state < OFFERED || record.state > DONE) return;
    constexpr const char *TASK_CAPTIONS[]{"接受任务", "立即前往", "领取奖励"};
    view().setText("Label_renwu", TASK_CAPTIONS[record.state - OFFERED]);
    view().setText("Label_reward", record.state == DONE ? "双倍奖励" : "三倍奖励");
}

void FuMo::showDemonTask(const Record &record) {
    showTask(record);
    // Ingots come into play only once the free accepts are used up: 0 left and 3 to buy makes
    // forIngots true, while 1 left keeps it false whatever could be bought.
    bool free = record.acceptsLeft > 0, forIngots = !free && record.acceptsToBuy > 0;
    std::string toBuy = to_string(record.acceptsToBuy);
    view().setVisible("Label_explain11", true);
    view().setText("Label_explain11", forIngots ? "再次接受任务需要" + record.acceptPrice + "元宝"
                                                : "（可用元宝额外接领" + toBuy + "次）");
    // These two lines overwrite labels that showTask has just filled, so they must stay after it.
    if (forIngots) view().setText("Label_explain10", "可用元宝额外接受" + toBuy + "次任务");
    if (record.state == ACCEPTED && info().isfirstTimeToFm == 0) view().setText("Label_explain13", "首次免费");

    // The choice holds the state, the button and the way of accepting: an offered task sends
    // 1##1##1 while a free accept is left and 1##1##2 otherwise.
    wire("Button_renwu", DEMON_TASK, to_string(record.state) + (free ? "##1##1" : "##1##2"));
    wire("Button_reward", DEMON_TASK, to_string(record.state) + "##2##0");
    view().setActive("Button_renwu", free || forIngots || record.state != OFFERED);
    view().setActive("Button_reward", record.state != OFFERED);
    view().setVisible("Label_explain13", record.state != OFFERED);
}

void FuMo::showGreatDemonTask(const Record &record) {
    showTask(record);
    bool hasTask = record.acceptsLeft > 0 || record.state > OFFERED;
    // Of the three known states only ACCEPTED passes, so here a finished task has no active second
    // button, unlike the first kind.
    bool hasOffer = record.state != OFFERED && record.state != DONE;
    view().setVisible("Label_explain11", false);
    if (!hasTask) view().setText("Label_explain10", "您今天可接受任务次数为零");

    wire("Button_renwu", GREAT_DEMON_TASK, to_string(record.state) + "##1");
    wire("Button_reward", GREAT_DEMON_TASK, to_string(record.state) + "##2");
    view().setActive("Button_renwu", hasTask);
    view().setActive("Button_reward", hasOffer);
    view().setVisible("Label_explain13", hasOffer);
}

// The handler keeps its own copies of type and choice, since the string passed in is gone by the
// time of a tap.
void FuMo::wire(const char *button, Type type, const std::string &choice) {
    ui::onPay(view(), button, [type, choice] { send(type, CHOICE, choice); });
}
