/*
 * Holds the artifact window together: the points balance, four tabs and the services that the
 * pages share. Choosing a tab makes its page current and calls its update(), while changes from
 * outside redraw the balance and the current page after a short delay. Discount, prices, the
 * exchange question and the lock after buying stones are kept here so that the pages agree on
 * them.
 */
#include "app/game/panel/forging/ArtifactPanelNew.h"

#include "app/game/data/Artifacts.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ArtifactCatalogue.h"
#include "app/game/panel/forging/ArtifactChainPage.h"
#include "app/game/panel/forging/ArtifactPrayerPage.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"

namespace {

// The two ids must differ: both timers run on this window, and a pending refresh would otherwise
// look like the stone lock to isCanBuy().
constexpr int REFRESH = 520, STONE_LOCK = 521;
constexpr double REFRESH_DELAY = 0.5, AFTER_STONES = 3;

using Page = std::shared_ptr<engine::Node>;

// The order gives the tab numbers that openPanel() takes, from 1. Each name is also the end of a
// button's name and the key for changeTabByName(). Each maker has to return a ForgePage, because
// page() casts without a check.
constexpr std::pair<const char *, Page (*)(ArtifactPanelNew &)> TABS[]{
    {"Weapon",
     [](ArtifactPanelNew &window) -> Page {
         return std::make_shared<ArtifactChainPage>(window, ArtifactChainPage::WEAPONS);
     }},
    {"Cloth",
     [](ArtifactPanelNew &window) -> Page {
         return std::make_shared<ArtifactChainPage>(window, ArtifactChainPage::ARMOUR);
     }},
    {"BuyOther", [](ArtifactPanelNew &window) -> Page { return std::make_shared<ArtifactCatalogue>(window); }},
    {"Pray", [](ArtifactPanelNew &) -> Page { return std::make_shared<ArtifactPrayerPage>(); }},
};

const PanelRow row = panelRow<ArtifactPanelNew>(resmng::BOTTOM_ARTIFACT_INFO, {.layer = 3});

}  // namespace

ArtifactPanelNew::ArtifactPanelNew(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Artifact_BG", "Button_CloseArtifact") {
    ui::onPay(view(), "Button_BuyBossPoint", [this] {
        ui::confirmThen(*this, "是否花费5888元宝购买神螺,可获得大量神器积分", [] { NetSend::getGiftReward("gmsl"); });
    });
    tab_array.setHost(view().get("ImageView_83638"));
    for (const auto &[name, make] : TABS)
        tab_array.add(view().get(std::string("Button_") + name), name, [this, make = make] { return make(*this); });
    // Set before the first select() below, so that the opening page gets its update() too.
    tab_array.onSelect([this](int) { page().update(); });
    const int asked = args.num(0);
    // The argument counts from 1: 4 opens index 3, the prayer, while 0 or 5 falls back to the
    // first tab.
    tab_array.select(asked >= 1 && asked <= tab_array.count() ? asked - 1 : 0);
    // Shows the balance known so far; the request that follows asks the server for the current
    // one.
    showBalance();
    NetSend::getGiftReward("getbosspoint");
}

ForgePage &ArtifactPanelNew::page() const {
    return static_cast<ForgePage &>(*tab_array.page());
}

void ArtifactPanelNew::showBalance() const {
    view().setText("Label_BossPoint", info().boss_point_);
}

void ArtifactPanelNew::update() {
    const auto redraw = [this] {
        showBalance();
        page().redraw();
    };
    ui::later(*this, REFRESH_DELAY, redraw, REFRESH);
}

// A result may come in after the player has changed tabs, so the type of the current page is
// tested first.
void ArtifactPanelNew::onPrayRes(int result) {
    if (auto *prayer = dynamic_cast<ArtifactPrayerPage *>(&page())) prayer->onPrayRes(result);
}

void ArtifactPanelNew::onUpgradeSuccess() {
    if (auto *chain = dynamic_cast<ArtifactChainPage *>(&page())) chain->showOutcome(true);
}

// Field 0 of the server's discount info is the switch, and field 1 the text to show.
bool ArtifactPanelNew::hasDiscount() const {
    return info().shen_qi_discount_info.num(0) == 1;
}

const std::string &ArtifactPanelNew::discountText() const {
    return info().shen_qi_discount_info.text(1);
}

int ArtifactPanelNew::priceOf(const data::ArtifactTier &tier) const {
    return tier.price(hasDiscount());
}

// The question is a function that looks up discount and price when it runs, not when it is made.
// The tier is held by reference until the answer, so row() has to refer to data that outlives the
// question. The command carries the tier's word and no price.
void ArtifactPanelNew::askToExchange(const data::ArtifactPlace &artifact) {
    const data::ArtifactTier &tier = artifact.row();
    const std::string points = std::to_string(tier.points);
    const std::string job = resmng::getJob(artifact.chain->job).text;
    const auto question = [this, &tier, points, job] {
        return hasDiscount() ? "是否花费如下神器积分兑换该神器？\n(原价:" + points + "积分,现价：仅需" +
                                   std::to_string(priceOf(tier)) + "积分)"
                             : "是否花费" + points + " 神器积分兑换 " + tier.name + "\n推荐 " + job;
    };
    ui::confirmThen(*this, question, [&tier] { NetSend::getGiftReward(tier.word); });
}

void ArtifactPanelNew::lockBuyNV() {
    ui::lockFor(*this, AFTER_STONES, STONE_LOCK);
}

bool ArtifactPanelNew::isCanBuy() const {
    return !isRunning(STONE_LOCK);
}
