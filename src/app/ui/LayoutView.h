// A loaded layout and the way to wire it: find children by name, act on taps, set texts.
//
//     ui::LayoutView view_{"interface/UI_Bag"};
//     view_.onTap("Button_close", [this] { close(); });
//     view_.setText("Label_money", money);
//
// A name that the layout lacks, or that is a widget of another kind, is an error in the log, and then skipped. `find`
// and `has` serve what is optional.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/ui/Widget.h"

namespace ui {

struct TapOptions {
    bool sound = true;  // clicks first
    int gapMs = 0;      // taps closer together than this are ignored
};

// Acts when a touch on the widget ends. Makes it touchable. A null widget is skipped.
void onTap(engine::Widget *widget, std::function<void()> action, TapOptions options = {});
void onQuietTap(engine::Widget *widget, std::function<void()> action);  // without the click
void playClick();
// Acts once a tap, and again and again while a finger stays: plus and minus buttons.
void onHold(engine::Widget *widget, std::function<void()> action);

class LayoutView {
public:
    LayoutView() = default;  // empty: every name is missing, and none is missed
    explicit LayoutView(std::string_view file);
    // Part of another view: look-ups start below `root`.
    explicit LayoutView(engine::Widget *root) : root_(root) {}

    explicit operator bool() const { return root_ != nullptr; }
    engine::Widget *root() const { return root_; }
    // The tree that a file gave, for its new parent. Afterwards the parent owns it.
    std::shared_ptr<engine::Widget> take() { return std::move(loaded_); }

    // The match nearest to the root; null when it is missing or of another kind.
    template <class T = engine::Widget>
    T *find(std::string_view name) const {
        return root_ ? root_->find<T>(name) : nullptr;
    }
    bool has(std::string_view name) const { return find(name) != nullptr; }
    // The same for what has to be there.
    template <class T = engine::Widget>
    T *get(std::string_view name) const {
        T *found = find<T>(name);
        if (!found) complain(name);
        return found;
    }
    LayoutView part(std::string_view name) const { return LayoutView(get(name)); }

    void onTap(std::string_view name, std::function<void()> action, TapOptions options = {}) const;
    void onQuietTap(std::string_view name, std::function<void()> action) const;
    void setText(std::string_view name, std::string_view text) const;  // of a label, a button or digits
    void setText(std::string_view name, int64_t number) const { setText(name, std::to_string(number)); }
    void setColor(std::string_view name, engine::Color color) const;  // of a label
    void setPicture(std::string_view name, std::string_view picture) const;
    void setPercent(std::string_view name, double value, double maximum) const;  // of a bar; empty for a maximum of 0
    void setVisible(std::string_view name, bool visible) const;
    void setActive(std::string_view name, bool active) const;  // visible and touchable, or neither
    void setBright(std::string_view name, bool bright) const;

private:
    void complain(std::string_view name) const;

    std::shared_ptr<engine::Widget> loaded_;
    engine::Widget *root_ = nullptr;
};

}  // namespace ui
