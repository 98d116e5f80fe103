// The line for a character's name, with a button that draws one.
#pragma once

#include <string>

#include "app/ui/LayoutView.h"

namespace engine {
class TextField;
}

class NameBox {
public:
    NameBox(const ui::LayoutView &view, int gender);
    NameBox(const NameBox &) = delete;
    NameBox &operator=(const NameBox &) = delete;

    std::string text() const;  // without the blanks around it
    bool isTooLong() const;
    void setGender(int gender);  // draws another name, unless the player has typed one

private:
    void draw();

    engine::TextField *field_;
    int gender_;
    bool is_random_name = true;
};
