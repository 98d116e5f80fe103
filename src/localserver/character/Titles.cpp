#include "localserver/character/Titles.h"

#include "app/game/data/Titles.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/TopUp.h"
#include "localserver/world/World.h"
#include "native/net/AlertCodes.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr std::string_view WORN = "title";  // note
constexpr int JOB_TITLES = 20;              // above the job's own number
constexpr int RICHEST = 123, MOST_ACHIEVED = 124, MEMBER = 125, STRONGEST = 126, MASTER_SMITH = 133, MARRIED = 135;
constexpr int MASTERS_STRENGTHENING = 8;

std::string noteOf(int title) {
    return "title " + std::to_string(title);
}

// From the server's second day on, among all characters that `measure` gives more than 0.
template <class Measure>
bool isFirst(const Player &player, Measure measure) {
    auto own = measure(player.me);
    auto better = [&](const Character &other) { return measure(other) > own; };
    return calendarOf(player).serverDay() > 0 && own > 0 &&
           std::ranges::none_of(player.map->world.characters.all(), better);
}

bool holds(const Player &player, int title) {
    const Character &me = player.me;
    if (me.number(noteOf(title))) return true;
    if (title == me.job + JOB_TITLES)
        return isFirst(player, [&](const Character &one) { return one.job == me.job ? combatPower(one) : 0; });
    switch (title) {
        case RICHEST:
            return isFirst(player, [](const Character &one) { return one.gold; });
        case MOST_ACHIEVED:
            return isFirst(player, [](const Character &one) { return one.number("achievement points"); });
        case STRONGEST:
            return isFirst(player, combatPower);
        case MEMBER:
            return vipLevel(me) > 0;
        case MARRIED:
            return !me.note("spouse").empty();
        default:
            return false;
    }
}

void wear(Player &player, int title) {
    if (player.me.number(WORN) == title) return;
    player.me.setNumber(WORN, title);
    player.changeClothes();
}

void takeOffLost(Player &player) {
    int worn = player.me.number(WORN);
    if (worn && !holds(player, worn)) wear(player, 0);
}

void tellAll(Player &player, uint32_t, const std::string &) {
    takeOffLost(player);
    std::string text = "{";
    for (const data::HonourTitle &title : data::propCoolName)
        if (holds(player, title.id)) text += "[" + std::to_string(title.id) + "]=1,";
    player.data(AlertDataCode::TITLE_STATES, text + "using=" + std::to_string(player.me.number(WORN)) + "}");
}

// Who looks at a title that he holds puts it on.
void select(Player &player, uint32_t, const std::string &rest) {
    int title = numberIn(rest, 0);
    bool held = data::propCoolName.find(title) && holds(player, title);
    if (held) wear(player, title);
    player.data(AlertDataCode::TITLE_STATE, held ? "1" : "0");
}

void addBonus(const Character &me, Bonus &bonus) {
    if (const data::HonourTitle *title = data::propCoolName.find(me.number(WORN))) bonus.addDescribed(title->add_desc);
}

void dress(const Character &me, Look &look) {
    if (const data::HonourTitle *title = data::propCoolName.find(me.number(WORN))) look.title = "【" + title->name + "】";
}

void hearOfStrengthening(Player &player, const Deed &deed) {
    if (deed.amount >= MASTERS_STRENGTHENING) awardTitle(player.me, MASTER_SMITH);
}

const WordAnswers words{{cReqGiftHandle, "getcoolnameinfo", tellAll}, {cReqGiftHandle, "coolname", select}};
const DeedRows deeds{
    {deed::STRENGTHENED, hearOfStrengthening},
    {deed::ENTERED_MAP, [](Player &player, const Deed &) { takeOffLost(player); }},
};
const BonusSources bonuses{{addBonus}};
const LookSources looks{{dress}};

const Commands commands{
    {"title", "NUMBER", "awards a title, 120 to 135",
     [](Player &player, const Words &words) -> std::string {
         if (!data::propCoolName.find(numberAt(words, 0))) return "no such title";
         awardTitle(player.me, numberAt(words, 0));
         return "";
     }},
};

}  // namespace

void awardTitle(Character &character, int title, bool held) {
    character.setNumber(noteOf(title), held);
}

}  // namespace localserver
