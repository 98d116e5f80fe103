/*
 * Turns chosen stacks into the next type by sending their places to the server. A press goes
 * through compose(), which asks first when bound and unbound stacks are mixed, to send(); with the
 * box ticked, send() starts a timer whose rounds come back to it. send() adds up the picked stacks
 * anew through heap() and has recipeFor() check them, which also ends the loop when something is
 * lacking.
 */
#include "app/game/panel/forging/ComposeTab.h"

#include "app/game/data/Composing.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/SmelterItems.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "engine/core/Log.h"
#include "engine/scene/TapSense.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

using FadeMsgPanel::show_common_msg;

namespace {

constexpr int LOOP = 1;
constexpr double ROUND = 0.65;
constexpr int CRYSTALS = 0;  // the first list

int64_t allGold() {
    return int64_t(role().mGameMoney) + role().mGameMoneyBind;
}

}  // namespace

ComposeTab::ComposeTab(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_Compose", {"玄晶", "杜康", "宝典"}),
      source_(view(), "ImageView_JuniorItem", "Label_JuniorItem", [this] { dropAll(); }),
      result_(view(), "ImageView_SeniorItem", "Label_SeniorItem") {
    // The second tap of a double tap doesn't stop what the first one began.
    view().onTap("Button_Compose", [this] { pressed(); }, {.gapMs = int(engine::TapSense::DOUBLE_TAP)});
    offerRules("Button_140791", "smelter_compose");
}

// --- choosing

ItemQuery::Items ComposeTab::candidates() const {
    // The lists count from 0 here and from 1 there.
    return forging::getMergeItems(list() + 1);
}

void ComposeTab::setList(int list) {
    SmelterTab::setList(list);
    // Turning to the wines or the books ends a running loop; the crystals' list lets it go on.
    if (list != CRYSTALS) stop_auto_merge(Stop::NothingChosen);
}

void ComposeTab::pick(const ItemEntry &item) {
    if (const data::MergeLimit *highest = data::MERGE_ITEM_MAX.find(item->mTypeID))
        return show_common_msg(highest->msg);
    // Stacks of another type go first, so the picks are of one type whatever was tapped before. A
    // stack that is tapped again is then taken out instead of added.
    std::erase_if(picks_, [&](const ItemRef &pick) { return pick.typeId != item->mTypeID || !pick.exists(); });
    if (std::erase(picks_, ItemRef(*item)) == 0) picks_.emplace_back(*item);
}

bool ComposeTab::isPicked(const NetItem &item) const {
    return std::ranges::count(picks_, ItemRef(item)) > 0;
}

void ComposeTab::dropAll() {
    picks_.clear();
    window_.redrawTab();
}

// With no stack left the type and the total stay 0, which round() and recipeFor() take for nothing
// chosen. Both flags can be true at once, and that is how compose() knows a mixture.
ComposeTab::Heap ComposeTab::heap() const {
    Heap heap;
    for (const ItemRef &pick : picks_) {
        const ItemEntry stack = pick.get();
        if (!stack) continue;
        heap.typeId = stack->mTypeID;
        heap.total += stack->mNumber;
        (isBound(*stack) ? heap.bound : heap.unbound) = true;
        heap.positions += (heap.positions.empty() ? "" : ",") + std::to_string(stack->mPosition);
    }
    return heap;
}

void ComposeTab::redraw() {
    std::erase_if(picks_, [](const ItemRef &pick) { return !pick.exists(); });
    const Heap chosen = heap();
    const data::MergeItem *recipe = chosen.total > 0 ? data::MERGE_ITEM_INFO.find(chosen.typeId) : nullptr;
    // Only whole results count: 11 pieces at a need of 5 give 2, and the cost shown is for both,
    // while recipeFor() asks only for the gold of one.
    const int64_t results = recipe ? chosen.total / recipe->need_num : 0;
    source_.show({.typeId = recipe ? chosen.typeId : 0, .bound = chosen.bound});
    result_.show({.typeId = recipe ? recipe->up_id.value : 0, .bound = chosen.bound});
    showCost("Label_CostBindGoldCoin", recipe ? results * recipe->need_bind_money : 0, allGold());
    // The two show() calls have wiped the old counts already.
    if (!recipe) return;
    source_.showNeed(chosen.total, recipe->need_num);
    result_.showCount(std::to_string(results), results > 0);
}

// --- composing

// A stop is heard at any time, also while a round is paid.
void ComposeTab::pressed() {
    if (isLooping()) return stop_auto_merge(Stop::Pressed);
    ui::payOnce([this] { compose(); });
}

void ComposeTab::compose() {
    if (!window_.takeStroke()) return;
    const Heap chosen = heap();
    if (!chosen.bound || !chosen.unbound) return send();
    // Checked before the question, so that it isn't asked about a heap that can't be composed.
    // send() checks again, since the stacks may have changed by the time of the answer.
    if (!recipeFor(chosen)) return;
    ui::confirmThen(
        *this, "未绑定和绑定道具合成后为绑定道具，确认合成吗？", [this] { send(); },
        [this] { stop_auto_merge(Stop::Cancelled); });
}

// Without a stroke the round is skipped and the timer goes on. Another type picked meanwhile, or
// none, ends the loop, so that it doesn't use up what it wasn't started for.
void ComposeTab::round(int typeId) {
    if (!window_.takeStroke()) return;
    heap().typeId == typeId ? ui::pay([this] { send(); }) : stop_auto_merge(Stop::NothingChosen);
}

// The first test that fails ends the loop: 4 pieces at a need of 5 stop with TooFew before the
// gold is looked at.
const data::MergeItem *ComposeTab::recipeFor(const Heap &heap) {
    const data::MergeItem *recipe = data::MERGE_ITEM_INFO.find(heap.typeId);
    if (heap.total <= 0) {
        stop_auto_merge(Stop::NothingChosen);
    } else if (!recipe) {
        engine::logInfo("merge_info %d", heap.typeId);
        stop_auto_merge(Stop::NoRecipe);
    } else if (heap.total < recipe->need_num) {
        show_common_msg(ui::itemName(heap.typeId) + "数量不足" + std::to_string(recipe->need_num) + "个，无法合成");
        stop_auto_merge(Stop::TooFew);
    } else if (allGold() < recipe->need_bind_money) {
        show_common_msg("金币+绑定金币不足" + std::to_string(recipe->need_bind_money) + "个，无法合成");
        stop_auto_merge(Stop::TooPoor);
    } else {
        return recipe;
    }
    return nullptr;
}

void ComposeTab::send() {
    const Heap chosen = heap();
    const data::MergeItem *recipe = recipeFor(chosen);
    if (!recipe) return;
    NetSend::to_server(scriptmsg::c2s_item_merge, chosen.typeId, 0, chosen.positions);
    runBar("LoadingBar_ProgressBar");
    awaitResult([recipe](const NetItem &item) { return item.mTypeID == recipe->up_id; });
    // Exactly enough for one result leaves nothing over: 5 of 5 clears the picks, and the next
    // round finds type 0 and stops. With 11 they stay for another round.
    if (chosen.total == recipe->need_num) picks_.clear();

    // A round gets here with the loop running and must not start a second one.
    if (!isTicked("CheckBox_auto") || isLooping()) return;
    view().setText("Label_53941", "停止合成");
    run(engine::every(ROUND, [this, type = chosen.typeId] { round(type); }), LOOP);
}

// The running timer is itself the state, so no flag can disagree with it.
bool ComposeTab::isLooping() const {
    return isRunning(LOOP);
}

// Also called with no loop running, as when a single composition lacks gold; then it only sets the
// button's caption back and logs the reason.
void ComposeTab::stop_auto_merge(Stop reason) {
    stopByTag(LOOP);
    view().setText("Label_53941", "合成");
    engine::logInfo("bg.stop_auto_merge %d", int(reason));
}
