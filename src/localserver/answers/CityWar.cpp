// The war for the palace. A guild's leader declares it, and on the next evening fights his way past the guards to the
// lord, whom the server plays. The guild that holds the city draws its pay there.

#include "localserver/Days.h"
#include "localserver/Growth.h"
#include "localserver/Talk.h"
#include "localserver/Townsfolk.h"
#include "localserver/Travel.h"
#include "localserver/character/Mounts.h"
#include "localserver/instances/Challenges.h"
#include "localserver/instances/Entries.h"
#include "localserver/social/City.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"

namespace localserver {
namespace {

constexpr int LEVEL = 40, PRICE = 100'000, PAY = 200'000, LORDS_INGOTS = 500, LORDS_STRENGTH = 10;
constexpr int BEGINS = 20 * 3600, ENDS = 21 * 3600;  // seconds of the day
constexpr int STEWARDS_PAGE = 60, DECLARED_PAGE = 62;
constexpr int FIRST_QILIN = 12010, QILINS = 3;
constexpr std::string_view WAR_DAY = "city war", PAID = "city pay", ROW = "city war";

class CityWar : public Instance {
public:
    explicit CityWar(Player &player) : Instance(player, ROW) { foeLevel = player.level * 2 / 3; }

private:
    void begin() override {
        showTimeAndExit();
        nextWave();
    }
    void cleared() override {
        if (nextWave() || sendLord()) return;
        player.me.setNumber(WAR_DAY, 0);
        crown(player);
        setWon();
        leaveSoon();
    }
    // False: the throne is empty, or he has fallen.
    bool sendLord() {
        const Character *lord = characterNamed(worldOf(player), lordOfCity(worldOf(player)));
        if (!lord || std::exchange(lordSent_, true)) return false;
        sendRival(*lord, field(), LORDS_STRENGTH).attackNext(player);
        return true;
    }

    bool lordSent_ = false;
};

bool isAtWar(const Player &player) {
    const Calendar &calendar = calendarOf(player);
    return player.me.number(WAR_DAY) == calendar.today() && calendar.secondOfDay() >= BEGINS &&
           calendar.secondOfDay() < ENDS;
}

void declare(Player &player, const Npc &npc) {
    const Guild *guild = guildOf(worldOf(player), player.name);
    const Calendar &calendar = calendarOf(player);
    const int daysToWar = player.me.number(WAR_DAY) - calendar.today();
    if (!guild || guild->leader().name != player.name) return player.alert("只有会长才能递交战书");
    if (isOfRulingGuild(player)) return player.alert("你的行会已占领王城");
    if (daysToWar == 1 || (daysToWar == 0 && calendar.secondOfDay() < ENDS)) return player.alert("战书已经递交");
    if (!hasLevel(player, LEVEL) || !player.pay(GOLD, PRICE)) return;
    player.me.setNumber(WAR_DAY, calendar.today() + 1);
    say(player, npc, numberedPage(DECLARED_PAGE));
}

void greet(Player &player, const Npc &npc) {
    if (!isAtWar(player) && !hasEntry(player, ROW)) return say(player, npc, numberedPage(STEWARDS_PAGE));
    say(player, npc, talkPage({"时辰已到，城主在王座前等你。"}, {{"攻入皇宫", "talk", "attack"}}));
}

void attack(Player &player, const Npc &) {
    const auto isOpen = [&] {
        if (!isAtWar(player)) player.alert("王城争霸尚未开始");
        return isAtWar(player);
    };
    if (Instance::mayEnter(player)) Instance::enter<CityWar>(player, isOpen);
}

// The lord's qilin is as noble as his best mount.
void drawPay(Player &player, const Npc &) {
    if (!isOfRulingGuild(player)) return player.alert("只有占领王城的行会才能领取");
    if (countToday(player, PAID)) return player.alert("今日已经领取过了");
    Rewards pay{{"金币", PAY}};
    if (lordOfCity(worldOf(player)) == player.name) {
        pay.emplace_back("绑定元宝", LORDS_INGOTS);
        if (int level = std::min(highestMountLevel(player.me), QILINS))
            pay.emplace_back(FIRST_QILIN + level - 1, 1, true);
    }
    if (give(player, pay)) addToday(player, PAID);
}

void openVault(Player &player, const Npc &) {
    if (!isOfRulingGuild(player)) return player.alert("地下宝藏只向占领王城的行会开放");
    if (mayTravel(player)) bring(player, "duobao");
}

// The first has no button for it while his daily task is open.
const NpcAnswers talks{
    {"争霸管理员", "104", declare},   {"战书官", "104", declare},     {"王城管理员", FIRST_PAGE, greet},
    {"王城管理员", "attack", attack}, {"王城管理员", "101", drawPay}, {"王城管理员", "102", openVault},
};

}  // namespace
}  // namespace localserver
