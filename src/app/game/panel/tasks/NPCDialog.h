// The dialogue with a townsman, an item or a script: what is said, and below it the buttons, or a task's awards and
// answers. It is as high as its content, up to the screen's height. Each text gets a new one.
#pragma once

#include "app/game/panel/tasks/ActionRunner.h"
#include "app/game/panel/tasks/NpcTalkText.h"
#include "app/ui/FeaturePanel.h"
#include "engine/ui/ListView.h"

class NPCDialog : public FeaturePanel {
public:
    explicit NPCDialog(CloseCallback close);

    void setTalkData(int seed, std::string_view text, int talkType = resmng::TAG_TALK_PANEL);  // once
    int seedId() const { return runner_.partner.seed; }
    // What this townsman offers or rewards is taken, as by the first answer's button. False: he doesn't speak, or of
    // something else.
    bool answerFor(const std::string &townsman);

    void onEnter() override;
    void onExit() override;

private:
    void addAwards(const NpcTalkText &talk);
    void addButtons(const NpcTalkText &talk);
    void addAnswers(const NpcTalkText &talk);
    void fitHeight();

    ActionRunner runner_;
    engine::ListView *upper_, *lower_;
    std::optional<TalkAction> taskAnswer_;
    int64_t openedAt_;  // milliseconds
};
