#pragma once

#include "app/game/data/DataTable.h"

namespace engine {
struct LocalTime;
}

namespace data {

// Their activities are over once they are dead.
constexpr std::string_view FIELD_BOSSES[]{"暗翼雷龙", "江洋大盗", "地狱炎魔"};

struct MapPoint {
    std::string map;
    int x = 0, y = 0;
    DATA_FIELDS(map, x, y)
};

// An event with opening hours. Nobody else knows when it runs and from which level on: the server asks this table by
// events/Activities.h, the client by resmng::getActivityStatus and isShowItem.
struct Activity {
    // Those that code names.
    enum Id : int {
        DEMON_SQUARE = 1,
        DEMON_HALL = 2,
        TOURNAMENT = 4,
        WORLD_BOSS = 7,
        BONFIRE = 8,
        DOUBLE_ESCORT = 9,
        GUILD_WAR = 10,
        SIEGE = 11,
        ISLAND = 12,
        FLOWERS = 13,
        MOUNT_HALL = 14,
        PK_TREASURE = 15,
        BATTLEFIELD = 16,
        WORLD_BOSS_NOTICE = 99,  // has no row
    };

    int id = 0;
    std::string name;
    std::vector<int> open_week_day;            // 0 Sunday to 6 Saturday
    int server_start_day = 0;                  // first day, counted from 0
    std::vector<std::array<int, 2>> opentime;  // {hour, minute}, ascending
    int contime = 0;                           // minutes
    std::string timetext;
    std::string callback;  // word for the event script; "sjboss" and "szzc" open the boss window instead
    MapPoint point;        // its entrance
    std::string info, annex, desc_txt;
    int res = 0;                   // look of its figure, or
    std::string picture;           // a picture
    std::vector<ItemName> reward;  // at most three
    int need_level = 0;
    std::string icon_img;
    DATA_FIELDS(id, name, open_week_day, server_start_day, opentime, contime, timetext, callback, point, info, annex,
                desc_txt, res, picture, reward, need_level, icon_img)

    // When it opens next, also while it is open.
    struct Opening {
        int seconds = 0;  // until then
        int start = 0;    // minute of its day
    };

    int minutes() const { return contime > 0 ? contime : 30; }  // one without a length is given half an hour
    bool isFieldBoss() const { return std::ranges::count(FIELD_BOSSES, name) > 0; }
    bool isFor(int level, int rebirths) const;
    bool runsOn(const engine::LocalTime &date, int serverDay) const;
    const std::array<int, 2> *latestOpening(const engine::LocalTime &now) const;  // whose hour has begun; null: none
    bool isOpen(const engine::LocalTime &now, int serverDay) const;               // by the clock alone
    Opening nextOpening(const engine::LocalTime &now, int serverDay) const;
};
inline const DataTable<Activity> propActivity{"propActivity"};
const Activity *activityNamed(std::string_view name);  // null: there is none

// What a character of a level gains in the war of the guilds.
struct GuildWarExperience {
    explicit GuildWarExperience(int level);

    int inAll, aMinute;
};

}  // namespace data
