// Asks how many pieces of a stack: to split off, or to use in a row. The count can be typed.
#pragma once

#include "app/game/model/ItemRef.h"
#include "app/ui/Popup.h"
#include "engine/ui/TextField.h"

class StackDialog : public ui::Popup {
public:
    enum Purpose : uint8_t { Split, BatchUse };
    StackDialog(const NetItem &stack, Purpose purpose);

private:
    int mostOf(const NetItem &stack) const;
    void setCount(int count);
    void typed(const std::string &text);
    void accept();

    const ItemRef stack_;
    const Purpose purpose_;
    const int most_;
    int count_ = 1;
    engine::TextField *input_;
};
