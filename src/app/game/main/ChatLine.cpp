/*
 * Shows what was said, as a few rows above the lower edge and as a banner for the horn. updateChat
 * sorts by channel and puts the redraw off, so a burst of lines costs one redraw of its kind. The
 * redraw reads the chat history anew, cuts the text to a budget of width and starts the time after
 * which rows or banner fade. Widths are estimated from character counts, not measured from the
 * font.
 */
#include "app/game/main/ChatLine.h"

#include "app/game/main/StageDirector.h"
#include "app/game/model/ChatMarkup.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Emoticons.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Hud.h"
#include "app/ui/Later.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"

using namespace resmng;
using ChatMarkup::Segment;

namespace {

constexpr engine::Vec2 PLACE{-24, 24};  // above the experience
constexpr int HORN_Z = 100;
constexpr int HIDE = 520, REDRAW_LINE = 521, REDRAW_HORN = 522, TRUMPET_TAG = 234;
constexpr double SHOWN = 8, LINE_FADE = 0.6, HORN_FADE = 1;
constexpr engine::Color HORN_COLOR{255, 255, 51, 255};
constexpr ui::FrameEffect TRUMPET{"trumpetn", "trumpetn_00%d.png", 1, 9, 0.15};

// Texts are measured in units: an ASCII character is one, any other two.
constexpr int UNIT = 10;  // points
constexpr int LINE_BUDGET = 560, HORN_BUDGET = 500, PLAIN_BONUS = 15;
constexpr float LINE_HEIGHT = 25, EMOTICON_SCALE = LINE_HEIGHT / EMOTICON_SIZE;

int measure(const Segment &segment) {
    return segment.emoticon ? int(EMOTICON_WIDTH) : UNIT * width(segment.text);
}

// Plain text is cut to what is left; links and emoticons stay whole.
int fit(Segment &segment, int left) {
    // Returns the points used. Plain text of 60 points with 45 left is cut to 4 units and reports
    // 45, which brings the caller to exactly 0; a link of 60 reports 60 and takes it below.
    if (segment.typeId || segment.emoticon || measure(segment) <= left) return measure(segment);
    segment.text = subByWidth(segment.text, left / UNIT);
    return left;
}

void add(engine::RichText &row, const Segment &segment, engine::Color color) {
    if (!segment.emoticon) return row.addText(segment.text, {color});
    std::shared_ptr<engine::Node> face = getBiaoQing(*segment.emoticon);
    face->setScale(EMOTICON_SCALE);
    row.addNode(std::move(face));
}

std::string prefixOf(const NetChat &line) {
    const std::string name = ChatMarkup::oneLine(line.m_strName);
    // In private chat a source of 0 marks the player's own words, so the name is then the one
    // spoken to.
    if (line.m_strType != cChatPrivate1) return line.m_strType + name + " 说: ";
    return line.m_strType + (line.m_uSrcId == 0 ? "您对 " + name + "说: " : name + " 对您说: ");
}

std::shared_ptr<engine::RichText> gen_chat_info(const NetChat &line, float rowWidth) {
    const std::string prefix = prefixOf(line);
    const engine::Color color = ChatMarkup::get_color(line.m_strType);
    auto row = std::make_shared<engine::RichText>(engine::Size{rowWidth, LINE_HEIGHT});
    row->setLineHeight(LINE_HEIGHT);
    row->addText(prefix, {color});

    std::vector<Segment> segments = ChatMarkup::segmentsOf(line.m_strMsg);
    int left = LINE_BUDGET - UNIT * width(prefix);
    if (segments.size() == 1) {
        row->addText(subByWidth(segments[0].text, left / UNIT - width(prefix) + PLAIN_BONUS), {color});
    } else {
        for (Segment &segment : segments) {
            left -= fit(segment, left);
            // Below 0 means a link or an emoticon that did not fit: it is left out, and the row
            // ends there.
            if (left < 0) break;
            ::add(*row, segment, color);
        }
    }
    row->setSize({rowWidth, row->contentSize().height});
    return row;
}

void gen_horn_chat_info(const NetChat &line, engine::RichText &text) {
    text.clear();
    text.addText(line.m_strType + ChatMarkup::oneLine(line.m_strName) + ": ", {HORN_COLOR});
    std::vector<Segment> segments = ChatMarkup::segmentsOf(line.m_strMsg);
    if (segments.size() == 1) return text.addText(subByWidth(segments[0].text, HORN_BUDGET / UNIT), {HORN_COLOR});
    int left = HORN_BUDGET;
    for (Segment &segment : segments) {
        left -= fit(segment, left);
        // A link costs more than its text here: a typeId of 1234 adds a comma and four digits, 50
        // points.
        if (segment.typeId) left -= UNIT * width("," + std::to_string(segment.typeId));
        ::add(text, segment, HORN_COLOR);
        // Tested after adding, unlike in the chat rows: a link that goes over the budget is still
        // shown, as the last one.
        if (left <= 0) break;
    }
}

// From now on, if it is showing already.
void showForAWhile(
    engine::Widget &widget, double fade, std::function<void()> hidden = [] {}) {
    // The earlier countdown has to go first, or it would hide the widget in the middle of its new
    // time. A countdown stopped here does not run its hidden callback.
    widget.stopByTag(HIDE);
    widget.setVisible(true);
    widget.setOpacity(255);
    widget.run(engine::sequence(
                   {engine::delay(SHOWN), engine::fadeOut(fade), engine::hide(), engine::call(std::move(hidden))}),
               HIDE);
}

}  // namespace

