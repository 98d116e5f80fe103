// Recycles all equipment of the ticked qualities at once.
#pragma once

#include <set>

#include "app/ui/Popup.h"

class BagRecycleDialog : public ui::Popup {
public:
    // The ticks are the bag's, so that they last while it is open; so are the questions about rare pieces.
    BagRecycleDialog(engine::Node &bag, std::set<int> &qualities);
};
