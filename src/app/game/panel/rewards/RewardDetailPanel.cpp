/*
 * Fills one layout for one of four reward kinds, picked by the panel's argument. Each kind's
 * setter writes the title and text, lists the items and binds the claim button. Online, WiFi and
 * official claims are sent from here, while the download kind hands its button to a
 * DownloadReward. Only the online kind draws itself again, on refresh() and when its own countdown
 * ends.
 */
#include "app/game/panel/rewards/RewardDetailPanel.h"

#include "app/game/data/RewardLists.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/DownloadReward.h"
#include "app/game/panel/rewards/RewardCounters.h"
#include "app/game/panel/rewards/RewardGoodsPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "app/ui/RedDots.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"

using namespace resmng;

namespace {

constexpr size_t IN_A_LINE = 3;
constexpr const char *TEXT = "Label_67681", *CLAIM = "Button_queren";

// An id without a row gives an empty list, as id 0 does when no online gift is left.
std::vector<Gift> itemsOf(int reward) {
    std::vector<Gift> items;
    if (const data::RewardData *row = data::REWARD_DATA_LIST.find(reward))
        for (const data::Prize &prize : row->items) items.push_back({prize.item.value, prize.count});
    return items;
}

const PanelRow row = panelRow<RewardDetailPanel>(REWARD_DETAIL_PANLE);

}  // namespace

RewardDetailPanel::RewardDetailPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_zaixianjiangli"), kind_(args.num(0, ONLINE)) {
    // The button starts off, so a setter that returns early, as the download one does when its
    // reward is not announced, leaves nothing to press.
    setBtn(false);
    if (kind_ == ONLINE) setDailyOnline();
    if (kind_ == WIFI) setWIFI();
    if (kind_ == DOWNLOAD) setDownloadFile();
    if (kind_ == OFFICIAL) setOfficialReward();
}

void RewardDetailPanel::refresh() {
    if (kind_ == ONLINE) setDailyOnline();
}

void RewardDetailPanel::setDailyOnline() {
    auto *text = view().get<engine::Label>(TEXT);
    if (!text) return;
    const OnlineGift gift = getDailyOnlineInfo();
    const int64_t left = secondsToOnlineGift(gift);
    // The seconds are 0 for a missing gift too, so the id has to be tested as well before the
    // button is offered.
    const bool reached = gift.id != 0 && left == 0;

    // A refresh can come while the last countdown still runs. It has to stop before the label is
    // written again, or two would work on the same text.
    ui::stopCountdown(*text);
    setDesc("在线奖励", "距离下次奖励还有");
    // The items are rebuilt only when the gift changes, which spares the list and its scroll
    // position on other refreshes. shownGift_ starts at -1, so the first draw goes through even
    // for id 0.
    if (std::exchange(shownGift_, gift.id) != gift.id) setRewardItem(itemsOf(gift.id));
    view().onTap(CLAIM, [this] { claimOnlineGift(); });
    setBtn(reached);
    text->setVisible(!reached);
    text->setColor(engine::Layout::color(left > 0 ? "bad" : "text"));
    view().setVisible("Label_hint", left > 0);
    view().setVisible("Label_reached", reached);
    if (left == 0) return;

    // The end of the countdown draws the panel anew from the clock: the button appears if the time
    // is reached, otherwise another countdown starts.
    const auto ripen = [this] {
        setDailyOnline();
        recountDot(GIFT_INFO_BTN);
    };
    ui::countdown(*text, double(left), ripen, resmng::hoursMinutesSeconds);
}

void RewardDetailPanel::claimOnlineGift() {
    // The gift is looked up at the tap, not when the handler was bound. It points into the reward
    // table, so it can still be read after close().
    const data::RewardData *gift = getDailyOnlineProp(getDailyOnlineInfo().id);
    if (!gift) return;
    if (gift->id == data::LAST_ONLINE_GIFT) close();
    NetSend::getGiftReward(gift->word());
}

void RewardDetailPanel::setWIFI() {
    setDesc("WIFI登录奖励", "通过WIFI登录进入游戏");
    setRewardItem(itemsOf(data::WIFI_REWARD_ID));
    claimsAndCloses("getwifireward");
    setBtn(engine::Engine::get().device().onLocalWifi());
}

void RewardDetailPanel::setDownloadFile() {
    using State = DownloadReward::State;
    setDesc("下载素材奖励", "已下载百分比");
    setRewardItem(itemsOf(data::DOWNLOAD_REWARD_ID));
    if (!info().reward_id_list_.contains(data::DOWNLOAD_REWARD_ID)) return;

    const auto draw = [this](const DownloadReward &reward) {
        view().setText(TEXT, reward.progress().empty() ? "已下载百分比:100%" : "已下载:" + reward.progress());
        view().setText("Label_1_0", reward.caption());
        setBtn(reward.state() != State::OnWifi);
    };
    // The panel keeps the DownloadReward as its child, which is what lets the tap handler hold a
    // plain pointer to it.
    auto *reward = add(std::make_shared<DownloadReward>(DownloadReward::Ripens::WhileShown, draw));
    view().onTap(CLAIM, [this, reward] {
        // One button serves several states, so press() comes first and the panel closes only if
        // the state read after it is Claimable.
        reward->press();
        if (reward->state() == State::Claimable) close();
    });
}

void RewardDetailPanel::setOfficialReward() {
    const std::string &text = info().official_reward_desc;
    setDesc("官方奖励", text.empty() ? "官方发放奖励" : text);
    if (info().official_reward) setRewardItem(info().official_reward->items);
    claimsAndCloses("getPushReward_10262");
    setBtn(true);
}

void RewardDetailPanel::claimsAndCloses(std::string word) {
    // The handler takes over the word, because the parameter is gone by the time of the tap.
    view().onTap(CLAIM, [this, word = std::move(word)] {
        NetSend::getGiftReward(word);
        close();
    });
}

void RewardDetailPanel::setDesc(std::string_view title, std::string_view text) {
    view().setText("Label_name", title);
    view().setText(TEXT, text);
}

void RewardDetailPanel::setRewardItem(const std::vector<Gift> &items) {
    auto *list = view().get<engine::ListView>("ListView_2");
    if (!list) return;
    engine::Size line = list->size();
    // More than one line halves the height, so that two fit without scrolling. Five items give
    // lines of 3 and 2; seven give 3, 3 and 1, and the list scrolls.
    if (items.size() > IN_A_LINE) line.height /= 2;
    list->clear();
    for (size_t first = 0; first < items.size(); first += IN_A_LINE) {
        const auto goods = std::span(items).subspan(first, std::min(IN_A_LINE, items.size() - first));
        list->append(std::make_shared<RewardGoodsPanel>(line, goods));
    }
    list->scrollToTop();
}

void RewardDetailPanel::setBtn(bool shown) {
    view().setActive(CLAIM, shown);
}
