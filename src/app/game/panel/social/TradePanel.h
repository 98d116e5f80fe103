// A running trade: the partner's offer, one's own, and a chat with him. The server opens and ends it; whenever the
// window goes, the server is told. Money is offered together with the confirmation, which is final.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "app/game/panel/social/TradePicker.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/Popup.h"

struct NetChat;
struct NetItem;
struct TradeInfo;

class TradePanel : public FeaturePanel {
public:
    enum Side : int { OWN = 100, PARTNER = 101 };
    static constexpr int SLOTS = 4;

    explicit TradePanel(CloseCallback close);

    void updateTradeInfo(const TradeInfo &trade);
    void updateTradeItem(int side, int slot, std::shared_ptr<NetItem> item);
    void refresh() override;  // new whispers

    engine::Widget *getActionBg() override { return nullptr; }
    void onExit() override;

private:
    void changeTargetTradeState(bool confirmed);
    void confirm();
    void openSelectTradeItemPanel();
    void showItemDetail(int slot);
    void talk();
    void addPrivateChat(const NetChat &line);

    std::string target_info_name_;
    std::array<std::shared_ptr<NetItem>, SLOTS> target_item_info_list_;
    TradePicker::Selection selected_item_list_;
    ui::PopupSlot picker_;
    bool confirmed_ = false;
    uint64_t lastLine_ = 0;  // the number of the newest whisper that was looked at
};

// Opens, fills or closes the window, as the server's state says.
void showTradePanel(const TradeInfo &trade);
