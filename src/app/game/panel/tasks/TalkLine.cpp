/*
 * Builds the widgets for one row of dialogue and for one award. talkLine splits the row at
 * NPC_DIV, tries each piece as an item and takes it for styled text otherwise, adding both to the
 * same rich text in their order. Items and awards share plainCell for a bare icon and addCount for
 * the number on it.
 */
#include "app/game/panel/tasks/TalkLine.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "app/game/data/TalkPages.h"
#include "app/resmng/Constants.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/StyledText.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"

using namespace resmng;
using engine::Widget;
using ItemManager::iconName;

namespace {

constexpr int64_t SHORTENED_FROM = 100'000, MYRIAD = 10'000;
constexpr float CELL = ui::ItemCell::SIZE, ROW_GAP = 2;
constexpr engine::Color AWARD_COUNT{0, 255, 0, 255};

std::shared_ptr<Widget> plainCell(const std::string &icon) {
    auto cell = std::make_shared<engine::Panel>(engine::Size{CELL, CELL});
    cell->setBackground("item_bg.png");
    if (icon.empty()) return cell;
    auto *picture = cell->add(std::make_shared<engine::ImageView>("#" + icon));
    picture->setSize(DEFAULT_ITEM_SIZE);
    picture->setPosition(CELL / 2, CELL / 2);
    return cell;
}

void addCount(Widget &cell, int64_t count, float fontSize, engine::Color color) {
    // 99999 is written out, while 129999 becomes "12万": the division drops the remainder.
    std::string text = count < SHORTENED_FROM ? std::to_string(count) : std::to_string(count / MYRIAD) + "万";
    auto *label = cell.add(std::make_shared<engine::Label>(text, fontSize, color), 1);
    label->setStyle({.size = fontSize, .bold = true});
    label->setOutline(1.5f);
    label->align({1, 0}, engine::Vec2{CELL - 4, 1} - cell.childOrigin());
    // Shrinks a label that is wider than the cell less 6 and never enlarges a short one.
    label->setScale(std::min(1.f, (CELL - 6) / label->size().width));
}

// "$${id=3,num=5000}"; null for any other segment.
std::shared_ptr<Widget> itemSegment(std::string_view segment) {
    if (!segment.starts_with(NPC_ITEM)) return nullptr;
    LiteralValue item = unserialize(segment.substr(NPC_ITEM.size()));
    if (item["id"].isNil() || item["num"].isNil()) return nullptr;

    int id = item["id"].integer(), count = item["num"].integer();
    const data::PropItem *known = data::propItem.find(id);
    // Ids from 1 to the size of res_tbl take their icon from that table at id - 1, even if a prop
    // has the same id. An id known to neither still gives a cell, with the background alone.
    bool quantity = id >= 1 && id <= int(std::size(res_tbl));
    auto cell = plainCell(quantity ? res_tbl[id - 1] : known ? iconName(known->icon_id) : "");
    // A count of 1 is written here, whereas awardCell writes numbers from 2 on.
    if (count > 0) addCount(*cell, count, 15, {});
    return cell;
}

bool isPicture(std::string_view segment) {
    return segment.starts_with(NPC_IMAGE) && segment.ends_with(".png");
}

}  // namespace

std::shared_ptr<Widget> talkLine(std::string_view line, float width, Placeholders &placeholders) {
    const engine::RunStyle plain{.color = engine::Layout::color("text")};
    auto text = std::make_shared<engine::RichText>(engine::Size{width, 0});
    text->setRowGap(ROW_GAP);
    bool empty = true;
    for (const std::string &segment : split(line, NPC_DIV)) {
        // Skipped pieces leave `empty` as it is, so a row of nothing but pictures gives null.
        if (segment.empty() || isPicture(segment)) continue;
        empty = false;
        if (auto item = itemSegment(segment)) {
            text->addNode(item);
        } else {
            // The row has already been split at NPC_DIV, so the first run stands for the whole
            // piece.
            ui::StyledRun run = ui::readStyled(segment, NPC_DIV, plain).front();
            text->addText(placeholders.fill(run.text), run.style);
        }
    }
    if (empty) return nullptr;
    // The height is known only after the pieces are in; it is at least the plain text size.
    text->setSize({width, std::max(text->contentSize().height, plain.size)});
    return text;
}

std::shared_ptr<Widget> awardCell(const NpcTalkText::Award &award) {
    const SimpleItem *known = simpleItem(award.name);
    if (!known) return std::make_shared<engine::Panel>(engine::Size{CELL, CELL});
    std::shared_ptr<Widget> cell = ui::ItemCell::make({.typeId = known->type_id});
    // Without an ItemCell for the type, the award falls back to its bare icon.
    if (!cell) cell = plainCell(iconName(known->icon_id));
    if (award.count > 1) addCount(*cell, award.count, 18, AWARD_COUNT);
    return cell;
}
