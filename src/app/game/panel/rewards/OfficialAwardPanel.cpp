/*
 * Requests a JSON answer when the panel enters, checks it in take() and lays one section of its
 * text out as styled lines. A failed request or a wrong code ends in offerRetry(), whose box
 * starts getMessage() again. An empty address is only logged, without a box.
 */
#include "app/game/panel/rewards/OfficialAwardPanel.h"

#include "app/resmng/PanelKeys.h"
#include "app/resmng/Platform.h"
#include "app/resmng/Settings.h"
#include "app/ui/GetJson.h"
#include "app/ui/Panels.h"
#include "app/ui/Question.h"
#include "app/ui/StyledText.h"
#include "engine/core/Log.h"
#include "engine/ui/ListView.h"

namespace {

// Sections count from 0.
constexpr int SUCCESS = 1, OFFICIAL_SECTION = 2;
constexpr float TEXT_SIZE = 18;

const PanelRow row = panelRow<OfficialAwardPanel>(resmng::OFFICIALAWARD_INFO);

}  // namespace

OfficialAwardPanel::OfficialAwardPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_OfficialAwards", "Button_CloseOfficialAwards") {}

void OfficialAwardPanel::onEnter() {
    FeaturePanel::onEnter();
    getMessage();
}

void OfficialAwardPanel::getMessage() {
    const std::string url = resmng::getChannelUrl();
    if (url.empty()) return engine::logError("OfficialAwardPanel getMessage getUrl error");
    const auto fail = [this] {
        engine::logWarning("getMessage Timeout, or JsonDecode failed");
        offerRetry();
    };
    // The callbacks use the bare panel, so a weak pointer to it goes along with the request, which
    // may outlast the window.
    ui::getJson(
        url, weak_from_this(), {}, [this](const engine::Json &answer) { take(answer); }, fail);
}

void OfficialAwardPanel::take(const engine::Json &answer) {
    if (const int64_t code = answer["errorcode"].integer(); code != SUCCESS) {
        engine::logWarning("getMessage errorcode not correct %d", int(code));
        return offerRetry();
    }
    // Only ever switched on here; another value leaves the flag as it was.
    if (answer["openDownLoad"].integer() == 1) resmng::IS_DOWNLOAD = true;
    const resmng::Fields sections(answer["notice"].text(), "<UPDATELOG>");
    // A text with fewer than three sections leaves the list untouched.
    if (sections.count() > OFFICIAL_SECTION) update(sections.text(OFFICIAL_SECTION));
}

void OfficialAwardPanel::offerRetry() {
    ui::showPopupIn(*this, ui::questionBox("加载信息失败，请稍后查看", [this] { getMessage(); }), 10);
}

void OfficialAwardPanel::update(std::string_view section) {
    auto *list = view().get<engine::ListView>("ListView_679229");
    if (!list) return;
    list->clear();
    // "a###b" gives two rows, each laid out to the width of the list.
    for (const std::string &line : resmng::split(section, "###"))
        list->append(ui::styledLine(line, "$", list->size().width, {.size = TEXT_SIZE}));
    list->scrollToTop();
}
