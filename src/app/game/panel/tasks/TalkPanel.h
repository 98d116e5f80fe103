// The older dialogue box: a markup text with links. Windows also explain their rules in it:
//
//     rules_.open(*this, [] { return TalkPanel::rules("<b>祈灵</b>\n…"); });
#pragma once

#include "app/game/panel/tasks/ActionRunner.h"
#include "app/ui/FeaturePanel.h"

class HtmlPanel;

class TalkPanel : public FeaturePanel {
public:
    explicit TalkPanel(CloseCallback close = nullptr);  // without a callback it removes itself
    static std::shared_ptr<TalkPanel> rules(std::string_view markup);

    // It opens as far down as UserDataInfo::NPC_TALK_PERCERNT_POS says.
    void setTalkData(int seed, std::string_view markup, int talkType = resmng::TAG_TALK_PANEL);
    int seedId() const { return runner_.partner.seed; }

private:
    void showText(std::string_view markup, int percent);

    ActionRunner runner_;
    HtmlPanel *talk_content_;
};
