// The device's log of ingots gained, oldest first. No button leads here.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

class PayRecordPanel : public FeaturePanel {
public:
    explicit PayRecordPanel(CloseCallback close);

    void update();

private:
    ui::RowList rows_;
};
