/*
 * Turns special-ring materials into the targets of their recipes. The choice is kept as a type and
 * a bound flag rather than as a stack, so it outlives the items themselves. A tap on a row sets
 * the choice and redraws, which counts the bag anew for the list, the cost and the rate. The
 * button checks amount and gold once more before the request goes out.
 */
#include "app/game/panel/forging/JingshiUpInfo.h"

#include "app/game/data/SpecialRings.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Amounts.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

JingshiUpInfo::JingshiUpInfo()
    : ForgePage("interface/UI_SpecialRing_CaiLiao"),
      materialSlot_(view(), "ImageView_hecheng", "Label_hecheng"),
      targetSlot_(view(), "ImageView_mubiao", "Label_mubiao"),
      list_(view().get<engine::ListView>("ListView_list"),
            [this](const ItemEntry &item) { setSelected(item->mTypeID, isBound(*item)); }) {
    list_.setEmptyText("背包里没有特戒材料");
    ui::onPay(view(), "Button_mix", [this] { sendMix(); });
    offerRules("Button_explain", "ring_compose");
}

JingshiUpInfo::Material JingshiUpInfo::materialOf(const NetItem &item) {
    return {item.mTypeID, isBound(item)};
}

// The first stack of a material makes its cell and stands for it in the list; later stacks only
// add to the sum. Stacks of 30 and 12 with the same type and bound flag give one row of 42. The
// map sorts the rows by type, unbound before bound.
std::map<JingshiUpInfo::Material, SmelterItemCell> JingshiUpInfo::count() {
    std::map<Material, SmelterItemCell> cells;
    for (const ItemEntry &stack : ItemQuery::bag().items()) {
        if (!data::ringRecipes.find(stack->mTypeID)) continue;
        SmelterItemCell &cell = cells.try_emplace(materialOf(*stack), SmelterItemCell{stack, "个数"}).first->second;
        cell.number = cell.value += stack->mNumber;
    }
    return cells;
}

int64_t JingshiUpInfo::held() const {
    return ItemQuery::bag().where([this](const NetItem &item) { return materialOf(item) == cailiao_; }).count();
}

// The type may lack a recipe: redraw then passes 0 to both slots, and cost and rate come out as 0.
void JingshiUpInfo::setSelected(int typeId, bool bound) {
    cailiao_ = {typeId, bound};
    redraw();
}

void JingshiUpInfo::redraw() {
    const data::RingRecipe *recipe = data::ringRecipes.find(cailiao_.typeId);
    materialSlot_.show({.typeId = recipe ? cailiao_.typeId : 0, .bound = cailiao_.bound});
    targetSlot_.show({.typeId = recipe ? recipe->target.value : 0});
    updateList();
    updateCost();
    updateProb();
}

void JingshiUpInfo::updateList() {
    std::vector<SmelterItemCell> cells;
    for (auto &[material, cell] : count()) cells.push_back(std::move(cell));
    list_.fill(std::move(cells));
    // Marks are set row by row, so the new cells have to be in place first.
    list_.mark([this](const NetItem &item) { return materialOf(item) == cailiao_; });
}

void JingshiUpInfo::updateCost() const {
    // With none left in the bag, need and gold fall to 0, while the slots and the rate go on
    // showing the recipe.
    const data::RingRecipe *recipe = held() > 0 ? data::ringRecipes.find(cailiao_.typeId) : nullptr;
    ui::needLabel(view().get<engine::Label>("Label_num"), recipe ? held() : 0, recipe ? recipe->need_num : 0);
    if (!recipe) view().setColor("Label_num", engine::Layout::color("text"));
    showCost("Label_goldcost", recipe ? recipe->need_money : 0, role().mGameMoney);
}

void JingshiUpInfo::updateProb() const {
    const data::RingRecipe *recipe = data::ringRecipes.find(cailiao_.typeId);
    const int rate = recipe ? recipe->prob : 0;
    view().setPercent("LoadingBar_SuccessRate", rate, 100);
    view().setText("Label_SuccessRate2", std::to_string(rate) + " %");
}

void JingshiUpInfo::sendMix() const {
    const data::RingRecipe *recipe = data::ringRecipes.find(cailiao_.typeId);
    if (!recipe) return;
    // Bag and gold may have changed since the last redraw, so both are read again here.
    if (held() < recipe->need_num) return FadeMsgPanel::show_common_msg("材料不足");
    if (recipe->need_money > role().mGameMoney) return FadeMsgPanel::show_common_msg("金币不足");
    // The material is named by type and bound flag, not by a bag position, because the amount may
    // be spread over several stacks.
    NetSend::to_server(scriptmsg::c2s_specialring_upgrade_cailiao, cailiao_.typeId, cailiao_.bound,
                       isTicked("CheckBox_auto") ? "1" : "0");
}
