// The life of a window of the HUD. It is built with its close callback first, placed with its origin at the screen's
// centre, and shown by the HUD's table of open panels, which calls, in this order: onEnter, show, refresh as often as
// needed, updateNtips, exit_cb_ and onExit.
//
//     class BagPanel : public FeaturePanel {
//     public:
//         explicit BagPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Bag") {
//             view().onTap("Button_sort", [this] { sort(); });
//             refresh();  // it grows into its place with everything in it
//         }
//         void refresh() override;
//     };
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/resmng/PanelKeyType.h"
#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

class FeaturePanel : public engine::Node {
public:
    using CloseCallback = std::function<void()>;

    // The layout stands centred on the panel's origin. Its `closeButton` closes the panel; without that
    // name its "Button_close" does, if it has one.
    explicit FeaturePanel(CloseCallback close, std::string_view layout = {}, std::string_view closeButton = {});
    ~FeaturePanel() override;

    virtual void show() {}                                          // once, just after the opening movement
    virtual void refresh() {}                                       // something that it may show has changed
    virtual void updateNtips() {}                                   // the red dot of its key changed
    virtual engine::Widget *getActionBg() { return view_.root(); }  // fades out at the end; null: none
    virtual void dotChanged(int count, resmng::PanelKey key) {}     // any red dot; only the system menu hears it
    std::function<void()> exit_cb_;                                 // after the fade, before the panel goes

    void close();  // harmless when it is closed already

    const ui::LayoutView &view() const { return view_; }
    float scaleToFit() const;  // below 1 for a window that is wider than the screen

protected:
    // Another layout on the panel, centred like the first.
    ui::LayoutView addLayout(std::string_view file, int z = 0);
    // Pictures and sheets that go with the panel.
    void releaseAtEnd(std::string path) { ownPictures_.push_back(std::move(path)); }

private:
    CloseCallback close_;
    ui::LayoutView view_;
    std::vector<std::string> ownPictures_;
};
