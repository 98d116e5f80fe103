// A row of the reward list: a reward's icon, kind and text, and either its button or a note on why there is none.
#pragma once

#include "app/ui/LayoutView.h"

class GiftRow {
public:
    GiftRow(std::string_view type, std::string_view text, std::string_view icon = "gift_icon.png");

    void setText(std::string_view text) const;
    void onIcon(std::function<void()> action) const;
    void onButton(std::function<void()> action) const;
    void offer(std::string_view caption) const;  // the button, by another name
    void withhold(std::string_view note, std::string_view color = "bad") const;
    void withholdFor(int64_t seconds) const;  // the note counts them down

    bool isOffered() const;
    engine::Widget *root() const { return view_.root(); }
    std::shared_ptr<engine::Widget> take() { return view_.take(); }  // afterwards the list owns it, and this knows it

private:
    ui::LayoutView view_{"interface/UI_RewardBoard_Element"};
};
