/*
 * Shows a markup text under a speaker's name and passes taps on its links to the ActionRunner.
 * Both ways in, rules and setTalkData, end in showText, which parses the text, clears the old
 * content and only then fills and scrolls the HtmlPanel.
 */
#include "app/game/panel/tasks/TalkPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/HtmlPanel.h"
#include "app/game/panel/tasks/TalkWindows.h"
#include "native/model/HtmlParser.h"

TalkPanel::TalkPanel(CloseCallback close)
    : FeaturePanel(close ? std::move(close) : CloseCallback([this] { remove(); }), "interface/UI_Npc_Dialog_BG_Old",
                   "Button_CloseNpcDialog_Old"),
      runner_{.window = ActionRunner::LINKS, .close = [this] { this->close(); }} {
    engine::Widget *area = view().get("ImageView_1152_0");
    auto onLink = [this](const TalkAction &action) { runner_.run(action); };
    talk_content_ = area->add(std::make_shared<HtmlPanel>(area->size(), onLink));
}

std::shared_ptr<TalkPanel> TalkPanel::rules(std::string_view markup) {
    auto panel = std::make_shared<TalkPanel>();
    panel->view().setText("Label_speaker", "规则说明");
    panel->showText(markup, 0);
    return panel;
}

void TalkPanel::setTalkData(int seed, std::string_view markup, int talkType) {
    runner_.partner = TalkPartner::of(seed, talkType);
    // A nameless partner leaves the label as the layout or an earlier talk set it.
    if (std::string name = speakerName(runner_.partner); !name.empty()) view().setText("Label_speaker", name);
    // The exchange uses the position up: a stored 40 opens this text at 40 percent, and the next
    // one at the top.
    showText(markup, std::exchange(info().NPC_TALK_PERCERNT_POS, 0));
}

void TalkPanel::showText(std::string_view markup, int percent) {
    HtmlParser parser;
    parser.startMarkup(markup);
    talk_content_->cleanup();
    talk_content_->showPanel(parser);
    talk_content_->scrollToPercent(float(percent));
}
