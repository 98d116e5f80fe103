/*
 * Turns a dialogue's text into an NpcTalkText. The prefixes are cut off one after another to find
 * the form, the rest is unserialized into a table, and the reader for that form picks its fields
 * by position or key. Text without the version prefix, a task that is no table and an unknown page
 * number all give an empty talk. Placeholders stay in the rows until fill replaces them, which
 * uses up the values from call to call.
 */
#include "app/game/panel/tasks/NpcTalkText.h"

#include <algorithm>

#include "app/game/data/Activities.h"
#include "app/game/data/TalkPages.h"

using namespace resmng;

namespace {

constexpr size_t SHORTEST_COST = 3;  // bytes; servers fill the place of none with blanks
// Far inside the range of int64_t, so the clamped number can be converted without overflow; a
// negative count becomes 0.
constexpr double MOST_AWARDED = 1e15;

// Changes the text only on a match, so read can try one prefix after another on the same view.
bool cutOff(std::string_view &text, std::string_view start) {
    if (!text.starts_with(start)) return false;
    text.remove_prefix(start.size());
    return true;
}

// Positions count from 1 and the first nil ends the list: {a, nil, b} visits a alone. That is why
// readTask takes the answers, which have a nil between them, by fixed position.
template <class Visit>
void eachOf(const LiteralValue &list, Visit visit) {
    for (int position = 1; !list[position].isNil(); ++position) visit(list[position]);
}

std::vector<std::string> textsOf(const LiteralValue &list) {
    std::vector<std::string> texts;
    eachOf(list, [&](const LiteralValue &text) { texts.push_back(text.text()); });
    return texts;
}

// A line may hold several rows: "a\nb" and "c" become three.
std::vector<std::string> rowsOf(const std::vector<std::string> &lines) {
    std::vector<std::string> rows;
    for (const std::string &line : lines)
        for (std::string &row : split(line, "\n")) rows.push_back(std::move(row));
    return rows;
}

std::string withHours(std::string line) {
    constexpr std::string_view MARK = "~hours ";
    const size_t start = line.find(MARK), end = line.find('~', start + MARK.size());
    // Without the mark, start is npos and the search for the end began at a wrapped position; its
    // result doesn't matter, as start is tested first.
    if (start == line.npos || end == line.npos) return line;
    const data::Activity *event = data::propActivity.find(std::atoi(line.c_str() + start + MARK.size()));
    // In "open ~hours 12~ daily" start is 5 and end 14, so 10 characters give way to the time of
    // activity 12. An unknown activity leaves nothing in their place. Only the first mark of a
    // line is replaced.
    return line.replace(start, end + 1 - start, event ? event->timetext : "");
}

std::string answerLabel(const LiteralValue &label) {
    if (label.isText()) return label.text();
    return label.integer() == 1 ? "接受任务" : label.integer() == 2 ? "完成任务" : "确定";
}

NpcTalkText readTask(const LiteralValue &record, NpcTalkText::Kind kind) {
    if (!record.isTable()) return {};
    NpcTalkText talk{.kind = kind, .lines = rowsOf(textsOf(record[1]))};
    const LiteralValue &answers = record[2];
    // Added unconditionally, so a task that could be read has at least one answer.
    talk.answers.push_back({answerLabel(answers[1]), TalkAction(answers[2])});
    if (!answers[4].isNil()) {
        talk.answers.push_back({answerLabel(answers[4]), TalkAction(answers[5])});
        // A cost is looked for only beside a second answer. One Chinese character takes 3 bytes in
        // UTF-8 and so still counts.
        if (answers[6].text().size() >= SHORTEST_COST) talk.cost = answers[6].text();
    }
    eachOf(record[3], [&](const LiteralValue &award) {
        talk.awards.push_back({award[1].text(), int64_t(std::clamp(award[2].number(), 0.0, MOST_AWARDED))});
    });
    return talk;
}

NpcTalkText readServerPage(const LiteralValue &record) {
    NpcTalkText talk{.lines = rowsOf(textsOf(record[1])), .msg = rowsOf(textsOf(record[2]["msg"]))};
    eachOf(record[2]["btn"], [&](const LiteralValue &button) {
        talk.buttons.push_back({button["txt"].text(), TalkAction(button["param"])});
    });
    return talk;
}

NpcTalkText readNumberedPage(const LiteralValue &reference) {
    const data::TalkPage *page = data::npc_msg.find(reference["id"].integer());
    if (!page) return {};
    NpcTalkText talk{.lines = rowsOf(page->lines), .msg = rowsOf(page->msg), .values = textsOf(reference["param"])};
    // Done after the split into rows, so each row can have a mark of its own; the lower rows are
    // not searched.
    std::ranges::transform(talk.lines, talk.lines.begin(), withHours);
    for (const data::TalkPageButton &button : page->btn) talk.buttons.push_back({button.txt, TalkAction(button.param)});
    return talk;
}

}  // namespace

NpcTalkText NpcTalkText::read(std::string_view text) {
    if (!cutOff(text, NPC_VERSION)) return {};
    if (cutOff(text, NPC_MAIN_TASK)) return readTask(unserialize(text), Kind::Task);
    if (cutOff(text, NPC_FUBEN)) return readTask(unserialize(text), Kind::Instance);
    if (cutOff(text, NPC_FROM_SERVER)) return readServerPage(unserialize(text));
    // The numbered page has no prefix of its own and must therefore come last.
    return readNumberedPage(unserialize(text));
}

std::string Placeholders::fill(std::string_view segment) {
    // With the single value "120", a segment with two placeholders gets "120" and a blank. The
    // next segment finds no value left and keeps its placeholders as they are.
    if (param_index >= values_.size()) return std::string(segment);
    std::vector<std::string> pieces = split(segment, NPC_param);
    std::string text;
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (i > 0) text += param_index < values_.size() ? values_[param_index++] : " ";
        text += pieces[i];
    }
    return text;
}
