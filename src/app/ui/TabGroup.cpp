/*
 * Switches between tabs and their pages. A tap goes through the repeat check, the sound and the
 * gate before it reaches select(), while code that calls select() passes none of them.
 */
#include "app/ui/TabGroup.h"

#include "app/ui/Badge.h"
#include "app/ui/LayoutView.h"

namespace ui {

void TabGroup::add(engine::Widget *button, std::string name, MakePage page) {
    // The count before the push is the new tab's index. Tabs are only ever appended, so the index
    // that the tap keeps stays right.
    int tab = count();
    tabs_.push_back({button, std::move(name), std::move(page), nullptr});
    onQuietTap(button, [this, tab] { tapped(tab); });
}

void TabGroup::tapped(int tab) {
    if (tab == current_ && !repeat_) return;
    // Sounds before the gate is asked, so a refused tap clicks too.
    if (sound_) playClick();
    if (gate_ && !gate_(tab)) return;
    select(tab);
}

void TabGroup::setNew(int tab, bool isNew) {
    if (tab < 0 || tab >= count()) return;
    tabs_[size_t(tab)].isNew = isNew;
    setBadge(tabs_[size_t(tab)].button, isNew);
}

void TabGroup::select(int tab) {
    if (tab < 0 || tab >= count()) return;
    if (tabs_[size_t(tab)].isNew) setNew(tab, false);
    // page() still means the old tab here, because current_ changes on the next line. Choosing the
    // same tab again leaves its page attached.
    if (engine::Node *old = page(); old && current_ != tab) old->detach();
    current_ = tab;
    for (Tab &each : tabs_) {
        if (each.button) each.button->setFocused(&each == &tabs_[size_t(tab)]);
    }
    Tab &chosen = tabs_[size_t(tab)];
    if (host_ && chosen.make && !chosen.page) chosen.page = chosen.make();
    // A page that still has a parent is in place and must not be added twice.
    if (host_ && chosen.page && !chosen.page->parent()) host_->add(chosen.page);
    // Comes last, so that the callback finds selected() and page() already changed.
    if (selected_) selected_(tab);
}

int TabGroup::indexOf(std::string_view name) const {
    for (int i = 0; i < count(); ++i) {
        if (tabs_[size_t(i)].name == name) return i;
    }
    return -1;
}

engine::Node *TabGroup::page() const {
    return page(current_);
}

engine::Node *TabGroup::page(int tab) const {
    return tab >= 0 && tab < count() ? tabs_[size_t(tab)].page.get() : nullptr;
}

engine::Widget *TabGroup::button(int tab) const {
    return tab >= 0 && tab < count() ? tabs_[size_t(tab)].button : nullptr;
}

}  // namespace ui
