/*
 * Sends a character its scenes once each and remembers them as pairs of kind and step in a record
 * stored with the character. The greeting settles at the first login whether the character is a
 * pupil, then sends the list of what has played. Later a guide step or a newly reached level can
 * add scenes. Skills wait for the scene of the controls, which is why teach() looks for them again
 * after it has played a guide's scene.
 */
#include "localserver/Lessons.h"

#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Kept.h"
#include "localserver/Wording.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"

namespace localserver {

using namespace NetProtocol;

namespace {

constexpr int CONTROLS = 2, SKILL = 3;  // kinds of scenes
constexpr int LAST_SKILL_LESSON = 40;   // level

struct Schooling {
    static constexpr const char *KEY = "schooling";
    bool pupil = false;
    std::vector<std::array<int, 2>> played;  // kind and step
    int lastLogin = 0;                       // seconds since 1970; 0: never
    DATA_FIELDS(pupil, played, lastLogin)

    bool hasSeen(int kind, int step) const { return std::count(played.begin(), played.end(), std::array{kind, step}); }
    bool hasControls() const { return hasSeen(CONTROLS, 1); }
};

void play(Player &player, int kind, int step) {
    Schooling &schooling = kept<Schooling>(player);
    if (schooling.hasSeen(kind, step)) return;
    schooling.played.push_back({kind, step});
    player.send(cNotifyPlayGuide, kind, step);
}

// Those that have a place on the wheel. The first one brings the wheel's slots, which the controls come without.
void introduceSkills(Player &player) {
    const Schooling &schooling = kept<Schooling>(player);
    if (!schooling.pupil || !schooling.hasControls()) return;
    for (const LearntSkill &skill : player.me.skills) {
        const SkillRow *row = skills.find(skill.id);
        if (row && row->slot && row->level <= LAST_SKILL_LESSON) play(player, SKILL, skill.id);
    }
}

void greet(Player &player) {
    Schooling &schooling = kept<Schooling>(player);
    if (!schooling.lastLogin) {
        schooling.pupil = player.me.level == 1;
        // A character that starts above level 1 counts as having seen the controls, so the list
        // below already names them at its first login.
        if (!schooling.pupil) schooling.played.push_back({CONTROLS, 1});
    }
    int now = int(calendarOf(player).seconds());
    // Sends the previous login, 0 at the first one, and stores the present one in the same step.
    // From then on the test above fails, and `pupil` stays as it was decided.
    player.sendScript(scriptmsg::s2c_lastLoginTime, std::exchange(schooling.lastLogin, now));

    std::string list;
    // The pairs are flattened into one list: {2, 1} and {3, 57} become "2,1,3,57".
    for (auto [kind, step] : schooling.played) appendTo(list, ",", joined(",", kind, step));
    player.send(cNotifyGuideList, list);
}

const Greetings greetings{{greet}};
const DeedRows deeds{{deed::REACHED_LEVEL, [](Player &player, const Deed &) { introduceSkills(player); }}};

}  // namespace

void teach(Player &player, const GuideRow &guide) {
    if (!guide.tour.empty()) player.data(AlertDataCode::GUIDE, guide.tour);
    if (guide.kind) play(player, guide.kind, guide.step);
    introduceSkills(player);
}

}  // namespace localserver
