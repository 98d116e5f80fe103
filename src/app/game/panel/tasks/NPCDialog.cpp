/*
 * Builds the window for one talk and turns taps in it into actions. setTalkData parses the text,
 * tells runner_ who speaks, then fills two lists: spoken rows go above, further rows, choice
 * buttons and awards below, while answers use fixed buttons of the layout. Heights are fitted
 * last, since they depend on all that was added before. Choice and answer buttons hand their
 * TalkAction to runner_, and answerFor does the same for a caller that knows only the townsman's
 * name.
 */
#include "app/game/panel/tasks/NPCDialog.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/GuideMarkers.h"
#include "app/game/panel/tasks/TalkLine.h"
#include "app/game/panel/tasks/TalkWindows.h"
#include "app/ui/Hud.h"
#include "app/ui/Paying.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/TapSense.h"
#include "native/role/GameRole.h"

using engine::ListView;
using engine::Widget;

namespace {

constexpr float ROOM = 470, ANSWERS = 70, COST = 30;  // heights: for both lists, and what else takes of it
constexpr float LEAST_UPPER = 84, UPPER_SHARE = 0.6f;

struct AnswerButton {
    const char *button, *label;
};
// Indexed by an answer's position, so a talk may carry two answers at most; readTask keeps to
// that.
constexpr AnswerButton ANSWER_BUTTONS[]{{"Button_1156", "Label_btn2"}, {"Button_TuhaoOpera", "Label_btn1"}};

void addLines(ListView &list, const std::vector<std::string> &lines, Placeholders &placeholders) {
    for (const std::string &line : lines)
        if (auto row = talkLine(line, list.size().width, placeholders)) list.append(row);
}

// Starts one gap below zero because n rows have n - 1 gaps between them; an empty list would come
// out negative and is raised to 0. Rows are settled first so that their sizes are current.
float contentHeight(const ListView &list) {
    float height = -list.gap();
    for (const auto &row : list.rows()) {
        row->settleSize();
        height += row->size().height + list.gap();
    }
    return std::max(height, 0.f);
}

// A shown copy of a template, as the list's next row.
ui::LayoutView appendCopy(ListView &list, const Widget &original) {
    Widget *row = list.append(original.clone());
    row->setVisible(true);
    return ui::LayoutView(row);
}

}  // namespace

NPCDialog::NPCDialog(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Npc_Dialog_BG"),
      runner_{.window = ActionRunner::DIALOGUE, .close = [this] { this->close(); }},
      upper_(view().get<ListView>("ScrollView_NpcContent")),
      lower_(view().get<ListView>("ScrollView_NpcBtn")),
      openedAt_(engine::Engine::get().clock().monotonicMs()) {
    view().onQuietTap("Button_CloseNpcDialog", [this] { this->close(); });
}

// The order matters: partner and value are set before any button can run an action. One
// Placeholders object serves both lists, so the lower one goes on with the values that the upper
// one has left.
void NPCDialog::setTalkData(int seed, std::string_view text, int talkType) {
    info().NPC_TALK_PERCERNT_POS = 0;  // was meant for a plain talk in its place
    NpcTalkText talk = NpcTalkText::read(text);
    runner_.partner = TalkPartner::of(seed, talkType);
    if (!talk.values.empty()) runner_.value = resmng::toNumber(talk.values.front());
    // Without a name the label keeps what the layout has in it.
    if (std::string speaker = speakerName(runner_.partner); !speaker.empty()) view().setText("Label_speaker", speaker);

    Placeholders placeholders(talk.values);
    addLines(*upper_, talk.lines, placeholders);
    addLines(*lower_, talk.msg, placeholders);
    addButtons(talk);
    addAwards(talk);
    addAnswers(talk);
    fitHeight();
}

void NPCDialog::addButtons(const NpcTalkText &talk) {
    for (const NpcTalkText::Button &button : talk.buttons) {
        ui::LayoutView row = appendCopy(*lower_, *view().get("Button_template"));
        row.root()->setName("Button_choice");
        row.setText("Label_choice", button.label);
        // The action is copied into the callback, because the parsed talk is gone once setTalkData
        // returns.
        ui::onPay(row.root(), [this, action = button.action] { runner_.run(action); });
    }
}

void NPCDialog::addAwards(const NpcTalkText &talk) {
    if (talk.awards.empty()) return;
    ui::LayoutView strip = appendCopy(*lower_, *view().get("Panel_awards"));
    strip.setText("Label_awards", talk.kind == NpcTalkText::Kind::Instance ? "通关奖励" : "任务奖励");
    for (const NpcTalkText::Award &award : talk.awards) strip.get("Panel_cells")->add(awardCell(award));
}

void NPCDialog::addAnswers(const NpcTalkText &talk) {
    view().setVisible("Panel_answers", !talk.answers.empty());
    // Only a task's first answer is kept for answerFor; for an instance or a page it stays empty
    // and answerFor returns false.
    if (talk.kind == NpcTalkText::Kind::Task && !talk.answers.empty()) taskAnswer_ = talk.answers.front().action;
    for (size_t i = 0; i < talk.answers.size(); ++i) {
        auto [button, label] = ANSWER_BUTTONS[i];
        view().setActive(button, true);
        view().setText(label, talk.answers[i].label);
        ui::onPay(view(), button, [this, action = talk.answers[i].action] { runner_.run(action); });
    }
    view().setVisible("Label_Cost", !talk.cost.empty());
    view().setText("Label_Cost", talk.cost);
}

// The second tap of a double tap doesn't answer what the first one has brought about.
bool NPCDialog::answerFor(const std::string &townsman) {
    if (!taskAnswer_ || speakerName(runner_.partner) != townsman) return false;
    // Measured from the window's construction. A touch that comes too early is dropped, yet the
    // result is still true, so the caller knows that this townsman is already being dealt with.
    if (engine::TapSense::get().touchedAt() - openedAt_ >= engine::TapSense::DOUBLE_TAP)
        ui::payOnce([this, action = *taskAnswer_] { runner_.run(action); });
    return true;
}

// When there is too much of both, each list scrolls in its share.
void NPCDialog::fitHeight() {
    // With answers and a cost shown, 470 - 70 - 30 leaves 370 for both lists. The visibility read
    // here is what addAnswers has set.
    float room = ROOM - (view().get("Panel_answers")->visible() ? ANSWERS : 0) -
                 (view().get("Label_Cost")->visible() ? COST : 0);
    float upper = std::max(contentHeight(*upper_), LEAST_UPPER), lower = contentHeight(*lower_);
    // The upper list may take what the lower one leaves, but is never held below 60 percent of the
    // room. With a room of 370, an upper content of 400 and a lower of 200, the upper gets
    // max(170, 222) = 222 and the lower the remaining 148. With a lower content of 100 the upper
    // gets 270 and the lower fits whole.
    upper = std::min(upper, std::max(room - lower, room * UPPER_SHARE));
    upper_->setSize({upper_->size().width, upper});
    lower_->setSize({lower_->size().width, std::min(lower, room - upper)});
    lower_->setVisible(lower > 0);
}

void NPCDialog::onEnter() {
    // Button_1156 belongs to the first answer, so a talk without answers gets no marker.
    if (Widget *answer = view().get("Button_1156"); answer->visible()) guide::markAnswer(*answer);
}

void NPCDialog::onExit() {
    info().hide_task_action = false;
}
