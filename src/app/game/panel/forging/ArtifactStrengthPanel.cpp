/*
 * Upgrades point gear and prays over it through the talk commands of an NPC, in a popup that
 * borrows the smelter's frame. The list on the left holds the gear in the bag; a tap stores the
 * piece in item_info_, which both pages on the right read. A button press asks gearToSend() for a
 * valid piece, checks the costs it knows and passes a word to say(), which adds the position of
 * the piece. Item changes lead to a refresh of list and page.
 */
#include "app/game/panel/forging/ArtifactStrengthPanel.h"

#include "app/game/data/Artifacts.h"
#include "app/game/data/Prayer.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ArtifactBriefs.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/tasks/TalkPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"

using FadeMsgPanel::show_common_msg;

namespace {

// The panel bears this name in the message layer, and current() finds it by that.
constexpr const char *NAME = "ArtifactStrengthPanel";
constexpr int REFRESH = 520;

bool ownsStone() {
    return ItemQuery::bag().ofType(data::NUWA_STONE).any();
}

}  // namespace

// Draws the upgrade of the chosen piece and sends it. Without a piece it shows empty slots, a rate
// of 0% and no cost.
class ArtifactStrengthPanel::UpgradePage : public ForgePage {
public:
    explicit UpgradePage(ArtifactStrengthPanel &window)
        : ForgePage("interface/UI_Smelter_Artifact_Upgrade"), window_(window) {
        view().onTap("CheckBox_buyStone", [] {});  // only clicks
        ui::onPay(view(), "Button_UpgradeOpera", [this] { upgrade(); });
        view().onTap("Button_UpgradeBrief", [this] { window_.showBrief(forging::gearUpgradeBrief()); });
    }

    void redraw() override {
        const data::PointGear *gear = window_.gear();
        source_.show({.item = window_.item_info_.get()});
        target_.show(gear ? ui::itemNamed(gear->target) : ui::ItemView());
        // One stone is enough for an upgrade; with none in the bag the slot is empty and the offer
        // to buy one appears.
        stone_.show({.typeId = ownsStone() ? data::NUWA_STONE : 0});
        view().setVisible("Panel_buyStone", !ownsStone());
        view().setPercent("LoadingBar_StoneSuccessRate", gear ? gear->rate : 0, 100);
        view().setText("Label_SuccessRate", std::to_string(gear ? gear->rate : 0) + "%");
        showCost("Label_CosPoint", gear ? gear->points : 0, info().boss_point_);
    }

private:
    void upgrade() {
        const data::PointGear *gear = window_.gearToSend();
        if (!gear) return;
        if (gear->points > info().boss_point_) return show_common_msg("BOSS积分不足, 购买神螺召唤BOSS或者打活动BOSS");
        if (!ownsStone()) {
            if (!isTicked("CheckBox_buyStone")) return show_common_msg("女娲石不够哦，可以在商城购买");
            // The purchase has to go out before the upgrade, which needs the stone. Both commands
            // are sent in the same tap.
            NetSend::NpcTalk(window_.seed_id_, "buynvwa");
        }
        window_.say(gear->word);
    }

    ArtifactStrengthPanel &window_;
    ForgeSlot source_{view(), "ImageView_1818_1_0_0", "Label_BeforeItem"};
    ForgeSlot target_{view(), "ImageView_1818_0_0_0", "Label_AfterItem"};
    ForgeSlot stone_{view(), "ImageView_1818_2_0", "Label_stone"};
};

// Shows the three prayer values of the chosen piece and sends one, ten or twenty prayers.
class ArtifactStrengthPanel::PrayerPage : public ForgePage {
public:
    explicit PrayerPage(ArtifactStrengthPanel &window)
        : ForgePage("interface/UI_Smelter_Artifact_Pray"), window_(window) {
        ui::onPay(view(), "Button_Pray1", [this] { pray(""); });
        ui::onPay(view(), "Button_Pray10", [this] { pray("10"); });
        ui::onPay(view(), "Button_Pray20", [this] { pray("20"); });
        view().onTap("Button_PrayBrief", [this] { window_.showBrief(forging::gearPrayerBrief()); });
    }

    void redraw() override {
        constexpr std::pair<const char *, int> LINES[]{{"Label_Ability1_0", data::WUGONG},
                                                       {"Label_Ability2_0", data::MOGONG},
                                                       {"Label_Ability3_0", data::DAOGONG}};
        const ItemEntry piece = window_.item_info_.get();
        slot_.show({.item = piece});
        for (auto [label, id] : LINES) {
            // The ids start at 1 and the table at 0. A value of 0, or no piece, clears the label.
            const data::PrayerKind &kind = data::GoodProps[size_t(id - 1)];
            const int value = piece ? (*piece).*kind.prop : 0;
            view().setText(label, value > 0 ? std::string(kind.name) + " +" + std::to_string(value) : "");
        }
    }

private:
    void pray(const char *times) {
        const data::PointGear *gear = window_.gearToSend();
        // The count is added to the gear's prayer word: "star" with "10" for a piece at position 5
        // is sent as "star10_5". An empty word marks gear that takes no prayer.
        if (gear) gear->prayer.empty() ? show_common_msg("该装备不能祈灵") : window_.say(gear->prayer + times);
    }

    ArtifactStrengthPanel &window_;
    ForgeSlot slot_{view(), "ImageView_1818_1_0_2_0", "Label_PrayAtifact"};
};

