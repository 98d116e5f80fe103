// Another player to look at: what he wears and who he is. It shows what the server has told of him when it opens, and
// stays so.
#pragma once

#include "app/ui/FeaturePanel.h"

class OtherPlayerPanel : public FeaturePanel {
public:
    explicit OtherPlayerPanel(CloseCallback close);
};
