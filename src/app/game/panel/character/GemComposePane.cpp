/*
 * Merges gems of one kind into a higher one, with an optional charm for a better chance. compose()
 * checks the stack and the money and runs the progress bar, and the end of the bar calls send().
 * In automatic mode refresh() starts the next attempt, so the loop is driven by refreshes and not
 * by a timer. material_ and charm_ refer to items that may vanish between refreshes, so redraw()
 * clears dead references before anything is drawn. stop() ends both the mode and a running bar.
 */
#include "app/game/panel/character/GemComposePane.h"

#include "app/game/data/Gems.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/InlayTab.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/PickerDialog.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ProgressBar.h"
#include "native/role/GameRole.h"

namespace {

// The bar fills for 0.6 s and stays full for 0.1 s, so the request leaves 0.7 s after the start.
constexpr double FILLING = 0.6, FULL = 0.1;  // seconds of the bar
// The tag of the bar's action, by which it is found and stopped.
constexpr int PROGRESS = 1;

bool isComposable(int typeId) {
    return data::hc_data.find(typeId) != nullptr;
}

bool isCharm(int typeId) {
    return data::hcfu_data.find(typeId) != nullptr;
}

// The cast comes first, so that the sum is made in 64 bits.
int64_t allGold() {
    return int64_t(role().mGameMoney) + role().mGameMoneyBind;
}

}  // namespace

GemComposePane::GemComposePane(engine::ListView *list)
    : RoleTab("interface/UI_XiangqQian_HC"), gems_(list, ui::LayoutView("interface/UI_Smelter_ItemElement").root()) {
    // One button starts and stops: during an automatic run a tap ends it.
    view().onQuietTap("Button_Compose", [this] { automatic_ ? stop() : compose(); });
    view().onQuietTap("Button_sel_0", [this] { showSelectView(); });
    view().onQuietTap("Button_140791", [this] { ShowRuleManager::show(*this, "gem compose"); });
}

// Drops the charm but keeps the chosen gem as long as it exists.
void GemComposePane::update() {
    charm_ = {};
    refresh();
}

// Redraws first, so compose() sees references that are up to date. When the stack has become too
// small, compose() ends the automatic mode itself.
void GemComposePane::refresh() {
    redraw();
    if (automatic_) compose();
}

void GemComposePane::redraw() {
    if (!material_.exists()) material_ = {};
    if (!charm_.exists()) charm_ = {};
    showGems();
    showRecipe();
}

void GemComposePane::showGems() {
    ItemQuery::Items stacks = gemStore().ofKind(isComposable).items();
    // Stays -1 when the chosen gem isn't in the list, so no row is selected.
    int chosen = -1;
    gems_.fill(stacks.size(), [&](int i, const ui::LayoutView &row) {
        ItemRef gem(*stacks[size_t(i)]);
        if (gem == material_) chosen = i;
        ui::cellIn(*row.get("ImageView_1810")).show({.item = stacks[size_t(i)]});
        ui::showItemName(row, "Label_ItemName", gem.typeId);
        row.setVisible("Panel_level", false);
        // A tap on the chosen gem takes the choice back.
        ui::onQuietTap(row.root(), [this, gem] { chooseMaterial(gem == material_ ? ItemRef() : gem); });
    });
    gems_.select(chosen);
}

void GemComposePane::showRecipe() {
    auto showSlot = [this](const char *cell, const char *name, const char *emptyName, const ui::ItemView &item) {
        ui::cellIn(*view().get(cell)).show(item);
        ui::showItemName(view(), name, item.typeId, emptyName);
    };
    const data::GemMerge *merge = data::hc_data.find(material_.typeId);
    showSlot("ImageView_JuniorItem", "Label_JuniorItem", "低级宝石",
             {.typeId = material_.typeId, .tapped = [this] { chooseMaterial({}); }});
    showSlot("ImageView_baohu", "Label_JuniorItem_0", "保护神符", {.typeId = charm_.typeId, .tapped = [this] {
                                                                       charm_ = {};
                                                                       redraw();
                                                                   }});
    showSlot("ImageView_SeniorItem", "Label_SeniorItem", "高级宝石", {.typeId = merge ? merge->target_id.value : 0});

    view().setVisible("Label_have", merge);
    view().setVisible("Label_makes", merge);
    if (merge) {
        // redraw() has cleared a gem that is gone, so a recipe found here has a stack behind it.
        // Whole merges are counted: 7 gems at 3 each make 2.
        int have = material_.get()->mNumber, makes = have / merge->neednum;
        ui::needLabel(view().get<engine::Label>("Label_have"), have, merge->neednum);
        view().setText("Label_makes", makes);
        view().setColor("Label_makes", engine::Layout::color(makes > 0 ? "good" : "bad"));
    }
    ui::costLabel(view().get<engine::Label>("Label_CostBindGoldCoin"), merge ? merge->game_money_bind : 0, allGold());

    const data::GemCharm *charm = data::hcfu_data.find(charm_.typeId);
    // The charm's chance is added to the recipe's and capped: 60 + 50 shows 100%. Too few gems
    // show 0%.
    int rate = possibleMerge() ? std::min(merge->prob + (charm ? charm->prob : 0), 100) : 0;
    view().setText("Label_StoneSuccessRate_0", std::to_string(rate) + "%");
}

