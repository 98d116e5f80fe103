/*
 * Turns the elements of a parsed markup text into rows of a scrolling list. Text, links and hints
 * join one open row, which line() makes when it is first needed and endLine() closes and sizes;
 * line_ points to it and is null between rows. A separator closes the open row and takes one of
 * its own. afterSeparator_ remembers this, so that the line break which follows does not add an
 * empty row.
 */
#include "app/game/panel/tasks/HtmlPanel.h"

#include <utility>

#include "app/game/panel/tasks/GuideMarkers.h"
#include "app/ui/LayoutView.h"
#include "app/ui/Paying.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "native/model/HtmlParser.h"

using namespace resmng;
using engine::Size;

namespace {

constexpr float FONT = 20, LINE = 25, SEPARATOR = 20;
constexpr size_t SHORTEST_SEPARATOR = 10;
constexpr Size LINK{100, 40};  // at least
constexpr float LINK_PAD = 20, LINK_GAP = 8;
constexpr engine::Color LINK_COLOR{255, 244, 92, 255};
constexpr float HINT_SWORD = 84, HINT_FONT = 14, HINT_SCALE = 0.6f;

// Picture names are files, and there are none to show; some servers write words there.
bool isWord(const std::string &picture) {
    // The cast is needed because char may be signed, and a byte beyond ASCII would then be
    // negative.
    return !picture.empty() && uint8_t(picture.front()) >= 128;
}

}  // namespace

HtmlPanel::HtmlPanel(Size size, OnLink onLink) : ListView(size), onLink_(std::move(onLink)) {
    setTouchable(true);
}

bool HtmlPanel::isSeparator(std::string_view text) {
    // Ten dashes or more and nothing else: nine dashes, or ten with a space behind them, stay
    // ordinary text.
    return text.size() >= SHORTEST_SEPARATOR && text.find_first_not_of('-') == std::string_view::npos;
}

void HtmlPanel::cleanup() {
    clear();
    // The row it pointed to was removed with the others; the next run must open a new one.
    line_ = nullptr;
    afterSeparator_ = false;
}

void HtmlPanel::showPanel(const HtmlParser &parser) {
    for (const HtmlElement &element : parser.getElementList()) {
        switch (element.m_nType) {
            case TYPE_TEXT:
                addRun(element.m_strText, element.m_strColor);
                break;
            case TYPE_IMAGE:
                if (isWord(element.m_strHeadPicture)) addRun(element.m_strHeadPicture, element.m_strColor);
                break;
            case TYPE_NEWLINE:
                // After a separator the first line break only resets the flag, and endLine finds
                // no open row. A second break opens an empty row and closes it again.
                if (!std::exchange(afterSeparator_, false)) line();  // an empty line has its height, too
                endLine();
                break;
            case TYPE_LINK:
                addLink(element);
                break;
            case TYPE_FLOAT:
                addHint();
                break;
        }
    }
    endLine();
}

void HtmlPanel::addRun(const std::string &text, const std::string &color) {
    if (!isSeparator(text))
        return line().addText(
            text, {.color = LiteralValue(color).color().value_or(engine::Layout::color("text")), .size = FONT});
    endLine();
    auto *rule = append(std::make_shared<engine::ImageView>("#img_line03.png"));
    rule->setName("Image_separator");
    rule->setSliced(true);
    rule->setSize({size().width, SEPARATOR});
    afterSeparator_ = true;
}

void HtmlPanel::addLink(const HtmlElement &link) {
    auto button = std::make_shared<engine::Button>("#button_40_3.png", "#button_40_3_sel.png");
    auto *label = button->add(std::make_shared<engine::Label>(link.m_strText, FONT, LINK_COLOR));
    // A label 150 wide gives a button of 170, one of 60 gives the least width of 100, and a very
    // long one stops 8 short of the panel's width. The panel must be at least 108 wide, as
    // std::clamp needs its lower bound not to exceed the upper.
    float width = std::clamp(label->size().width + LINK_PAD, LINK.width, size().width - LINK_GAP);
    label->align({0.5, 0.5}, {0, 0});
    // Shrinks a label that is too long for its button, but never enlarges one. The inner max
    // prevents a division by zero when the text is empty.
    label->setScale(std::min(1.f, (width - LINK_PAD) / std::max(label->size().width, 1.f)));
    button->setSliced(true);
    button->setSize({width, LINK.height});
    ui::onPay(button.get(), [this, action = TalkAction(link.getParamList())] { onLink_(action); });

    // The place is 8 larger than the button each way, which keeps neighbouring links apart, also
    // when they wrap.
    auto place = std::make_shared<engine::Panel>(Size{width + LINK_GAP, LINK.height + LINK_GAP});
    place->add(button)->align({0, 0.5}, {0, place->size().height / 2});
    line().addNode(place);
}

void HtmlPanel::addHint() {
    auto hint = std::make_shared<engine::Panel>();
    auto *label = hint->add(std::make_shared<engine::Label>("点击此处继续任务", HINT_FONT, LINK_COLOR));
    label->align({0, 0.5}, {HINT_SWORD, LINK.height / 2});
    Node *sword = hint->add(guide::pointer(true));
    sword->setScale(HINT_SCALE);
    sword->setPosition(0, LINK.height / 2);
    hint->setSize({HINT_SWORD + label->size().width, LINK.height});
    line().addNode(hint);
}

engine::RichText &HtmlPanel::line() {
    // Whatever joins a row makes the next line break an ordinary one again.
    afterSeparator_ = false;
    if (!line_) line_ = append(std::make_shared<engine::RichText>(Size{size().width, LINE}));
    return *line_;
}

void HtmlPanel::endLine() {
    // Does nothing without an open row. A row is at least 25 high and grows with taller content,
    // such as the 48 of a link's place.
    if (auto *line = std::exchange(line_, nullptr))
        line->setSize({size().width, std::max(line->contentSize().height, LINE)});
}
