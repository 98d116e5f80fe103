// The system menu behind the portrait: a button for each of the character's windows. It takes the place of the HUD's
// controls, and stays beneath the windows that it opens.
#pragma once

#include "app/ui/FeaturePanel.h"

class MainButton : public FeaturePanel {
public:
    explicit MainButton(CloseCallback close);

    void onEnter() override;
    void onExit() override;
    engine::Widget *getActionBg() override { return nullptr; }
    void refresh() override;
    void dotChanged(int count, resmng::PanelKey key) override;

    static bool checkOpen(resmng::PanelKey key);  // false, with a toast: the character's level is too low

private:
    void addShade();
    void addFunc();
    void giveWay();

    engine::Node *shade_ = nullptr;
};
