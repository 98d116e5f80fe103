// The one question box and the one message box. A box goes when its owner does, without an answer.
//
//     ui::confirmThen(*this, "确定要摧毁" + name + "吗？", [=] { NetSend::destroyItem(position, typeId); });
//     ui::tell(*this, "服务器繁忙，请稍后重试");
//
// What a question is about may be gone when the player answers. Then `still` says so, and "yes" does nothing:
//
//     ui::confirmThen(*this, text, [=] { sell(item); }, nullptr, [=] { return item.exists(); });
//
// A question that names a price reads it as late as it can. When it reads otherwise at "yes", it comes anew instead;
// when it reads "", it is about nothing any more, and only goes:
//
//     ui::confirmThen(*this, [this] { return "是否花费" + price() + "元宝？"; }, pay);
//
// A button of a box gets another name by box->view().setText("Button_accept", "继续挑战").
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "app/ui/Popup.h"

namespace ui {

using Answer = std::function<void()>;

void confirmThen(engine::Node &owner, std::string_view text, Answer yes, Answer no = nullptr,
                 std::function<bool()> still = nullptr);
void confirmThen(engine::Node &owner, std::function<std::string()> text, Answer yes);
void tell(engine::Node &owner, std::string_view text, Answer read = nullptr);

// The boxes themselves, for another place than above all windows. Each answer first removes its box.
std::shared_ptr<Popup> questionBox(std::string_view text, Answer yes = nullptr, Answer no = nullptr);
std::shared_ptr<Popup> messageBox(std::string_view text, Answer read = nullptr);

}  // namespace ui
