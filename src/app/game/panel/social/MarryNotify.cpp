/*
 * Keeps a single banner on the HUD's middle layer, found again by its tag. A further call while it
 * shows only changes the name and restarts its 20 seconds; otherwise a new one is built, whose
 * constructor goes through the same update. Without a HUD the news is dropped.
 */
#include "app/game/panel/social/MarryNotify.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "engine/scene/ScreenWatch.h"
#include "native/net/Protocol.h"

namespace {
constexpr int BANNER = 997, CLOSE_TIMER = 1;
constexpr double SHOWN = 20;
constexpr engine::Vec2 PLACE{0, 0.25};  // of the screen
}  // namespace

MarryNotify::MarryNotify(CloseCallback close, const std::string &name)
    : FeaturePanel(std::move(close), "interface/UI_marriage3") {
    view().root()->setAnchor({0, 0});
    ui::onPay(view(), "Button_queren", [this] {
        NetSend::to_server(scriptmsg::c2s_marry_grab_hongbao);
        this->close();
    });
    update(name);
}

void MarryNotify::update(const std::string &name) {
    view().setText("Label_68157", "玩家" + ChatMarkup::oneLine(name) + "在婚礼现场为大家发放了红包，大家快祝福他们吧");
    ui::later(
        *this, SHOWN, [this] { close(); }, CLOSE_TIMER);
}

void marryBroadast(const std::string &name) {
    ui::Hud *hud = ui::Hud::current();
    if (!hud) return;
    engine::Node *layer = hud->middle_layer_;
    if (auto *banner = dynamic_cast<MarryNotify *>(layer->childByTag(BANNER))) return banner->update(name);
    // Closing removes the banner by tag, so it must be added under the same tag below.
    auto banner = std::make_shared<MarryNotify>([layer] { layer->removeByTag(BANNER); }, name);
    engine::pinToScreen(*layer->add(std::move(banner), 0, BANNER), PLACE);
}
