// A tab of the character window: a layout of 824 by 450 points that is kept while another tab shows.
#pragma once

#include "app/ui/LayoutView.h"

class RoleTab : public engine::Node {
public:
    explicit RoleTab(std::string_view layout) : view_(layout) { add(view_.take())->align({0, 0}, {0, 0}); }

    virtual void update() { refresh(); }  // it has come to the front
    virtual void refresh() {}             // something that it may show has changed; keeps what the player has chosen

protected:
    const ui::LayoutView &view() const { return view_; }

private:
    ui::LayoutView view_;
};
