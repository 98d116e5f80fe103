/*
 * Builds boxes whose buttons close them before running the answer, and wraps answers with checks
 * made at the moment of "yes". Those checks see the state as it is then, not as it was when the
 * box opened.
 */
#include "app/ui/Question.h"

#include "app/ui/Paying.h"

namespace ui {

namespace {

Answer closing(Popup &box, Answer answer) {
    // Holds the box by reference: a shared_ptr kept in the box's own button would keep the box
    // alive forever.
    return [&box, answer = std::move(answer)] {
        box.close();
        if (answer) answer();
    };
}

}  // namespace

std::shared_ptr<Popup> questionBox(std::string_view text, Answer yes, Answer no) {
    auto box = std::make_shared<Popup>("interface/UI_Main_BigSys");
    box->view().setText("Label_syscontent", text);
    onQuietPay(box->view(), "Button_accept", closing(*box, std::move(yes)));
    box->view().onQuietTap("Button_cancel", closing(*box, std::move(no)));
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

void confirmThen(engine::Node &owner, std::function<std::string()> text, Answer yes) {
    const std::string asked = text();
    if (asked.empty()) return;
    confirmThen(owner, asked, [&owner, asked, text = std::move(text), yes = std::move(yes)] {
        // Asked at 50 and reading 60 now, it opens a new box with 60, whose "yes" compares against
        // 60 in turn.
        if (text() != asked) return confirmThen(owner, text, yes);
        if (yes) yes();
    });
}

void tell(engine::Node &owner, std::string_view text, Answer read) {
    showPopup(owner, messageBox(text, std::move(read)));
}

}  // namespace ui
