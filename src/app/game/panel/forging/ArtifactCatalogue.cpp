/*
 * Lists the artifacts that do not suit the player's job and gender, two to a line, beside a figure
 * that tries them on. A redraw collects the list anew and fills the rows, asking the window for
 * discount and prices each time. A tap on an icon dresses the figure and opens the item tips; the
 * exchange button hands the artifact to the window, which asks the player and sends the command.
 */
#include "app/game/panel/forging/ArtifactCatalogue.h"

#include "app/game/data/Artifacts.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ArtifactPanelNew.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Paying.h"
#include "app/ui/TryOnFigure.h"
#include "native/role/GameRole.h"

namespace {

constexpr int PER_LINE = 2;
constexpr float GAP = 4;

std::vector<data::ArtifactPlace> artifactsOfOthers() {
    std::vector<data::ArtifactPlace> artifacts;
    for (const data::ArtifactChain &chain : data::artifactChains) {
        // A chain that suits the player is left out whole; the others give one entry per tier, in
        // table order.
        if (chain.suits(role().mJob, role().mGender)) continue;
        for (size_t tier = 0; tier < chain.tiers.size(); ++tier) artifacts.push_back({&chain, tier});
    }
    return artifacts;
}

}  // namespace

ArtifactCatalogue::ArtifactCatalogue(ArtifactPanelNew &window)
    : ForgePage("interface/UI_Artifact_Exchange_BG"),
      window_(window),
      figure_(ui::figureIn(*view().get("Panel_model"))),
      rows_(view().get<engine::ListView>("ListView_ItemList"),
            ui::LayoutView("interface/UI_Artifact_Exchange_List").root(), PER_LINE, GAP) {
    figure_->showPower(false);
    figure_->turnRight();  // so that its weapon is seen
    view().setText("Label_RoleName", role().mName);
}

void ArtifactCatalogue::redraw() {
    const std::vector<data::ArtifactPlace> artifacts = artifactsOfOthers();
    // The vector lives only for this call, so the callbacks set in showArtifact copy the artifact
    // or its type.
    rows_.fill(artifacts.size(), [&](int i, const ui::LayoutView &row) { showArtifact(artifacts[size_t(i)], row); });
}

void ArtifactCatalogue::showArtifact(const data::ArtifactPlace &artifact, const ui::LayoutView &row) {
    const int type = artifact.row().typeId();
    ui::cellIn(*row.get("ImageView_ItemIcon")).show({.typeId = type, .tapped = [this, type] { tryOn(type); }});
    row.root()->setName(artifact.row().name);
    row.setVisible("ImageView_discount", window_.hasDiscount());
    row.setText("Label_ItemName", artifact.row().name);
    row.setActive("Button_Exchange", artifact.isFirst());
    // The first tier is bought for points. A later one is made from the tier below, so its row
    // names that piece in place of a price and its button stays inactive.
    if (artifact.isFirst()) {
        row.setText("Label_NeedPoint",
                    (window_.hasDiscount() ? "仅需:" : "") + std::to_string(window_.priceOf(artifact.row())));
        ui::onPay(row, "Button_Exchange", [this, artifact] { window_.askToExchange(artifact); });
    } else {
        row.setText("Label_NeedPoint", artifact.below().name);
        row.setText("Label_119477", "进阶");
    }
}

void ArtifactCatalogue::tryOn(int typeId) {
    dressInArtifact(*figure_, typeId);
    ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(typeId));
}

// Leaves the figure as it is when the type is no artifact. Otherwise the type must have an entry
// in data::propItem, which gives the look to put on.
void dressInArtifact(ui::TryOnFigure &figure, int typeId) {
    const data::ArtifactPlace artifact = data::artifactOfType(typeId);
    if (!artifact.chain) return;
    figure.tryOn(artifact.chain->isWeapon() ? resmng::AVATAR_TYPE_WEAPON : resmng::AVATAR_TYPE_CLOTH,
                 data::propItem.find(typeId)->res_id);
}