// Asks the stack as it is now, so one that has shrunk or vanished since it was chosen gives null.
const data::GemMerge *GemComposePane::possibleMerge() const {
    std::shared_ptr<NetItem> stack = material_.get();
    const data::GemMerge *merge = stack ? data::hc_data.find(stack->mTypeID) : nullptr;
    return merge && stack->mNumber >= merge->neednum ? merge : nullptr;
}

void GemComposePane::chooseMaterial(ItemRef gem) {
    material_ = gem;
    redraw();
}

void GemComposePane::showSelectView() {
    item_list_view.open(*this, [this] {
        auto picked = [this](const std::shared_ptr<NetItem> &charm) {
            // A null pick stands for no charm and clears the slot.
            charm_ = charm ? ItemRef(*charm) : ItemRef();
            redraw();
        };
        auto picker = std::make_shared<ui::PickerDialog>("神符", ItemQuery::bag().ofKind(isCharm).items(), picked);
        picker->allowNone(charm_.get());
        return picker;
    });
}

void GemComposePane::compose() {
    const data::GemMerge *merge = possibleMerge();
    if (!merge) return stop();
    if (allGold() < merge->game_money_bind) {
        FadeMsgPanel::show_common_msg("金币+绑定金币不足" + std::to_string(merge->game_money_bind) + "个，无法合成");
        // Ends the automatic mode too, or the message would come again with each refresh.
        return stop();
    }
    auto *bar = view().get<engine::ProgressBar>("LoadingBar_ProgressBar");
    auto fill = [bar](engine::Node &, float percent) { bar->setPercent(percent); };
    // A refresh may call this while the bar still runs. Starting it only when idle keeps the
    // attempt under way and sends one request for it.
    if (!bar->isRunning(PROGRESS))
        bar->run(engine::sequence({engine::tween(FILLING, 0, 100, fill), engine::delay(FULL),
                                   engine::call([this] { ui::pay([this] { send(); }); })}),
                 PROGRESS);
    if (!view().get<engine::CheckBox>("CheckBox_auto_0")->selected()) return;
    automatic_ = true;
    view().setText("Label_53941", "停止合成");
}

// The bag may have changed while the bar ran, so the gem and the charm are checked again.
void GemComposePane::send() {
    view().setPercent("LoadingBar_ProgressBar", 0, 100);
    if (!material_.exists()) return stop();
    // Without a charm this row goes out with -1 as position and type, so the request has two rows
    // either way.
    NetSend::PanelRow charm{"-1", "-1", "0"};
    if (charm_.exists()) charm = {std::to_string(charm_.position), std::to_string(charm_.typeId), "0"};
    NetSend::GetPanelActionInfo("basalt", "panelbasalt", "xqhc",
                                {{std::to_string(material_.position), std::to_string(material_.typeId), "1"}, charm});
    // The charm is used up by this attempt. Later automatic ones go without, unless another is
    // picked.
    charm_ = {};
    redraw();
}

// Sending is the last step of the bar's action, so stopping the action also cancels a request that
// hasn't gone out yet. It does no harm when nothing runs.
void GemComposePane::stop() {
    automatic_ = false;
    view().get("LoadingBar_ProgressBar")->stopByTag(PROGRESS);
    view().setPercent("LoadingBar_ProgressBar", 0, 100);
    view().setText("Label_53941", "合 成");
}
