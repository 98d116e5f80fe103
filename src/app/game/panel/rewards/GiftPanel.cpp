/*
 * Fills the reward list with rows in a fixed order: month card, Wi-Fi, download, offline
 * experience, pushed rewards, then the listed ones. fill keeps a copy of the reward ids and the
 * Wi-Fi state, by which refresh tells whether a rebuild is due. Rows for a RewardData start in
 * createItem, which wires icon and button; append then passes the widget to the list. The three
 * public row builders add to what the list holds, and the next fill clears their rows away.
 */
#include "app/game/panel/rewards/GiftPanel.h"

#include <algorithm>

#include "app/game/data/RewardLists.h"
#include "app/game/main/GiftClock.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/DownloadReward.h"
#include "app/game/panel/rewards/OfflineTraining.h"
#include "app/game/panel/rewards/RewardCounters.h"
#include "app/game/panel/rewards/RewardWays.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Literal.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/SlideIn.h"
#include "app/ui/StyledText.h"
#include "engine/ui/ListView.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int TEST_GIFT_NPC = 1016;
constexpr float TIP_TEXT_SIZE = 20;

// Lists in a literal count from 1, hence the bounds.
std::vector<std::string> textsOf(const LiteralValue &list) {
    std::vector<std::string> texts;
    for (int i = 1; i <= list.size(); ++i) texts.push_back(list[i].text());
    return texts;
}

// A pushed icon must be a bare file name: "gift_2.png" passes, while "a/b.png" fails at the slash
// and "a.b.png" at the inner dot. The letters are taken as unsigned char because isalnum is
// undefined for negative values.
bool isFrameName(std::string_view name) {
    constexpr std::string_view SUFFIX = ".png";
    const auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-'; };
    return name.ends_with(SUFFIX) && std::ranges::all_of(name.substr(0, name.size() - SUFFIX.size()), isPlain);
}

// The alert that brought the literal was cut at its commas.
std::optional<data::RewardData> readPushedReward(const std::vector<std::string> &pieces) {
    std::string text;
    for (const std::string &piece : pieces) text += (text.empty() ? "" : ",") + piece;
    const LiteralValue record = unserialize(text);
    // Text that doesn't parse to a table gives no reward, and the caller adds no row.
    if (!record.isTable()) return std::nullopt;
    data::RewardData reward{.name = record["name"].text(),
                            .title = record["title"].text(),
                            .short_desc = record["short_desc"].text(),
                            .desc = textsOf(record["desc"]),
                            .actions = textsOf(record["actions"])};
    if (isFrameName(record["icon"].text())) reward.icon = record["icon"].text();
    return reward;
}

// Works on a copy, so the shared table keeps its own text; a step without a matching row leaves
// the description as it was.
data::RewardData atStep(data::RewardData reward, int step) {
    for (const data::RewardStep &row : data::rewardSteps)
        if (row.reward == reward.id && row.step == step) reward.desc = row.desc;
    return reward;
}

const PanelRow row = panelRow<GiftPanel>(GIFT_INFO);

}  // namespace

GiftPanel::GiftPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_RewardBoard_BG", "Button_CloseRewardBoard"),
      list_(view().get<engine::ListView>("ListView_RewardList")) {}

void GiftPanel::refresh() {
    // Compares before it rebuilds, so an unchanged list keeps its rows and their running
    // countdowns.
    if (listed_ != info().reward_id_list_ || wifiState_ != info().is_can_get_wifi_reward) fill();
}

void GiftPanel::update() {
    if (!list_) return;
    fill();
    list_->scrollToTop();
    for (int i = 0; i < list_->count(); ++i)
        if (engine::Widget *card = ui::LayoutView(list_->row(i)).get("ImageView_listbg")) ui::riseIn(*card, i);
}

void GiftPanel::fill() {
    if (!list_) return;
    listed_ = info().reward_id_list_;
    wifiState_ = info().is_can_get_wifi_reward;
    list_->clear();
    getVipItem();
    if (wifiState_ != 1) getWiFiReward();
    if (listed_.contains(data::DOWNLOAD_REWARD_ID)) getDownReward();
    if (getOfflineExpNum().shown) createOffLineExp();
    addPushedRewards();
    addListedRewards();
}

void GiftPanel::getVipItem() {
    GiftRow row("月卡特权", "金币,强力BUFF,赎罪药水");
    row.offer("查  看");
    row.onButton(openMonthCard);
    append(row);
}

void GiftPanel::getWiFiReward() {
    GiftRow row = createItem(*data::REWARD_DATA_LIST.find(data::WIFI_REWARD_ID));
    if (!getWIFILoginNum().badged) row.withhold("连接wifi后可领");
    append(row);
}

