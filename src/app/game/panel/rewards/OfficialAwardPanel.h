// The operator's notice: the third section of the text that the centre service has for this channel. It is fetched
// each time the window opens.
#pragma once

#include "app/ui/FeaturePanel.h"

namespace engine {
class Json;
}

class OfficialAwardPanel : public FeaturePanel {
public:
    explicit OfficialAwardPanel(CloseCallback close);

    void onEnter() override;
    engine::Widget *getActionBg() override { return nullptr; }

private:
    void getMessage();
    void take(const engine::Json &answer);
    void offerRetry();
    void update(std::string_view section);
};