// The tab handler must be in place before select(0), which builds the first page through
// showTab(); until then page_ has nothing to draw. The list can be filled earlier because
// updateLeft() does not touch the page.
ArtifactStrengthPanel::ArtifactStrengthPanel()
    : Popup("interface/UI_Smelter_BG", Outside::Nothing, "Button_CloseSmelter"),
      list_(view().get<engine::ListView>("scroll_item_list"), [this](const ItemEntry &item) { updateRight(item); }) {
    setName(NAME);
    borrowFrame();
    tabs_.add(view().get("Button_EquipStrengthen"), "upgrade");
    tabs_.add(view().get("Button_MysStoneStren"), "prayer");
    tabs_.onSelect([this](int index) { showTab(index + 1); });
    updateLeft();
    tabs_.select(0);
}

// Turns the smelter's layout into this window: two of its tabs get new captions and the buttons
// without a use here are switched off.
void ArtifactStrengthPanel::borrowFrame() {
    view().setText("Label_title", "积分装备");
    view().setText("Label_53913", "神器升级");
    view().setText("Label_53914", "神器祈灵");
    for (const char *button : {"Button_EquipMix", "Button_MysStoneSep", "Button_EquipPray", "Button_EquipRecycle",
                               "Button_Upstar", "Button_EquipOnRole", "Button_GodFigure"})
        view().setActive(button, false);
    view().get("Button_EquipInBag")->setFocused(true);
    view().onTap("Button_EquipInBag", [] {});  // only clicks
    list_.setEmptyText("背包里没有积分装备");
}

ArtifactStrengthPanel *ArtifactStrengthPanel::current() {
    ui::Hud *hud = ui::Hud::current();
    return hud ? hud->msg_layer_->find<ArtifactStrengthPanel>(NAME) : nullptr;
}

// A repeated call for the tab already shown changes nothing, unless seed_id_ is still 0: then the
// NPC has to be stored before commands can be sent. A tab other than PRAYER opens the upgrade.
void ArtifactStrengthPanel::update(int npc, int tab) {
    if (tab == tabs_.selected() + 1 && seed_id_ != 0) return;
    seed_id_ = npc;
    tabs_.select(tab == PRAYER ? 1 : 0);
}

// The old page is removed with the other children of the host, so page_ must point to the new one
// before redraw() uses it. The chosen piece stays the same across tabs.
void ArtifactStrengthPanel::showTab(int tab) {
    engine::Widget *host = view().get("Panel_function");
    brief_.close();
    host->removeAllChildren();
    if (tab == UPGRADE) {
        page_ = host->add(std::make_shared<UpgradePage>(*this));
    } else {
        page_ = host->add(std::make_shared<PrayerPage>(*this));
    }
    redraw();
}

void ArtifactStrengthPanel::updateLeft() {
    ItemQuery::Items pieces =
        ItemQuery::bag().ofKind([](int type) { return data::pointGearOfType(type) != nullptr; }).items();
    // Pieces of one type end up side by side, and the stable sort keeps their order from the bag.
    std::ranges::stable_sort(pieces, {}, &NetItem::mTypeID);
    std::vector<SmelterItemCell> cells;
    std::ranges::transform(pieces, std::back_inserter(cells), SmelterItemCell::plain);
    list_.fill(std::move(cells));
}

void ArtifactStrengthPanel::updateRight(const ItemEntry &item) {
    brief_.close();
    // Compared before item_info_ is overwritten. Tapping A marks it, tapping A again removes the
    // mark, and tapping B marks B. The mark is just for show: after the second tap A is still the
    // piece that the pages work on.
    marked_ = !marked_ || item_info_ != ItemRef(*item);
    item_info_ = ItemRef(*item);
    redraw();
}

void ArtifactStrengthPanel::redraw() {
    page_->redraw();
    list_.mark([this](const NetItem &item) { return marked_ && item_info_ == ItemRef(item); });
}

void ArtifactStrengthPanel::refresh() {
    updateLeft();
    redraw();
}

// The refresh is put off instead of run inside the call, so the list is not rebuilt while the
// change is still being reported.
void ArtifactStrengthPanel::itemChanged() {
    ui::laterOnce(
        *this, 0, [this] { refresh(); }, REFRESH);
}

// Null if no piece is chosen, if it is no longer to be found, or if its type is not in the table.
const data::PointGear *ArtifactStrengthPanel::gear() const {
    return item_info_.exists() ? data::pointGearOfType(item_info_.typeId) : nullptr;
}

// When the piece is gone, the list and page are brought up to date and the player is told to
// choose; the result is then null and the callers stop.
const data::PointGear *ArtifactStrengthPanel::gearToSend() {
    if (!gear()) {
        refresh();
        show_common_msg("请选择升级的武器哦");
    }
    return gear();
}

void ArtifactStrengthPanel::say(const std::string &word) const {
    NetSend::NpcTalk(seed_id_, word + "_" + std::to_string(item_info_.position));
}

// The builder refers to the caller's text, so it has to run before open() returns.
void ArtifactStrengthPanel::showBrief(const std::string &markup) {
    brief_.open(*this, [&markup] { return TalkPanel::rules(markup); });
}

// Opens the panel if it is not there yet and otherwise reuses it; in both cases update() then sets
// NPC and tab. Without a HUD nothing happens.
void showArtifactStrengthPanel(int npc, int tab) {
    ui::Hud *hud = ui::Hud::current();
    if (hud && !ArtifactStrengthPanel::current()) ui::showPopup(*hud, std::make_shared<ArtifactStrengthPanel>());
    if (auto *panel = ArtifactStrengthPanel::current()) panel->update(npc, tab);
}
