/*
 * Lets the player pick an owned artifact and pray over its lines. The chosen piece is kept in
 * lines_ alone; slot, name, figure and buttons are drawn from it. Choosing goes through select(),
 * which passes the piece to lines_ and redraws, whereas a refresh or a prayer result just redraws
 * and so does not choose the piece again.
 */
#include "app/game/panel/forging/ArtifactPrayerPage.h"

#include "app/game/data/Artifacts.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ArtifactBriefs.h"
#include "app/game/panel/forging/ArtifactCatalogue.h"
#include "app/game/panel/tasks/TalkPanel.h"
#include "app/ui/ExchangeDialog.h"
#include "app/ui/Paying.h"
#include "app/ui/TryOnFigure.h"
#include "native/role/GameRole.h"

namespace {

constexpr PrayerLines::Form FORM{.text = "prop_desc_",
                                 .lock = "lock_",
                                 .openLock = "gray_lock_",
                                 .firstOpenLock = 1,
                                 .buyStones = "CheckBox_suo",
                                 .lastLineRefusal = "不可锁上所有属性",
                                 .artifact = true};
constexpr int PLAIN_CLOTHES = 4, PLAIN_DRESS = 1004;

// Worn pieces count as well as those in the bag, and artifacts of other jobs are not filtered out.
ItemQuery getPrayItemList() {
    return ItemQuery::wornAndBag().ofKind([](int typeId) { return data::artifactOfType(typeId).chain != nullptr; });
}

}  // namespace

ArtifactPrayerPage::ArtifactPrayerPage()
    : ForgePage("interface/UI_Artifact_Pray"),
      lines_(view(), FORM),
      slot_(view(), "ImageView_prayed"),
      figure_(ui::figureIn(*view().get("ImageView_83743"))) {
    figure_->showPower(false);
    figure_->turnRight();  // so that its weapon is seen
    view().onTap("Button_Change", [this] { showSelectList(); });
    view().onTap("Button_Brief", [this] { showBrief(); });
    // The prayer is sent from inside whenSure(), so it waits for what that asks of the player.
    ui::onPay(view(), "Button_Pray1", [this] { lines_.whenSure(*this, [this] { lines_.pray(false); }); });
}

void ArtifactPrayerPage::update() {
    // The piece of before is kept if it can still be found; otherwise the first artifact takes its
    // place, or none if the player has none.
    const ItemEntry before = lines_.piece().get();
    select(before ? before : getPrayItemList().first());
}

void ArtifactPrayerPage::select(const ItemEntry &artifact) {
    lines_.choose(artifact ? ItemRef(*artifact) : ItemRef());
    redraw();
}

void ArtifactPrayerPage::redraw() {
    const ItemEntry artifact = lines_.piece().get();
    // The chosen piece is not an alternative to itself: three stacks with one chosen leave two
    // others. With none left, the change button is inactive.
    const int others = getPrayItemList().stacks() - (artifact ? 1 : 0);
    view().setText("Label_PresentName_0", artifact     ? ui::itemName(artifact->mTypeID)
                                          : others > 0 ? "请选择神器"
                                                       : "暂无神器");
    view().setActive("Button_Change", others > 0);
    slot_.show({.item = artifact, .stars = true});
    // The plain dress comes first and clears what an earlier artifact left on the figure; the
    // chosen one then replaces the part of its kind.
    figure_->setDress({role().mGender == resmng::SEX_MALE ? PLAIN_CLOTHES : PLAIN_DRESS, -1, -1, 1});
    if (artifact) dressInArtifact(*figure_, artifact->mTypeID);
    lines_.redraw();
}

void ArtifactPrayerPage::showSelectList() {
    select_view.open(*this, [this] {
        return std::make_shared<ui::PieceList>(getPrayItemList().items(),
                                               [this](const ItemEntry &item) { select(item); });
    });
}

void ArtifactPrayerPage::showBrief() {
    talk_panel_.open(*this, [] { return TalkPanel::rules(forging::artifactPrayerBrief()); });
}

// The outcome is shown first, then the page is redrawn from the piece as it now is.
void ArtifactPrayerPage::onPrayRes(int result) {
    showOutcome(PrayerLines::tellResult(result));
    redraw();
}
