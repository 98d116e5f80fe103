/*
 * Shows the city lord's statue and lets the player worship or despise him. The constructor wires
 * the buttons and asks for the info text; update() hands its entries one by one to take(), which
 * fills labels or members, and showRewards() then works out prices and rewards from those members.
 * An act passes its checks in act(), is sent through WcbzController and is followed by a new
 * request for the info. Single records that arrive in between go straight into the list.
 */
#include "app/game/wcbz/wcbzView.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/game/wcbz/WcbzController.h"
#include "app/game/wcbz/WcbzTexts.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BriefPopup.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/HeroView.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextField.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int WORSHIP_LEVEL = 40, DESPISE_LEVEL = 50, FREE_ACTS = 3, PRICE = 500;
constexpr int HIGHEST_REWARDED_LEVEL = 80, DESPISE_GOLD = 200'000;
constexpr int MOST_RECORDS = 25;
constexpr float RECORD_FONT = 16, MODEL_SCALE = 2.2f;
constexpr engine::Vec2 MODEL_FEET{110, 50};
constexpr engine::Color RED{255, 0, 0, 255};
constexpr const char *WORSHIP_REWARD = "Label_186987_0", *DESPISE_REWARD = "Label_186987";
const std::string PRICE_TEXT = std::to_string(PRICE) + "元宝";

// The price, the free acts, the ten chances and the level for despising stand here as plain words,
// so a change to PRICE, FREE_ACTS or DESPISE_LEVEL has to be made here as well.
constexpr const char *RULES =
    "城主赐福简介：\n"
    "1、每天00:01-23:00对城主膜拜/鄙视可获得相应的经验/金币奖励；\n"
    "2、三次免费机会用完后每次需要花费500元宝，最多使用10次机会；\n"
    "3、每天24点系统自动对城主当天的膜拜和鄙视次数进行比算后获得对应的次数，计算城主第二天的状态；\n"
    "4、膜拜会对城主状态进行加成，鄙视则会对状态进行减免作为惩戒；\n"
    "5、鄙视城主需要达到50级；\n"
    "6、具体为1-50获得10%、51-100获得20%、101-200获得30%、201-500获得40%、501以上获得50%；";

// Each act of a kind brings half of the first one more than the last.
std::string rewardText(int64_t first, int done, const char *unit) {
    // With a first reward of 640000, the text names 640000 when none is done, 960000 after one act
    // and 1280000 after two.
    return "可获得" + std::to_string(first * (2 + int64_t(done)) / 2) + unit;
}

const PanelRow row = panelRow<wcbzView>(WCBZ_INFO);

}  // namespace

wcbzView::wcbzView(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_DiaoXiang", "Button_GuanBi") {
    ui::onQuietPay(view(), "Button_MoBai", [this] { act("膜拜", WORSHIP_LEVEL, WcbzController::wcbzWorship); });
    ui::onQuietPay(view(), "Button_BiShi", [this] { act("鄙视", DESPISE_LEVEL, WcbzController::wcbzDespise); });
    view().onQuietTap("Button_MoBai_0", [this] { showXy(); });
    view().onQuietTap("Button_RuleBrief",
                      [this] { rules_.open(*this, [] { return std::make_shared<ui::BriefPopup>(RULES); }); });
    WcbzController::getWcbzInfo();
}

void wcbzView::update(const std::string &text) {
    // An empty text changes nothing, so what is on show stays.
    if (text.empty()) return;
    const int64_t before = int64_t(worships_) + despises_;
    for (const auto &[key, value] : readWcbzInfo(text)) take(key, value);
    if (int64_t(worships_) + despises_ <= before) unanswered_ = std::max(unanswered_ - 1, 0);
    // Comes after the loop because it needs the chances, both counts and the level together,
    // whatever the order of the entries.
    showRewards();
}

void wcbzView::refresh() {
    // Until the first info text has come acted_ is empty, and there is nothing to reckon with.
    // Afterwards it is never empty again, as take() stores "0/10" for an empty value.
    if (!acted_.empty()) showRewards();
}

void wcbzView::showRewards() {
    const bool mayAct = chancesIn(acted_) > 0;
    // The worship reward grows with the square of the level and stops at level 80: level 40 gives
    // 160000 for the first act, level 80 and above 640000.
    const int64_t level = std::clamp(role().mLevel, 0, HIGHEST_REWARDED_LEVEL);
    view().setText("Label_price", !mayAct ? " " : costsIngots() ? "每次" + PRICE_TEXT : "前三次免费");
    view().setText(WORSHIP_REWARD, mayAct ? rewardText(100 * level * level, worships_, "经验") : " ");
    view().setText(DESPISE_REWARD, mayAct ? rewardText(DESPISE_GOLD, despises_, "金币") : " ");
}

