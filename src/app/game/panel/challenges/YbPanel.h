// The escort agency: take a cart, roll for a better one, and set out with it.
#pragma once

#include <string>

#include "app/ui/Popup.h"

class YbPanel : public FeaturePanel {
public:
    explicit YbPanel(CloseCallback close);

    void onEnter() override;
    void refresh() override { showBcInfoTip(shownBc_); }  // what a cart brings follows the level
    engine::Widget *getActionBg() override { return nullptr; }

    void update(const std::string &text);  // "bc:grade,lx:route,yb:escorts,myb:most,..."
    void onFresh(int grade, int route, const std::string &gradeBefore);

private:
    void updateCurrBcInfo(int grade, int route);
    void showBcInfoTip(int grade);
    void light(int grade);  // this cart alone; 0: none
    void updateYBBtn();

    bool checkLevel() const;
    bool checkTime() const;
    void freshBc();
    void husongBc();

    int currBc_ = 0;  // 0: no cart
    int shownBc_ = 0;
    bool initFlag_ = false;
    int escortsMade_ = 0, escortsAllowed_ = 0;  // today
    ui::PopupSlot rule_{ui::PopupSlot::Toggle};
};
