#include "app/ui/Question.h"

namespace ui {

namespace {

void wire(Popup &box, std::string_view button, Answer answer) {
    box.view().onQuietTap(button, [&box, answer = std::move(answer)] {
        box.close();
        if (answer) answer();
    });
}

}  // namespace

std::shared_ptr<Popup> questionBox(std::string_view text, Answer yes, Answer no) {
    auto box = std::make_shared<Popup>("interface/UI_Main_BigSys");
    box->view().setText("Label_syscontent", text);
    wire(*box, "Button_accept", std::move(yes));
    wire(*box, "Button_cancel", std::move(no));
    return box;
}

std::shared_ptr<Popup> messageBox(std::string_view text, Answer read) {
    std::shared_ptr<Popup> box = questionBox(text, std::move(read));
    box->view().setActive("Button_cancel", false);
    return box;
}

void confirmThen(engine::Node &owner, std::string_view text, Answer yes, Answer no, std::function<bool()> still) {
    if (still) {
        yes = [yes = std::move(yes), still = std::move(still)] {
            if (still() && yes) yes();
        };
    }
    showPopup(owner, questionBox(text, std::move(yes), std::move(no)));
}

void tell(engine::Node &owner, std::string_view text, Answer read) {
    showPopup(owner, messageBox(text, std::move(read)));
}

}  // namespace ui
