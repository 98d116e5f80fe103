// Two events in which the last one standing wins: the tournament, and the war of the guilds. The others are rivals
// whom the server plays. Each is entered once a day; who falls is out, and a referee inside shows the way back.

#include "localserver/Days.h"
#include "localserver/Elixirs.h"
#include "localserver/PlainReplies.h"
#include "localserver/Townsfolk.h"
#include "localserver/character/Titles.h"
#include "localserver/events/Activities.h"
#include "localserver/instances/Challenges.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Stroller.h"

namespace localserver {
namespace {

using data::Activity;

constexpr const char *REFEREE = "裁判";
constexpr int REFEREES_LOOK = 5011, RIVALS_STRENGTH = 6;
constexpr int BREATHER = 3;  // seconds between two rounds

struct Winners {
    static constexpr const char *KEPT_AS = "winners of the melees";
    std::string champion, firstGuild;
    std::vector<std::string> guilds;  // all that won a war on the last day of one
    int warDay = 0;
    std::string guild;  // the last winner, in a file of before there was a `warDay`
    DATA_FIELDS(champion, firstGuild, guilds, warDay, guild)

    bool isLastWinner(const std::string &one) const {
        return warDay > 0 ? std::ranges::count(guilds, one) > 0 : one == guild;
    }
};

Winners &winnersOf(const Player &player) {
    return worldOf(player).shared<Winners>();
}

class Melee : public Instance {
public:
    template <class Kind>
    static void join(Player &player, const Npc &) {
        const auto pay = [&] { return admits(player, Kind::EVENT) && takeTry(player, Kind::ROW, 1); };
        if (mayEnter(player)) enter<Kind>(player, pay);
    }

    virtual std::string refereesPage() const = 0;

protected:
    Melee(Player &player, std::string_view rowId) : Instance(player, rowId) {
        mapRow.npcs.push_back({.name = REFEREE, .look = REFEREES_LOOK, .at = {row.start.place, 3, row.start.y + 1}});
    }

    virtual void win() = 0;

    void begin() override {
        showTimeAndExit();
        after(BREATHER, [this] { nextRound(); });
    }
    int rivalsLeft() const { return int(waiting.size() + foes().size()); }

    std::vector<const StrollerRow *> waiting;  // the last ones come first
    size_t inARound = 1;

private:
    void nextRound() {
        for (size_t i = 0; i < inARound && !waiting.empty(); ++i) {
            sendRival(*waiting.back(), nearField(), RIVALS_STRENGTH).attackNext(player);
            waiting.pop_back();
        }
    }
    void cleared() override {
        if (!waiting.empty()) {
            player.alert("场上还有" + std::to_string(rivalsLeft()) + "名对手");
            return after(BREATHER, [this] { nextRound(); });
        }
        win();
        setWon();
        linger();
    }
    void playerDied() override {
        player.alert("你已出局");
        leaveSoon();
    }
};

// --- the tournament: one rival after the other

class Tournament : public Melee {
public:
    static constexpr const char *ROW = "tournament";
    static constexpr Activity::Id EVENT = Activity::TOURNAMENT;

    explicit Tournament(Player &player) : Melee(player, ROW) {
        for (int i = 0; i < RIVALS; ++i) waiting.push_back(&rival(calendarOf(player).today() + i));
    }

    std::string refereesPage() const override {
        return rivalsLeft() ? numberedPage(GOES_ON_PAGE, {std::to_string(rivalsLeft() + 1)}) : numberedPage(WON_PAGE);
    }
    void crown() const {
        if (rivalsLeft()) return player.alert("比武尚未结束");
        awardTitle(player.me, TITLE);
        player.alert("获得称号：武林霸主");
    }

private:
    static constexpr int RIVALS = 5, TITLE = 129, WON_PAGE = 71, GOES_ON_PAGE = 73;

    void win() override {
        winnersOf(player).champion = player.name;
        giveSurely(player, prizesOf(EVENT));
        announce(worldOf(player), player.name + "力克群雄，成为武林盟主！");
        crown();
    }
};

void explainTournament(Player &player, const Npc &npc) {
    constexpr int PAGE = 65, PAGE_WITH_CHAMPION = 66;
    const std::string &champion = winnersOf(player).champion;
    std::vector<std::string> values{talkValue(player, "time")};
    if (!champion.empty()) values.push_back(champion);
    say(player, npc, numberedPage(champion.empty() ? PAGE : PAGE_WITH_CHAMPION, values));
}

// --- the war of the guilds: the player's fellows against all other guilds. Each minute on the field brings experience,
// and victory brings what is left of the whole.

std::vector<std::string> textsOf(const data::GuildWarExperience &experience) {
    return {std::to_string(experience.inAll), std::to_string(experience.aMinute)};
}

class GuildWar : public Melee {
public:
    static constexpr const char *ROW = "guild war";
    static constexpr Activity::Id EVENT = Activity::GUILD_WAR;

