/*
 * Holds the god power window with its two tabs, the level track and the medal shop, which share
 * one balance of points. Pages are made by the tab group from the given functions, so each may
 * still be absent when data comes in. refresh() therefore hands level and points only to the parts
 * that exist, and runs again on each tab selection to fill a new page.
 */
#include "app/game/panel/character/GodPowerPanel.h"

#include "app/game/data/GodPower.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/GodPowerTrack.h"
#include "app/game/panel/character/MedalWindows.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"

namespace {

// The values are tab indexes and must match the order of the add() calls below.
enum Tab { TRACK, MEDALS };

const PanelRow row = panelRow<GodPowerPanel>(resmng::GODPOWER_INFO);

}  // namespace

GodPowerPanel::GodPowerPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_GodPower_BG_New", "Button_CloseGodPower_0"),
      my_shen_li_level(info().shen_li_level) {
    ui::onPay(view(), "Button_buy", [this] { buyPoints(); });
    view().onTap("Button_sell", [] { showMedal(); });
    tabs_.setHost(view().get("ImageView_3189_0"));
    tabs_.add(view().get("Button_150681"), "track",
              [this] { return std::make_shared<GodPowerTrack>(my_shen_li_level); });
    tabs_.add(view().get("Button_150682"), "medals", [this] { return makeMedalTab(); });
    tabs_.onSelect([this](int tab) {
        view().setActive("Button_sell", tab == MEDALS);
        refresh();
    });
    NetSend::getGiftReward("getgodpowerinfo");
    // 2 opens the medals, and any other argument the track.
    tabs_.select(args.num(0) == 2 ? MEDALS : TRACK);
}

// medals_ is empty until this has run, and refresh() skips it until then. The shop fills the list
// inside the page that is returned here.
std::shared_ptr<engine::Node> GodPowerPanel::makeMedalTab() {
    ui::LayoutView tab("interface/UI_GodPower_Scroll");
    medals_.emplace(*this, tab.get<engine::ListView>("ListView_godpower"), ExchangeShop::GOD_POWER_TAB);
    medals_->show(ExchangeShop::medals());
    tab.root()->align({0, 0}, {0, 0});
    return tab.take();
}

// The cast holds because the page at TRACK is made as a GodPowerTrack.
GodPowerTrack *GodPowerPanel::shen_li_panel() const {
    return static_cast<GodPowerTrack *>(tabs_.page(TRACK));
}

void GodPowerPanel::show() {
    resmng::showGuide(resmng::GODPOWER_INFO);
}

void GodPowerPanel::refresh() {
    view().setText("Label_PresentValue", fumo_value);
    if (medals_) medals_->setBalance(fumo_value);
    if (GodPowerTrack *track = shen_li_panel()) track->setState(my_shen_li_level, fumo_value);
}

void GodPowerPanel::setFuMo(int points) {
    fumo_value = points;
    refresh();
}

// The level follows from the bought level and the points together. The old one is kept to see
// whether it rose, since only a rise plays the animation.
void GodPowerPanel::setData(int boughtLevel, int points) {
    int before = std::exchange(my_shen_li_level, data::godPowerLevel(boughtLevel, points));
    setFuMo(points);
    // Past this check the track is the open tab, so its page exists.
    if (tabs_.selected() != TRACK) return;
    shen_li_panel()->preview(my_shen_li_level);
    if (my_shen_li_level > before) shen_li_panel()->play_up_level();
}

// Sends the purchase once it is confirmed. The balance shown changes only through setFuMo().
void GodPowerPanel::buyPoints() {
    question_.open(*this, [] {
        return ui::questionBox("是否花费300元宝购买伏魔值令牌,可获得10000点伏魔值",
                               [] { NetSend::getGiftReward("buyfumo"); });
    });
}
