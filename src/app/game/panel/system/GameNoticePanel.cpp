/*
 * Splits a notice into sections and shows one at a time as styled lines. showContent() fills
 * content_tbl and starts with the first section, toggleContent() switches, and update() rebuilds
 * the list from log_type. The slide is done by the parent page that carries the board, so the
 * board needs a parent before come() is called.
 */
#include "app/game/panel/system/GameNoticePanel.h"

#include "app/resmng/Texts.h"
#include "app/ui/StyledText.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/ui/ListView.h"

namespace {
constexpr double SLIDE_SECONDS = 0.5;
}

GameNoticePanel::GameNoticePanel() : FeaturePanel([this] { leave(); }, "interface/UI_GameNotice_BG") {
    for (const char *button : {"Button_CloseNotice", "Button_IKnow"}) view().onTap(button, [this] { close(); });
    view().onTap("Button_Log", [this] { toggleContent(); });
    engine::followScreen(*this, [this](engine::Size) { setScale(scaleToFit()); });
}

void GameNoticePanel::showContent(const std::string &notice) {
    content_tbl = resmng::split(notice, "<UPDATELOG>");
    log_type = 1;
    update();
}

void GameNoticePanel::toggleContent() {
    if (content_tbl.empty()) return;
    // Swaps 1 and 2; the label then names the section that does not show.
    log_type = 3 - log_type;
    view().setText("Label_55830", log_type == 1 ? "更新日志" : "平台公告");
    update();
}

void GameNoticePanel::update() {
    auto *list = view().get<engine::ListView>("ListView_Notice");
    if (!list) return;
    list->clear();
    if (size_t(log_type) > content_tbl.size()) return;
    for (const std::string &line : resmng::split(content_tbl[size_t(log_type) - 1], "###")) {
        list->append(ui::styledLine(line, "$", list->size().width, {.size = 24}));
    }
    list->scrollToTop();
}

void GameNoticePanel::movePage(float y) {
    // A slide still under way would pull the page against the new one.
    parent()->stopByTag(MOVING_PAGE);
    parent()->run(engine::ease(engine::Easing::ExponentialOut, engine::moveTo(SLIDE_SECONDS, {0, y})), MOVING_PAGE);
}

void GameNoticePanel::come() {
    engine::Size screen = engine::Engine::get().screen();
    // One and a half screens up, so a page lowered by one screen brings it to the middle.
    engine::pinToScreen(*this, {0.5, 1.5});
    movePage(-screen.height);
}

void GameNoticePanel::leave() {
    if (!parent()) return;
    movePage(0);
    // It stays as long as the page needs to slide back.
    run(engine::sequence({engine::delay(SLIDE_SECONDS), engine::removeSelf()}));
}
