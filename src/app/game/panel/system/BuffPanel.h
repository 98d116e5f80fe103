// What is working on the character, as icons under the status button; a tap on one tells what it does and how long.
#pragma once

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"
#include "native/world/NetStatus.h"

class BuffPanel : public FeaturePanel {
public:
    explicit BuffPanel(CloseCallback close);

    void refresh() override;

private:
    void showTips(const NetStatus &status);
    void closeTips();

    ui::RowList icons_;
    engine::Node *tip_bg = nullptr;
};
