/*
 * Decides which honour titles a character holds, lets one of them be worn, and gives that one's
 * bonus and name. A title is held either through a stored award or through a rule that is worked
 * out anew at each question, such as being the richest. Deeds store awards or the moment of a
 * kill, and client requests list the titles or put one on. A worn title whose rule no longer holds
 * is taken off when the list is asked for or a map is entered, so until then it stays on.
 */
#include "localserver/character/Titles.h"

#include <functional>

#include "app/game/data/Titles.h"
#include "localserver/Bonus.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Growth.h"
#include "localserver/StoredTimes.h"
#include "localserver/TopUp.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

using namespace NetProtocol;

constexpr std::string_view WORN = "title";  // note
// The values are ids in the table of titles and appear in the stored notes. Names without a number
// count on from the one before, so RICHEST is 123 and MASTER_SMITH 133; inserting one between them
// would shift the rest.
enum Title {
    FIRST_WARRIOR = 120,
    FIRST_MAGE,
    FIRST_TAOIST,
    RICHEST,
    MOST_ACHIEVED,
    MEMBER,
    STRONGEST,
    DRAGON_SLAYER = 130,
    ONE_ARTIFACT,
    TWO_ARTIFACTS,
    MASTER_SMITH,
    MARRIED = 135,
};
constexpr int MASTERS_STRENGTHENING = 8;
constexpr std::string_view DRAGON = "暗翼雷龙", DRAGON_SLAIN = "dragon slain";  // and the note of that moment

std::string noteOf(int title) {
    return "title " + std::to_string(title);
}

// From the server's second day on, among all characters that `measure` gives more than 0.
template <class Measure>
bool isFirst(const Player &player, Measure measure) {
    auto own = measure(player.me);
    // Strictly more is needed to beat someone, so equals share the title: of 500, 500 and 300,
    // both with 500 are first.
    auto better = [&](const Character *other) { return measure(*other) > own; };
    return calendarOf(player).serverDay() > 0 && own > 0 && std::ranges::none_of(everybody(worldOf(player)), better);
}

template <int JOB>
bool isFirstOfJob(const Player &player) {
    // Characters of another job measure 0, so they neither hold the title nor stand in the way of
    // it.
    return isFirst(player, [](const Character &one) { return one.job == JOB ? combatPower(one) : 0; });
}

bool slewDragonLately(const Player &player) {
    constexpr int A_DAY = Calendar::SECONDS_A_DAY;
    // A kill at second 1,000 counts until 87,400. Someone who never took part has 0 in the note, a
    // day long past. The sum is made in 64 bits, so that it can't overflow an int.
    return secondsUntil(player, int64_t(player.me.number(DRAGON_SLAIN)) + A_DAY, A_DAY) > 0;
}

int achievementsOf(const Character &character) {
    return character.number(ACHIEVEMENT_POINTS_NOTE);
}

const TitleRules rules{
    {FIRST_WARRIOR, isFirstOfJob<resmng::CARRER_ZS>},
    {FIRST_MAGE, isFirstOfJob<resmng::CARRER_FS>},
    {FIRST_TAOIST, isFirstOfJob<resmng::CARRER_DS>},
    {RICHEST, [](const Player &player) { return isFirst(player, std::mem_fn(&Character::gold)); }},
    {MOST_ACHIEVED, [](const Player &player) { return isFirst(player, achievementsOf); }},
    {STRONGEST, [](const Player &player) { return isFirst(player, combatPower); }},
    {MEMBER, [](const Player &player) { return vipLevel(player.me) > 0; }},
    {DRAGON_SLAYER, slewDragonLately},
    {MARRIED, [](const Player &player) { return !player.me.note(SPOUSE_NOTE).empty(); }},
};

// An award stands on its own, even if a rule exists for the title and fails. Titles without a rule
// depend on the award alone.
bool holds(const Player &player, int title) {
    const TitleRule *rule = TitleRules::find([title](const TitleRule &one) { return one.title == title; });
    return player.me.number(noteOf(title)) || (rule && rule->holds(player));
}

void wear(Player &player, int title) {
    // Choosing the same title again changes nothing, so the looks aren't refreshed for it.
    if (player.me.number(WORN) == title) return;
    player.me.setNumber(WORN, title);
    player.changeClothes();
}

void takeOffLost(Player &player) {
    int worn = player.me.number(WORN);
    if (worn && !holds(player, worn)) wear(player, 0);
}

void tellAll(Player &player, uint32_t, const std::string &) {
    // Comes first so that "using" can't name a title missing from the list. A member who wears
    // that title and holds no other gets "{[125]=1,using=125}".
    takeOffLost(player);
    std::string text = "{";
    for (const data::HonourTitle &title : data::propCoolName)
        if (holds(player, title.id)) text += "[" + std::to_string(title.id) + "]=1,";
    player.data(AlertDataCode::TITLE_STATES, text + "using=" + std::to_string(player.me.number(WORN)) + "}");
}

// Who looks at a title that he holds puts it on.
void select(Player &player, uint32_t, const std::string &rest) {
    int title = numberIn(rest, 0);
    // The row is looked up as well, so a number outside the table can't be worn, whatever the
    // notes say.
    bool held = data::propCoolName.find(title) && holds(player, title);
    if (held) wear(player, title);
    player.data(AlertDataCode::TITLE_STATE, held ? "1" : "0");
}

// The worn title alone counts; others that are held add nothing.
void addBonus(const Character &me, Bonus &bonus) {
    if (const data::HonourTitle *title = data::propCoolName.find(me.number(WORN))) bonus.addDescribed(title->add_desc);
}

void dress(const Character &me, Look &look) {
    if (const data::HonourTitle *title = data::propCoolName.find(me.number(WORN)))
        look.title = "【" + title->name + "】";
}

void hearOfStrengthening(Player &player, const Deed &deed) {
    if (deed.amount >= MASTERS_STRENGTHENING) awardTitle(player.me, MASTER_SMITH);
}

// The first exchange awards ONE_ARTIFACT, the next TWO_ARTIFACTS; further ones repeat that award
// without effect.
void hearOfArtifact(Player &player, const Deed &) {
    awardTitle(player.me, holds(player, ONE_ARTIFACT) ? TWO_ARTIFACTS : ONE_ARTIFACT);
}

// The honour is the whole guild's.
void hearOfKill(Player &player, const Deed &deed) {
    if (deed.subject != DRAGON) return;
    int now = int(calendarOf(player).seconds());
    // The killer's own note is written before the guild is looked up, so someone without a guild
    // is honoured too.
    player.me.setNumber(DRAGON_SLAIN, now);
    const Guild *guild = guildOf(worldOf(player), player.name);
    if (!guild) return;
    for (const GuildMember &member : guild->people) {
        // Applicants don't share the honour. The note goes to the stored character, so a member
        // needn't be playing to receive it.
        Character *comrade = member.isApplicant() ? nullptr : worldOf(player).characters.find(member.name);
        if (comrade) comrade->setNumber(DRAGON_SLAIN, now);
    }
}

const WordAnswers words{{cReqGiftHandle, "getcoolnameinfo", tellAll}, {cReqGiftHandle, "coolname", select}};
const DeedRows deeds{
    {deed::STRENGTHENED, hearOfStrengthening},
    {deed::KILLED, hearOfKill},
    {"exchanged artifact", hearOfArtifact},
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

// Stores the award without putting the title on; select() does that when the player asks.
void awardTitle(Character &character, int title) {
    character.setNumber(noteOf(title), 1);
}

}  // namespace localserver
