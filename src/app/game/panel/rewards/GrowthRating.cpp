/*
 * Measures the character's systems against what is expected at his level, and builds the rows that
 * lead to improving them. SYSTEMS joins an advice category, a value function and the windows of
 * its steps, and is indexed by Growth; BANDS gives the expected values by level. scoreOf divides
 * the one by the other, while addGrowthSteps pairs advice rows with ways by position. The order
 * within these tables therefore carries meaning.
 */
#include "app/game/panel/rewards/GrowthRating.h"

#include <algorithm>

#include "app/game/data/GodPower.h"
#include "app/game/data/SoulVessels.h"
#include "app/game/data/Titles.h"
#include "app/game/data/Wings.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/rewards/GuidePages.h"
#include "app/resmng/Constants.h"
#include "app/resmng/PanelKeys.h"
#include "engine/ui/ListView.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"

using namespace resmng;

namespace guide {

namespace {

using ui::GoTo;

int wornType(int position) {
    const std::shared_ptr<NetItem> item = role().getNetItem(position);
    return item ? item->mTypeID : 0;
}

// The level is the place in the line, counted from 1: the first id gives 1, the third 3. An id in
// neither line gives 0.
int wingLevel(int typeId) {
    for (const data::WingLine &line : {data::WINGS, data::LIGHT_WINGS})
        if (line.has(typeId)) return typeId - line.first + 1;
    return 0;
}

double treasureValue() {
    return info().fa_bao_info.first;
}

double godPowerValue() {
    const data::DemonMedal *medal = data::demonMedals.find(wornType(ITEM_HUIZHANG_POSITION));
    return double(info().shen_li_level) + (medal ? medal->level : 0);
}

double soulValue() {
    // Divided as double, so that stages within a grade count as a fraction.
    double value = double(info().yuan_shen_level) / data::STAGES_A_SOUL_GRADE;
    for (const data::SoulVessel &vessel : data::soulVessels)
        if (vessel.type_id.value == wornType(ITEM_HUNQI_POSITION)) value += vessel.id;
    return value;
}

double wingsValue() {
    return wingLevel(wornType(ITEM_CLOAK_POSITION)) + wingLevel(wornType(ITEM_LIGHT_CLOAK_POSITION));
}

// In the order of Growth.
const struct System {
    std::string_view category;  // of data::growthAdvice
    // Null marks a system without a rating; scoreOf asks isRated before it calls this.
    double (*value)();
    // Matched by position with the category's rows in growthAdvice; a surplus step gets an empty
    // GoTo.
    std::vector<GoTo> ways;  // of its steps
} SYSTEMS[]{
    {"fabao", treasureValue, {GoTo::panel(FA_BAO_INFO)}},
    {"shen_li", godPowerValue, {GoTo::panel(GODPOWER_INFO, 1), GoTo::panel(GODPOWER_INFO, 2)}},
    {"yuan_shen", soulValue, {GoTo::panel(SOULPROTECT_INFO), GoTo::panel(SOULPROTECT_INFO)}},
    {"yu_yi", wingsValue, {GoTo::panel(WING_EQUIP_INFO, 1), GoTo::panel(WING_EQUIP_INFO, 4)}},
    {"zhuang_bei",
     nullptr,
     {GoTo::panel(BOTTOM_SMELTER_INFO, 1), GoTo::panel(BOTTOM_SMELTER_INFO, 5), GoTo::panel(BOTTOM_ROLE_INFO, 2)}},
    {"shen_qi",
     nullptr,
     {GoTo::panel(BOTTOM_ARTIFACT_INFO, 1), GoTo::panel(BOTTOM_ARTIFACT_INFO, 2),
      GoTo::panel(BOTTOM_ARTIFACT_INFO, 4)}},
};

// The first band that holds a level counts.
constexpr struct {
    // Both ends belong to the band, so level 80 fits two and is measured by {75, 80}: 9 for
    // treasure, not 10.
    int from, to;
    // Four columns suffice because Equipment and Artifacts, at index 4 and 5, have no value
    // function and are turned away before the lookup.
    double expected[4];  // in the order of Growth
} BANDS[]{
    {40, 44, {1, 6, 9.1, 2}},    {45, 49, {2, 8, 10.6, 6}},   {50, 54, {3, 10, 13.5, 8}},
    {55, 59, {4, 12, 16.1, 10}}, {60, 64, {5, 15, 18.1, 12}}, {65, 69, {6, 17, 20.1, 14}},
    {70, 74, {8, 20, 22.1, 16}}, {75, 80, {9, 22, 24.1, 20}}, {80, 85, {10, 24, 26.1, 24}},
};

const System &systemOf(Growth growth) {
    return SYSTEMS[size_t(growth)];
}

std::vector<const data::Advice *> stepsOf(Growth growth) {
    std::vector<const data::Advice *> steps;
    for (const data::Advice &advice : data::growthAdvice)
        if (advice.category == systemOf(growth).category) steps.push_back(&advice);
    return steps;
}

bool isLocked(const data::Advice *step) {
    return step->need_level > role().mLevel;
}

std::shared_ptr<engine::Widget> makeStep(const data::Advice &step, const GoTo &way) {
    ui::LayoutView row("interface/UI_BianQiang_right_element");
    std::string stars;
    for (int i = 0; i < step.xing; ++i) stars += "★";
    row.setText("Label_bossname", step.name);
    row.setText("Label_zonetitle", step.desc);
    row.setText("Label_zone_1", stars);
    row.setText("Label_need", std::to_string(step.need_level) + "级开启");
    row.setVisible("Label_need", isLocked(&step));
    leadTo(row, "Button_GoTo", way, SILENT);
    // The way is wired whether or not the step is open; a locked one shows in the inactive button.
    row.setActive("Button_GoTo", !isLocked(&step));
    return row.take();
}

}  // namespace

bool isRated(Growth growth) {
    return systemOf(growth).value != nullptr;
}

// At level 52 a treasure value of 2 is held against 3 and gives about 66.7. A level outside 40 to
// 85 has no band and counts as 100, and an unrated growth gives 0.
double scoreOf(Growth growth) {
    if (!isRated(growth)) return 0;
    for (const auto &band : BANDS)
        if (role().mLevel >= band.from && role().mLevel <= band.to)
            return 100 * systemOf(growth).value() / band.expected[size_t(growth)];
    return 100;
}

bool hasLockedStep(Growth growth) {
    return std::ranges::any_of(stepsOf(growth), isLocked);
}

void addGrowthSteps(engine::ListView &list, Growth growth) {
    const std::vector<GoTo> &ways = systemOf(growth).ways;
    const std::vector<const data::Advice *> steps = stepsOf(growth);
    for (size_t i = 0; i < steps.size(); ++i) list.append(makeStep(*steps[i], i < ways.size() ? ways[i] : GoTo()));
    // Last, because it wires the rows that are in the list by then.
    lightOneRow(list);
}

}  // namespace guide
