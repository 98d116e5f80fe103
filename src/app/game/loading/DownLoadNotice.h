// Offers to load the rest of the game's art before the game is entered, shows how far it is, and enters when it is
// complete. It lies over the selection of characters.
#pragma once

#include <functional>

#include "app/ui/LayoutView.h"
#include "app/ui/Popup.h"
#include "engine/scene/Node.h"

class DownLoadNotice : public engine::Node {
public:
    explicit DownLoadNotice(std::function<void()> enter);

private:
    void askForNetwork();
    void downFile();
    void poll();
    void showErrorWindow(const std::string &file, bool storage);
    void cancel();

    std::function<void()> cb_;
    ui::LayoutView notice_, progress_;
    ui::PopupSlot error_;
};
