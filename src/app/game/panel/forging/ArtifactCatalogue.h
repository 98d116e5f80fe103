// The artifacts of the other jobs and of the other gender. Each can be tried on, and the first of a chain exchanged.
#pragma once

#include "app/game/panel/forging/ForgePage.h"
#include "app/ui/RowList.h"

class ArtifactPanelNew;

namespace data {
struct ArtifactPlace;
}
namespace ui {
class TryOnFigure;
}

class ArtifactCatalogue : public ForgePage {
public:
    explicit ArtifactCatalogue(ArtifactPanelNew &window);

    void redraw() override;

private:
    void showArtifact(const data::ArtifactPlace &artifact, const ui::LayoutView &row);
    void tryOn(int typeId);

    ArtifactPanelNew &window_;
    ui::TryOnFigure *figure_;
    ui::RowList rows_;
};

// Puts an artifact on the figure, in the place of its kind.
void dressInArtifact(ui::TryOnFigure &figure, int typeId);
