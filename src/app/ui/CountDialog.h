// Asks how many, with plus, minus and the price.
//
//     counts_.open(*this, [this] {
//         return std::make_shared<ui::CountDialog>(ui::CountDialog::Question{
//             .title = "请确定要扩增的背包格子数量", .maximum = 30, .tooMany = "超过背包格子限制",
//             .price = [](int count) { return count * 10; }, .accept = [](int count) { buyCells(count); }});
//     });
#pragma once

#include <climits>
#include <functional>
#include <optional>
#include <string>

#include "app/ui/Popup.h"

namespace ui {

class CountDialog : public Popup {
public:
    struct Question {
        std::string title;
        int start = 1, minimum = 1, maximum = INT_MAX;
        std::string tooMany = {};                     // a toast when plus meets the maximum
        std::function<int64_t(int)> price = nullptr;  // in ingots, as it is now; none: no price is shown
        std::function<void(int)> accept = nullptr;    // the dialog has closed before
        bool staysOpen = false;                       // but not then
        std::optional<int64_t> credit = {};           // what held items pay of the price, in ingots
        std::string paidIn = {};   // the name of an item that the price is counted in, in place of ingots
        std::string notNone = {};  // a toast that refuses a count of 0; without one, 0 is accepted
    };

    explicit CountDialog(Question question);

    int count() const { return count_; }
    void setCount(int count);  // kept within the bounds

private:
    void more();
    void accept();

    Question question_;
    int count_;
    int64_t shownPrice_ = 0;
};

}  // namespace ui
