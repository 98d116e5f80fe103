#include "app/game/panel/forging/SpecialRingPanel.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SpecialRings.h"
#include "app/game/panel/forging/EightRingInfo.h"
#include "app/game/panel/forging/JingshiUpInfo.h"
#include "app/game/panel/forging/RingUpInfo.h"
#include "app/resmng/PanelKeys.h"

namespace {

enum Tab : int { CATALOGUE, RAISING, COMPOSING };
constexpr const char *TAB_BUTTONS[]{"Button_EightRing", "Button_LevelUp", "Button_EquipMix"};

// Every ring: a kind a row, by level.
class AllRings : public ui::Popup {
public:
    AllRings() : Popup("interface/UI_ZhuangSheng_ZB", Outside::Nothing, "Button_CloseDailyCharge_0") {
        view().setText("Label_51183_0", "特戒大全");
        auto *list = view().get<engine::ListView>("ListView_195173");
        list->setGravity(engine::ListGravity::CenterHorizontal);
        ui::RowList(list, ui::LayoutView("interface/UI_SpeclialRing_YuLan").root()).fill(data::RING_KINDS, showKind);
    }

private:
    static void showKind(int kind, const ui::LayoutView &row) {
        row.setText("Label_title", ui::itemName(data::ringType(kind, 1)));
        for (int level = 1; level <= data::HIGHEST_RING_LEVEL; ++level)
            ui::cellIn(*row.get("ImageView_" + std::to_string(level))).show({.typeId = data::ringType(kind, level)});
    }
};

void chooseMaterial(FeaturePanel &panel, const PanelArgs &args) {
    if (args.count() > 1) static_cast<SpecialRingPanel &>(panel).openRingMix(args.num(1), args.num(2) != 0);
}

const PanelRow row = panelRow<SpecialRingPanel>(resmng::TEJIE, {.opened = chooseMaterial, .again = chooseMaterial});

}  // namespace

SpecialRingPanel::SpecialRingPanel(CloseCallback close, const PanelArgs &args)
    : FeaturePanel(std::move(close), "interface/UI_Main_SpecialRing", "Button_Close") {
    for (const char *button : TAB_BUTTONS) tab_list_.add(view().get(button), button);
    tab_list_.setRepeat(true);
    tab_list_.onSelect([this](int index) { changeTab(index); });
    view().onTap("Button_daquan", [this] { showAllRing(); });
    const int asked = args.num(0);
    tab_list_.select(asked >= 1 && asked <= tab_list_.count() ? asked - 1 : CATALOGUE);
}

template <class Page, class... Arguments>
void SpecialRingPanel::open(Arguments &...arguments) {
    if (dynamic_cast<Page *>(page_)) return;
    if (page_) page_->remove();
    page_ = view().get("ImageView_bg2")->add(std::make_shared<Page>(arguments...));
}

void SpecialRingPanel::changeTab(int index) {
    switch (index) {
        case RAISING:
            open<RingUpInfo>();
            break;
        case COMPOSING:
            open<JingshiUpInfo>();
            break;
        default:
            open<EightRingInfo>(*this);
    }
    page_->update();
}

void SpecialRingPanel::refresh() {
    page_->redraw();
}

void SpecialRingPanel::openRingMix(int typeId, bool bound) {
    tab_list_.select(COMPOSING);
    static_cast<JingshiUpInfo *>(page_)->setSelected(typeId, bound);
}

void SpecialRingPanel::onFreshSpecialRing(bool raising) {
    if (auto *ringUp = dynamic_cast<RingUpInfo *>(page_); ringUp && raising) ringUp->showResult();
    if (dynamic_cast<JingshiUpInfo *>(page_) && !raising) page_->showOutcome(true);
    tab_list_.select(raising ? RAISING : COMPOSING);
}

void SpecialRingPanel::showAllRing() {
    allring_view_.open(*this, [] { return std::make_shared<AllRings>(); });
}
