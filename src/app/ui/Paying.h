// A tap that pays, upgrades, exchanges, inlays or rolls counts once: the next one, wherever it comes, is ignored until
// all that the first brought about has arrived, or for three seconds if nothing comes. So a player pays what he sees,
// for what he sees, on a slow line, too.
//
//     ui::onPay(view(), "Button_buy", [this] { buy(); });   in place of view().onTap(...)
//
// Where a question or another box stands between the tap and the request, both count as such taps. Those of the kit's
// boxes do so by themselves.
#pragma once

#include <functional>
#include <string_view>

#include "app/ui/LayoutView.h"

namespace ui {

void onPay(engine::Widget *widget, std::function<void()> action, bool sound = true);
void onPay(const LayoutView &view, std::string_view name, std::function<void()> action, bool sound = true);
void onQuietPay(engine::Widget *widget, std::function<void()> action);  // without the click
void onQuietPay(const LayoutView &view, std::string_view name, std::function<void()> action);
// The same where the tap comes otherwise. False: it was ignored.
bool payOnce(const std::function<void()> &action);
// Never ignored, but the taps after it are: what a window does by itself, some time after the tap.
void pay(const std::function<void()> &action);

bool isPaying();
void pingAnswered();  // by the handler of the answer

}  // namespace ui