    explicit GuildWar(Player &player) : Melee(player, ROW), experience_(player.level) {
        inARound = FOES_A_ROUND;
        for (const StrollerRow &who : strollers)
            if (!who.guild.empty() && who.guild != player.guild && waiting.size() < MOST_FOES) waiting.push_back(&who);
    }

    bool unitesPeople() const override { return true; }
    std::string refereesPage() const override {
        if (!rivalsLeft()) return numberedPage(WON_PAGE);
        std::vector<std::string> values = textsOf(experience_);
        values.push_back(std::to_string(rivalsLeft() + fellows_ + 1));
        return numberedPage(GOES_ON_PAGE, values);
    }

private:
    static constexpr size_t MOST_FOES = 9, FOES_A_ROUND = 3;
    static constexpr const char *PAID = "guild war experience";  // also before a broken line
    static constexpr int MOST_FELLOWS = 2, MINUTE = 60, WON_PAGE = 135, GOES_ON_PAGE = 136;

    void begin() override {
        Melee::begin();
        for (const StrollerRow &who : strollers) {
            if (who.guild != player.guild || fellows_ == MOST_FELLOWS) continue;
            addRival(who).guild = player.guild;
            ++fellows_;
        }
        after(MINUTE, [this] { payMinute(); });
    }
    void payMinute() {
        if (!rivalsLeft()) return;
        pay(experience_.aMinute);
        after(MINUTE, [this] { payMinute(); });
    }
    void pay(int experience) {
        player.gainExperience(experience);
        addToday(player, PAID, experience);
    }
    void win() override {
        Winners &winners = winnersOf(player);
        const int today = calendarOf(player).today();
        if (winners.warDay != today) winners.guilds.clear();
        winners.warDay = today;
        winners.guilds.push_back(guild_);
        if (winners.firstGuild.empty()) winners.firstGuild = guild_;
        giveSurely(player, prizesOf(EVENT));
        pay(std::max(experience_.inAll - countToday(player, PAID), 0));
        announce(worldOf(player), guild_ + "赢得了行会争霸！");
    }

    const std::string guild_ = player.guild;     // for which he fights, even if he has left it since
    const data::GuildWarExperience experience_;  // by the level at which he came
    int fellows_ = 0;
};

void explainGuildWar(Player &player, const Npc &npc) {
    constexpr int PAGE = 134;
    say(player, npc, numberedPage(PAGE, textsOf(data::GuildWarExperience(player.level))));
}

void joinGuildWar(Player &player, const Npc &npc) {
    if (player.guild.empty()) return player.alert("请先加入一个行会");
    Melee::join<GuildWar>(player, npc);
}

// Each day, until a guild wins the next war. Each guild has a war of its own, so several may win on one day.
void blessWinner(Player &player, const Npc &) {
    constexpr const char *BLESSED = "guild war blessing";
    if (player.guild.empty() || !winnersOf(player).isLastWinner(player.guild))
        return player.alert("只有获胜行会的成员才能领取");
    if (addToday(player, BLESSED) > 1) return player.alert("今天已经领取过了");
    takeGuildLordsBlessing(player);
    player.alert("获得胜者祝福，持续2小时");
}

bool isOfFirstWinners(const Player &player) {
    return !player.guild.empty() && player.guild == winnersOf(player).firstGuild;
}

// --- the referee

void askReferee(Player &player, const Npc &npc) {
    if (const Melee *melee = Instance::of<Melee>(player)) say(player, npc, melee->refereesPage());
}

void claimCrown(Player &player, const Npc &) {
    if (const Tournament *tournament = Instance::of<Tournament>(player)) tournament->crown();
}

void leaveMelee(Player &player, const Npc &) {
    if (Melee *melee = Instance::of<Melee>(player)) melee->leave();
}

void followName(World &world, const Character &character, const std::string &next) {
    if (std::string &champion = world.shared<Winners>().champion; champion == character.name) champion = next;
}

const NpcAnswers talks{
    {"武林长老", FIRST_PAGE, explainTournament},
    {"武林长老", "gos", Melee::join<Tournament>},
    {"行会使者", FIRST_PAGE, explainGuildWar},
    {"行会使者", "gos", joinGuildWar},
    {"行会使者", "getjiangli", blessWinner},
    {REFEREE, FIRST_PAGE, askReferee},
    {REFEREE, "cwwlmz", claimCrown},
    {REFEREE, "gohomer", leaveMelee},
    {REFEREE, "lqwljl", leaveMelee},
};
constexpr int FIRST_WINNERS_TITLE = 134;
const TitleRules titles{{FIRST_WINNERS_TITLE, isOfFirstWinners}};
const NameChanges names{{followName}};

}  // namespace
}  // namespace localserver