void wcbzView::take(const std::string &key, const std::string &value) {
    if (key == "anc") {
        view().setText("Label_XY_", ChatMarkup::oneLine(value));
    } else if (key == "whp" || key == "dsp") {
        view().setText(key == "whp" ? "Label_CB_Num" : "Label_BS_Num", (value.empty() ? "0" : value) + "次");
    } else if (key == "gld") {
        view().setText("Label_MC", value);
        view().setVisible("Panel_guild", !value.empty());
    } else if (key == "ldr") {
        lord_ = value;
        view().setText("Label_PlayerName", lord_.empty() ? "城主空缺" : lord_);
        view().setColor("Label_PlayerName", lord_.empty() ? RED : engine::Layout::color("title"));
    } else if (key == "acted") {
        acted_ = value.empty() ? "0/10" : value;
        view().setText("Label_SY", "今日剩余机会：" + acted_);
    } else if (key == "act") {
        view().get<engine::ListView>("ListView_183596")->clear();
        // The hint for an empty list is shown first; updateOneRecord() hides it again with the
        // first readable record. If there is none, it stays.
        view().setVisible("Label_none", true);
        // Each record is put on top, so the last one in the text ends up first in the list.
        for (const std::string &record : split(value, "@")) updateOneRecord(record);
    } else if (key == "glf") {
        showFigure(value);
    } else if (key == "mwp") {
        // The two counts have no label of their own; they feed the rewards and decide whether the
        // next act is free.
        worships_ = toNumber(value);
    } else if (key == "mdp") {
        despises_ = toNumber(value);
    }
}

void wcbzView::updateOneRecord(const std::string &record) {
    const std::string line = wcbzRecordLine(record);
    if (line.empty()) return;
    auto *list = view().get<engine::ListView>("ListView_183596");
    // The oldest row leaves before the new one enters, which keeps the list at 25 rows at most.
    if (list->count() >= MOST_RECORDS) list->removeRow(list->count() - 1);
    auto label = std::make_shared<engine::Label>(line, RECORD_FONT, engine::Layout::color("text"));
    label->setArea({list->size().width, 0});
    list->insert(std::move(label), 0);
    view().setVisible("Label_none", false);
}

void wcbzView::showFigure(const std::string &figure) {
    std::map<std::string, std::string> values = split1dDic(figure, "$", "&");
    auto number = [&values](const char *key) { return toNumber(values[key]); };
    // The figure is built once and only dressed anew by later info texts; a second one would stand
    // on top of it and the tap would be bound again. The tap reads lord_ when it happens, so it
    // asks about the lord of that moment.
    if (!model_) {
        model_ = view().get("Panel_role")->add(std::make_shared<ui::HeroView>());
        model_->setPosition(MODEL_FEET);
        model_->setScale(MODEL_SCALE);
        view().onQuietTap("Panel_role", [this] { NetSend::addOtherPlayInfo(lord_); });
    }
    model_->setDress({number("cloth"), number("weapon"), number("light"), 0});
    view().setText("Label_job", getJob(number("job")).text);
    view().setText("Label_lv", std::to_string(number("level")) + "级");
}

bool wcbzView::costsIngots() const {
    // Worship and despising share the three free acts, and acts still without an answer count too:
    // one of each and one under way make 3, so the next one costs ingots. The sum is 64 bits wide
    // because the counts come from the server.
    return int64_t(worships_) + despises_ + unanswered_ >= FREE_ACTS;
}

void wcbzView::act(const std::string &name, int level, void (*send)()) {
    using FadeMsgPanel::show_common_msg;
    // lord_ is also empty before the first info text, so no act can go out until the view knows
    // whom it concerns.
    if (lord_.empty()) return show_common_msg("城主空缺 无法操作");
    if (role().mLevel < level) return show_common_msg("需" + std::to_string(level) + "级开启");
    if (chancesIn(acted_) <= 0) return show_common_msg("您今天次数用完了");
    const auto go = [this, send] {
        // Counted before the answer, so that a quick further tap already sees this act in
        // costsIngots() and is asked to pay in time.
        ++unanswered_;
        send();
        WcbzController::getWcbzInfo();  // answered after the act, also when that was refused
    };
    // A free act goes out at once; a paid one needs at least 500 ingots and a confirmation, and
    // runs the same go afterwards.
    if (!costsIngots()) return go();
    if (role().mVCoin < PRICE) return show_common_msg("元宝不足");
    ui::confirmThen(*this, "免费次数已用完，是否花费" + PRICE_TEXT + name + "城主？", go);
}

void wcbzView::showXy() {
    if (role().mName != lord_) return FadeMsgPanel::show_common_msg("只有城主才能编辑");
    // Lets onEdtAnnceResp() tell an answer to this view's own editor from one that comes without
    // the editor having been opened here.
    hasEdited_ = true;
    editor_.open(*this, [] {
        auto editor = std::make_shared<ui::Popup>("interface/UI_DiaoXiang_xy", ui::Popup::Outside::Nothing,
                                                  "Button_CloseRewardBoard");
        auto *field = editor->view().get<engine::TextField>("TextField_AccountInput_0");
        editor->view().onTap("Button_QD", [field] { WcbzController::edtWcbzAnnce(field->text()); });
        return editor;
    });
}

void wcbzView::onEdtAnnceResp() {
    if (!hasEdited_) return;
    FadeMsgPanel::show_common_msg("城主宣言提交成功");
    editor_.close();
}
