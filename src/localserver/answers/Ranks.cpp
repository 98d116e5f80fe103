// The rank charts, and the one like that a player has to give each day.

#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

// Serves pages of the rank charts and counts the likes players give each other. A row of the chart
// table joins a job filter to a function that values a character, and each page request ranks
// everybody afresh. Likes lie in a list shared by the world and found by name, so a change of name
// has to be carried over. A daily count on the giver limits him to one like, and he is told at the
// greeting and on a new day whether it is still open.
constexpr int PAGE_SIZE = 10, PAGES = 6, ANY_JOB = 0, LIKE_LEVEL = 30;
constexpr std::string_view LIKED = "rank like";

int levelOf(const Character &character) {
    return character.level;
}

struct Chart {
    int kind, job;
    int (*value)(const Character &character);  // who has 0 is not listed
};
constexpr Chart CHARTS[]{
    {100, ANY_JOB, levelOf},
    {101, CARRER_ZS, levelOf},
    {102, CARRER_FS, levelOf},
    {103, CARRER_DS, levelOf},
    {104, ANY_JOB, [](const Character &character) { return character.gold; }},
    {105, ANY_JOB, [](const Character &character) { return character.number(ACHIEVEMENT_POINTS_NOTE); }},
    {106, ANY_JOB, combatPower},
    {107, CARRER_ZS, combatPower},
    {108, CARRER_FS, combatPower},
    {109, CARRER_DS, combatPower},
};

struct Liked {
    std::string name;
    int likes = 0;
    DATA_FIELDS(name, likes)
};

struct Popularity {
    static constexpr const char *KEPT_AS = "popularity";
    std::vector<Liked> all;
    DATA_FIELDS(all)

    Liked *find(const std::string &name) {
        // The pointer leads into the vector and holds only until an entry is added or erased.
        auto found = std::ranges::find(all, name, &Liked::name);
        return found == all.end() ? nullptr : &*found;
    }
};

struct Entry {
    const Character *character;
    int value;
};

std::vector<Entry> ranking(World &world, const Chart &chart) {
    std::vector<Entry> entries;
    for (const Character *character : everybody(world)) {
        // A character of another job is valued 0 and drops out just as one with nothing to show.
        const int value = chart.job == ANY_JOB || chart.job == character->job ? chart.value(*character) : 0;
        if (value > 0) entries.push_back({character, value});
    }
    // Equal values are ordered by name, so that the order stays the same between requests and
    // nobody slips from one page to another.
    std::ranges::sort(entries, [](const Entry &a, const Entry &b) {
        return a.value != b.value ? a.value > b.value : a.character->name < b.character->name;
    });
    return entries;
}

// Wire form: int kind, page.
void tellPage(Player &player, Packet &in) {
    const int kind = in.read_int(), page = in.read_int();
    const Chart *chart = std::ranges::find(CHARTS, kind, &Chart::kind);
    // An unknown chart or a page outside 0 to 5 gets no answer.
    if (chart == std::end(CHARTS) || page < 0 || page >= PAGES) return;
    const std::vector<Entry> entries = ranking(worldOf(player), *chart);
    // With 23 entries page 2 starts at 20 and holds 3. Page 3 would hold -7, is clamped to 0 and
    // goes out empty.
    const int first = page * PAGE_SIZE, count = std::clamp(int(entries.size()) - first, 0, PAGE_SIZE);

    Packet packet = Packet::make(cResGetChartInfo, kind, page, count);
    for (int i = first; i < first + count; ++i) {
        const auto &[character, value] = entries[size_t(i)];
        const Liked *liked = worldOf(player).shared<Popularity>().find(character->name);
        packet.write_string(character->name)
            .write_int(value)
            .write_int(character->job)
            .write_int(liked ? liked->likes : 0);
    }
    player.send(packet);
}

void like(Player &player, Packet &in) {
    std::string name = in.read_string();
    if (player.level < LIKE_LEVEL) return player.alert("30级才能点赞");
    if (countToday(player, LIKED) > 0) return player.alert("今天已经点过赞了");
    if (!characterNamed(worldOf(player), name)) return player.alert("没有这个玩家");
    // Counted only after the name was found, so a wrong name does not use up the day's like.
    addToday(player, LIKED);
    Popularity &popularity = worldOf(player).shared<Popularity>();
    // The entry is looked up again below because push_back may move the whole list.
    if (!popularity.find(name)) popularity.all.push_back({name});
    player.send(cResChartLike, name, ++popularity.find(name)->likes);
}

void offerLike(Player &player) {
    // True while today's like is still to be given.
    player.sendScript(scriptmsg::s2c_rank_like_status, countToday(player, LIKED) == 0);
}

const Answers rows{{cReqGetChartInfo, tellPage}, {cReqChartLike, like}};
const Greetings greetings{{offerLike}};
const NewDays days{{offerLike}};
const NameChanges names{{[](World &world, const Character &character, const std::string &next) {
    Popularity &popularity = world.shared<Popularity>();
    if (Liked *liked = popularity.find(character.name)) liked->name = next;
    // A change to an empty name removes the entry together with its likes.
    std::erase_if(popularity.all, [](const Liked &liked) { return liked.name.empty(); });
}}};

}  // namespace
}  // namespace localserver
