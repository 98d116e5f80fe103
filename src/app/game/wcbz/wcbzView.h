// The statue of the city's lord: who he is, what he proclaims, and who has worshipped or despised him today. It asks
// for all of that when it opens, and keeps nothing afterwards.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"
#include "app/ui/Popup.h"

namespace ui {
class HeroView;
}

class wcbzView : public FeaturePanel {
public:
    explicit wcbzView(CloseCallback close);

    engine::Widget *getActionBg() override { return nullptr; }

    void refresh() override;               // worship brings more at a higher level
    void update(const std::string &text);  // see WcbzTexts.h
    void updateOneRecord(const std::string &record);
    void onEdtAnnceResp();

private:
    void take(const std::string &key, const std::string &value);
    void showFigure(const std::string &figure);
    void showRewards();
    bool costsIngots() const;
    void act(const std::string &name, int level, void (*send)());
    void showXy();

    std::string lord_, acted_;
    int worships_ = 0, despises_ = 0;  // the viewer's, today
    int unanswered_ = 0;               // further ones, on a slow line
    ui::HeroView *model_ = nullptr;
    ui::PopupSlot editor_, rules_{ui::PopupSlot::Toggle};
    bool hasEdited_ = false;
};