void GiftPanel::getDownReward() {
    GiftRow row = createItem(*data::REWARD_DATA_LIST.find(data::DOWNLOAD_REWARD_ID));
    // Appended before draw copies the row: by then the list owns the widget, and the copy merely
    // knows it. The DownloadReward becomes a child of that widget, so the pointer in the button's
    // action lasts as long as the row.
    append(row);
    const auto draw = [row](const DownloadReward &reward) {
        row.setText("进度:" + (reward.progress().empty() ? "100%" : reward.progress()));
        if (reward.state() == DownloadReward::State::OnWifi) return row.withhold("WIFI连接\n下载中", "good");
        row.offer(reward.caption());
    };
    auto *reward = row.root()->add(std::make_shared<DownloadReward>(DownloadReward::Ripens::OnlyBefore, draw));
    row.onButton([reward] { reward->press(); });
}

void GiftPanel::createOffLineExp() {
    GiftRow row("离线修炼", "有离线经验可以领取");
    row.onButton(openOfflineExperience);
    append(row);
}

void GiftPanel::addPushedRewards() {
    for (const auto &[id, pieces] : listed_) {
        if (id < data::FIRST_PUSHED_REWARD || id > data::LAST_PUSHED_REWARD) continue;
        if (const auto reward = readPushedReward(pieces)) {
            GiftRow row = createItem(*reward);
            append(row);
        }
    }
}

// Those that can be claimed stand first.
void GiftPanel::addListedRewards() {
    std::vector<GiftRow> rows;
    for (const auto &[id, parameters] : listed_) {
        const data::RewardData *reward = data::REWARD_DATA_LIST.find(id);
        if (!reward || reward->actions.empty() || id == data::DOWNLOAD_REWARD_ID) continue;
        // The first parameter picks the step's text and also goes into the lookup of the online
        // countdown; without parameters it counts as 0.
        const int first = parameters.empty() ? 0 : toNumber(parameters.front());
        const GiftRow &row = rows.emplace_back(createItem(atStep(*reward, first)));
        if (role().mLevel < reward->level) row.withhold(std::to_string(reward->level) + "级后可领取");
        // A positive wait replaces the level note with the countdown; zero or less leaves the row
        // as the level check left it.
        row.withholdFor(secondsToOnlineGift({id, first}));
    }
    // Stable, so both groups keep the order of ids that the map gave.
    std::stable_partition(rows.begin(), rows.end(), std::mem_fn(&GiftRow::isOffered));
    for (GiftRow &row : rows) append(row);
}

void GiftPanel::genOnlineGiftItem() {
    const data::RewardData *reward = data::REWARD_DATA_LIST.find(toNumber(info().count_down_msg_, -1));
    if (!reward || info().count_down_delay_ == GiftClock::NO_GIFT) return;
    GiftRow row = createItem(*reward);
    row.withholdFor(info().count_down_delay_);
    row.onButton([] {
        // Read at the tap, as the delay may have changed since the row was built.
        if (info().count_down_delay_ > 0) return FadeMsgPanel::show_common_msg("时间还未到");
        NetSend::CountDownFinish();
        // Marks the gift as spent, so the next genOnlineGiftItem adds no row.
        info().count_down_delay_ = GiftClock::NO_GIFT;
    });
    append(row);
}

void GiftPanel::createOffLineExpDetail() {
    GiftRow row("离线修炼", "可获得离线修炼时间");
    row.offer("查看");
    row.onButton([this] { showOffLineDetail(*this); });
    append(row);
}

void GiftPanel::fengcelibao(int rewardId) {
    const data::RewardData *reward = data::REWARD_DATA_LIST.find(rewardId);
    if (!reward) return;
    GiftRow row = createItem(*reward);
    row.onButton([] { NetSend::NpcTalk(TEST_GIFT_NPC, "getfengcelibao"); });
    append(row);
}

GiftRow GiftPanel::createItem(const data::RewardData &reward) {
    GiftRow row(reward.title, reward.short_desc, reward.icon);
    // The reward is captured by value: a pushed one is a local of addPushedRewards and is gone
    // before the tap.
    row.onIcon([this, reward] { showTip(reward); });
    // Without a word there is nothing to send, so the button gets no action here.
    if (!reward.word().empty()) row.onButton([word = reward.word()] { NetSend::getGiftReward(word); });
    return row;
}

void GiftPanel::append(GiftRow &row) {
    // Takes the widget out of the row; the caller's GiftRow can still change it afterwards, as
    // getDownReward does.
    if (list_ && row.root()) list_->append(row.take());
}

void GiftPanel::showTip(const data::RewardData &reward) {
    tip_.open(*this, [&reward] {
        auto tip = std::make_shared<ui::Popup>("interface/UI_RewardBoard_Tip", ui::Popup::Outside::Closes,
                                               "Button_CloseBriefTips");
        tip->view().setText("Label_name", reward.name);
        if (auto *lines = tip->view().get<engine::ListView>("ListView_lines"))
            for (const std::string &line : reward.desc)
                lines->append(ui::styledLine(line, "@@", lines->size().width, {.size = TIP_TEXT_SIZE}));
        return tip;
    });
}
