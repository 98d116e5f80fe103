/*
 * Rebuilds the given list from the stored winnings, one coloured line for each, and keeps no state
 * of its own. Every call clears the list first, so it can be repeated whenever the winnings
 * change.
 */
#include "app/game/panel/shops/DrawLog.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/shops/Showing.h"
#include "app/resmng/NumberText.h"
#include "engine/core/Clock.h"
#include "engine/ui/ListView.h"
#include "engine/ui/RichText.h"

namespace {

constexpr float LINE_HEIGHT = 30, FONT_SIZE = 18;
constexpr engine::Color YELLOW{255, 255, 0, 255};

std::shared_ptr<engine::RichText> makeLine(const Won &won, float width) {
    const engine::LocalTime at = engine::Clock::localTime(won.time);
    auto line = std::make_shared<engine::RichText>(engine::Size{width, LINE_HEIGHT});
    line->addText(resmng::hoursMinutesSeconds(at.hour * 3600 + at.minute * 60 + at.second) + " 获得 ",
                  {.color = YELLOW, .size = FONT_SIZE});
    // The colour is looked up by the item's name. The count follows the name directly and is left
    // out for a single piece.
    line->addText(won.name + (won.count > 1 ? std::to_string(won.count) : ""),
                  {.color = shops::nameColor(ui::itemNamed(won.name).typeId), .size = FONT_SIZE});
    line->setSize({width, std::max(LINE_HEIGHT, line->contentSize().height)});
    return line;
}

}  // namespace

void showDrawLog(engine::ListView &list, LogOrder order) {
    list.clear();
    // Inserting at 0 reverses the stored order, inserting at the end keeps it.
    for (const Won &won : info().xun_bao_msg)
        list.insert(makeLine(won, list.size().width), order == LogOrder::NewestFirst ? 0 : list.count());
    list.scrollToBottom();
}