ChatLine::ChatLine(GameUILayer &hud) : HudPart(hud), view_(addLayout("interface/UI_Main_Chat", {0.5, 0}, PLACE)) {
    opens(view_, "Button_showchat", BOTTOM_CHAT_INFO);
    view_.setVisible("ImageView_msgbg", false);
}

void ChatLine::updateChat(const std::string &channel) {
    if (channel.empty()) return;
    const bool horn = channel == cChatHorn;
    auto redraw = [this, horn] { horn ? updateHornchat() : update_chat_info(); };
    // Separate tags, so a waiting line and a waiting horn do not displace each other.
    ui::laterOnce(*this, 0, redraw, horn ? REDRAW_HORN : REDRAW_LINE);
}

void ChatLine::update_chat_info() {
    if (info().getRecentHistory().empty()) return;
    auto *list = view_.get<engine::ListView>("ListView_msglist");
    list->clear();
    float height = 0;
    for (const NetChat &line : info().getRecentHistory())
        height += list->append(gen_chat_info(line, list->size().width))->size().height;
    // Grows with its rows up to 100 points: three rows of 25 take 75, six stay at 100 and the last
    // ones are scrolled into view.
    list->setSize({list->size().width, std::min(height, 4 * LINE_HEIGHT)});
    list->scrollToBottom();
    showForAWhile(*view_.get("ImageView_msgbg"), LINE_FADE);
}

void ChatLine::updateHornchat() {
    if (info().getRecentHornChatHistory().empty()) return;
    if (!hornBg) {
        // Built at the first horn and kept; the layer holds the banner from then on, and hornBg
        // still finds its parts.
        hornBg = ui::LayoutView("interface/UI_Main_Horn");
        engine::Widget *banner = layers().bg_layer_->add(hornBg.take(), HORN_Z);  // as the line: behind the windows
        layers().part<StageDirector>()->place(Speaker::Horn, *banner);
    }
    auto &chat_label = *hornBg.get<engine::RichText>("RichText_horn");
    gen_horn_chat_info(info().getRecentHornChatHistory().front(), chat_label);
    chat_label.setSize({chat_label.size().width, chat_label.contentSize().height});
    engine::Widget *horn = hornBg.get("ImageView_horn");
    // A second horn may come before the first has faded, and its trumpet would otherwise lie over
    // the old one.
    horn->removeByTag(TRUMPET_TAG);
    horn->add(TRUMPET.looping(), 1, TRUMPET_TAG);
    showForAWhile(*hornBg.root(), HORN_FADE, [horn] { horn->removeByTag(TRUMPET_TAG); });
}
