// The monthly sign-in: a reward for each day, the chosen day's with its double for members, and the button that signs
// today or, for a price, makes up a day that was missed.
#pragma once

#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

class ThirtyLoginPanel : public FeaturePanel {
public:
    explicit ThirtyLoginPanel(CloseCallback close);

    void update();  // the record has changed

private:
    void drawDay(int day, const ui::LayoutView &cell);
    void select(int day);
    void sign();

    ui::RowList days_;
    ui::PopupSlot question_{ui::PopupSlot::Replace};
};
