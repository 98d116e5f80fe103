/*
 * Keeps a list of drawn chat lines in step with the histories of some channels. show() merges the
 * histories by line number, drops the rows that have left them and appends the lines above the
 * highest number shown. While the player reads back it changes nothing and tries again shortly.
 * shown_ runs parallel to the list's rows, so the two must be changed together. Each row is a rich
 * text made of a head, with the sender's name and mark, and the message with its links and
 * emoticons.
 */
#include "app/game/panel/social/ChatLog.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Emoticons.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/Popup.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"
#include "native/items/NetItemDef.h"

using namespace resmng;
using engine::Label;

namespace {

constexpr float FONT_SIZE = 20, ROW_MARGIN = 20, ROW_GAP = 3;
constexpr float NEAR_THE_END = 12;  // points
// The tag of the pending retry, by which clear() can stop it.
constexpr int CATCH_UP = 7301;
constexpr double CATCH_UP_GAP = 0.2;
constexpr int WIDEST_NAME = 31;  // units; of a sender or an item
constexpr engine::Color YELLOW{255, 255, 0, 255};

// A mark lies on a plate, which no letters in a name can imitate.
struct Mark {
    const char *text;
    engine::Color ink, plate;
};
constexpr Mark GM{"[GM]", {255, 255, 255, 255}, {200, 40, 30, 255}},
    VIP{"[VIP]", {60, 35, 10, 255}, {235, 190, 90, 255}};

// The plate is 6 wider than its text, which is set in by 3, so both sides have equal margins.
std::shared_ptr<engine::Widget> plateOf(const Mark &mark) {
    auto text = std::make_shared<Label>(mark.text, FONT_SIZE - 4, mark.ink);
    auto plate = std::make_shared<engine::Panel>(engine::Size{text->size().width + 6, text->size().height});
    plate->setName("Panel_mark");
    plate->setFill(mark.plate);
    plate->add(std::move(text))->align({0, 0}, {3, 0});
    return plate;
}

std::shared_ptr<engine::Widget> linkTo(int typeId, const std::string &name) {
    const std::shared_ptr<NetItemDef> def = makeItemDefByID(typeId);
    // Items without a definition or a colour of their own get a yellow name.
    const engine::Color color = def && def->mColor > 0 ? ui::qualityColor(def->mColor) : YELLOW;
    auto text = std::make_shared<Label>(" " + subByWidth(name, WIDEST_NAME) + " ", FONT_SIZE, color);
    auto link = std::make_shared<engine::ImageView>("button_40_3.png");
    link->setName("ImageView_link");
    link->setSliced(true);
    link->setSize({text->size().width + 12, text->size().height + 5});
    link->add(std::move(text))->align({0.5, 0.5}, {0, 0});
    // The handler holds a plain pointer, since a shared one would make the link own itself and
    // stay in memory for good.
    ui::onTap(link.get(), [link = link.get(), typeId] {
        ItemManager::showItemTips(ui::windowOf(*link), ItemManager::getLocalNetItem(typeId));
    });
    return link;
}

// The pointers lead into the stored histories, so they must be used before a line is added or
// dropped there. Sorting by number puts the channels' lines in one sequence, which show() needs
// for its search and its comparison with the newest.
std::vector<const NetChat *> linesOf(const std::vector<std::string> &channels) {
    std::vector<const NetChat *> lines;
    for (const std::string &channel : channels)
        for (const NetChat &line : info().getMsgHistory(channel)) lines.push_back(&line);
    std::ranges::sort(lines, {}, &NetChat::number);
    return lines;
}

}  // namespace

ChatLog::ChatLog(engine::ListView &list, NameTapped nameTapped) : list_(list), nameTapped_(std::move(nameTapped)) {
    list_.setStackedFromEnd(true);
}

// The retry is stopped because it carries the channels of the former view and would draw them into
// the emptied list.
void ChatLog::clear() {
    list_.clear();
    list_.stopByTag(CATCH_UP);
    shown_.clear();
    cleared_ = true;
}

