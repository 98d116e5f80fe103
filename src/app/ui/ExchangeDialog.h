// An upgrade in a shop: one of the player's pieces and a price are given for a better piece, which takes over the old
// one's strengthening. The player sees both, and chooses the piece when he has several.
//
//     exchange_.open(*this, [&] {
//         return std::make_shared<ui::ExchangeDialog>(ui::ExchangeDialog::Offer{
//             .pieces = resmng::getItemNumByID(good.need_id).items, .result = good.type_id, .cost = "100魂石",
//             .send = [id](int position) { NetSend::getGiftReward("onExchangeHunshi_" + ui::exchangeCode(id,
//             position)); }});
//     });
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/game/model/ItemRef.h"
#include "app/ui/Popup.h"
#include "app/ui/RowList.h"

namespace ui {

using Pieces = std::vector<std::shared_ptr<NetItem>>;

// What ends the command word of an exchange: the good, and where the piece lies that is given for it.
constexpr int NO_PIECE = 5000;  // in place of a position
std::string exchangeCode(int good, int position);

class ExchangeDialog : public Popup {
public:
    struct Offer {
        Pieces pieces;   // that may be given, at least one; the most strengthened is chosen at first
        int result = 0;  // type id
        std::string cost;
        std::function<void(int position)> send;  // not when the chosen piece has gone meanwhile
    };
    explicit ExchangeDialog(Offer offer);

private:
    void choose(const std::shared_ptr<NetItem> &piece);
    void showSelectList();
    void confirm();

    Offer offer_;
    ItemRef chosen_;
    PopupSlot select_view;
};

// Pieces of equipment, each with a button that chooses it.
class PieceList : public Popup {
public:
    PieceList(const Pieces &pieces, std::function<void(const std::shared_ptr<NetItem> &)> chosen);

private:
    RowList rows_;
};

}  // namespace ui
