// Topping up: nine amounts, of which a tap hands one to the platform's payment. The window never learns what came of
// it; the ingots arrive as any money does.
#pragma once

#include "app/ui/FeaturePanel.h"

class PayPanel : public FeaturePanel {
public:
    explicit PayPanel(CloseCallback close);

    void refresh() override { setInfo(); }

private:
    void setInfo();
    void offer(int amount);
    static bool isOpen();
};