void ChatLog::toNewest() {
    list_.scrollToBottom();
}

// A list in motion counts as read back too, so that new rows don't disturb the player's scrolling.
// Within 12 points of the end he counts as being there.
bool ChatLog::isReadBack() const {
    return !shown_.empty() && (list_.moving() || list_.offset().y < -NEAR_THE_END);
}

bool ChatLog::show(const std::vector<std::string> &channels) {
    const std::vector<const NetChat *> lines = linesOf(channels);
    const uint64_t newest = shown_.empty() ? 0 : shown_.back();
    // With nothing new, the answer is true just once after a clear(): the list has been emptied,
    // so it looks different even if no line follows.
    if (lines.empty() || lines.back()->number == newest) return std::exchange(cleared_, false);
    if (isReadBack()) {
        ui::later(
            list_, CATCH_UP_GAP, [this, channels] { show(channels); }, CATCH_UP);
        return false;
    }

    // From the last row up, since a removal shifts the rows behind it. With 3, 4, 5 shown and 4,
    // 5, 6 in the histories, row 0 goes and the loop below appends 6.
    for (int row = int(shown_.size()) - 1; row >= 0; --row) {
        if (std::ranges::binary_search(lines, shown_[size_t(row)], {}, &NetChat::number)) continue;
        list_.removeRow(row);
        shown_.erase(shown_.begin() + row);
    }
    for (const NetChat *line : lines) {
        if (line->number <= newest) continue;
        list_.append(gen_chat_label(*line));
        shown_.push_back(line->number);
    }
    cleared_ = false;
    toNewest();
    return true;
}

// The text is laid out at a fixed width with height 0; once it is filled, the row takes the height
// of its content.
std::shared_ptr<engine::RichText> ChatLog::gen_chat_label(const NetChat &line) const {
    const float width = list_.size().width - ROW_MARGIN;
    auto row = std::make_shared<engine::RichText>(engine::Size{width, 0});
    row->setRowGap(ROW_GAP);
    addHead(*row, line);
    addChatMessage(*row, line.m_strMsg);
    row->setSize({width, row->contentSize().height});
    return row;
}

void ChatLog::addHead(engine::RichText &row, const NetChat &line) const {
    const std::string name = subByWidth(ChatMarkup::oneLine(line.m_strName), WIDEST_NAME);
    // In a whisper, source id 0 marks the player's own line, whose name is that of the person
    // addressed. The head then reads "您对 name 说: ", against "name 对您说: " for one received.
    const bool whisper = line.m_strType == cChatPrivate1, own = whisper && line.m_uSrcId == 0;
    const engine::Color color = ChatMarkup::get_color(line.m_strType);

    auto head = std::make_shared<Label>(line.m_strType + (own ? "您对 " + name + " " : name), FONT_SIZE, color);
    head->setName("Label_head");
    // The handler keeps a copy of the line, as the history may drop the original while the row is
    // still on view.
    if (!name.empty() && name != cChatYouSay) ui::onTap(head.get(), [this, line] { nameTapped_(line); });
    row.addNode(std::move(head));
    // One mark at most: a GM who is also a VIP shows as GM.
    if (line.m_gmlevel > 0 || line.m_vip > 0) row.addNode(plateOf(line.m_gmlevel > 0 ? GM : VIP));
    row.addText(own ? "说: " : whisper ? " 对您说: " : ": ", {color});
}

// The item is tested first, because its segment carries a text as well: the name that the link
// shows.
void addChatMessage(engine::RichText &row, const std::string &message) {
    for (const ChatMarkup::Segment &segment : ChatMarkup::segmentsOf(message)) {
        if (segment.typeId) {
            row.addNode(linkTo(segment.typeId, segment.text));
        } else if (segment.emoticon) {
            row.addNode(getBiaoQing(*segment.emoticon));
        } else if (!segment.text.empty()) {
            row.addText(segment.text);
        }
    }
}
