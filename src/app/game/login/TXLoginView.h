// Asks by which of two services the player signs in. It leaves when the platform has an account.
#pragma once

#include "app/ui/Popup.h"

class TXLoginView : public ui::Popup {
public:
    TXLoginView();

    static void open();  // at most one
    static void closeAll();
};
