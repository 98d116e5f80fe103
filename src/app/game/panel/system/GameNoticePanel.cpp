#include "app/game/panel/system/GameNoticePanel.h"

#include "app/resmng/Literal.h"
#include "app/resmng/Texts.h"
#include "engine/ui/ListView.h"

namespace {
constexpr double SLIDE_SECONDS = 0.5;
}

GameNoticePanel::GameNoticePanel() : FeaturePanel([this] { leave(); }, "interface/UI_GameNotice_BG") {
    for (const char *button : {"Button_CloseNotice", "Button_IKnow"}) view().onTap(button, [this] { close(); });
    view().onTap("Button_Log", [this] { toggleContent(); });
}

void GameNoticePanel::showContent(const std::string &notice) {
    content_tbl = resmng::split(notice, "<UPDATELOG>");
    log_type = 1;
    update();
}

void GameNoticePanel::toggleContent() {
    if (content_tbl.empty()) return;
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
        auto text = std::make_shared<engine::RichText>(engine::Size{list->size().width, 0});
        for (const Run &run : readLine(line)) text->addText(run.text, run.style);
        text->setSize({list->size().width, std::max(28.f, text->contentSize().height)});
        list->append(std::move(text));
    }
    list->scrollToTop();
}

std::vector<GameNoticePanel::Run> GameNoticePanel::readLine(std::string_view line) {
    std::vector<Run> runs;
    for (const std::string &piece : resmng::split(line, "$")) {
        std::string_view text = piece;
        engine::RunStyle style{.size = 24};
        if (auto prefix = resmng::takeStylePrefix(text)) {
            style.color = prefix->color.value_or(style.color);
            if (prefix->size > 0) style.size = prefix->size;
            style.font = prefix->font;
        }
        runs.push_back({std::string(text), std::move(style)});
    }
    return runs;
}

void GameNoticePanel::leave() {
    auto back = engine::ease(engine::Easing::ExponentialOut, engine::moveTo(SLIDE_SECONDS, {0, 0}));
    if (parent())
        parent()->run(engine::sequence({back, engine::call([board = weak_from_this()] {
                                            if (auto node = board.lock()) node->remove();
                                        })}));
}
