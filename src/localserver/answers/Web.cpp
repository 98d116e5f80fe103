// The web services: where the client finds the servers, signs in, and renames characters.

#include "localserver/Game.h"
#include "localserver/Names.h"
#include "localserver/WebService.h"
#include "localserver/social/Roster.h"

namespace localserver {
namespace {

using engine::Json;

// A table binds each path to a function that turns a query into a Json answer. The channel
// information comes with the notice and the links to the server list and the login, and the server
// list in turn holds the links for entering the game and for renaming. Signing in opens a session
// in the game and returns its sign. Renaming is the one service here that changes a character, and
// it does so only after checking the owner and the new name.
constexpr const char *NOTICE =
    "{size=28,color='#ffe7ad'}新区【玄武】现已开启###"
    "亲爱的勇士：###"
    "    江湖风云再起，三大职业整装待发。登录即领新手礼包，七日签到更有稀世神兵相赠！######"
    "{color='#7fe36d'}一、开服七日：$每日登录都有好礼；###"
    "{color='#7fe36d'}二、王城争霸：$今日下战书，明晚八点入主皇宫；###"
    "{color='#7fe36d'}三、世界首领：$每日四次降临，人人有奖。"
    "<UPDATELOG>{size=28,color='#ffe7ad'}更新日志###"
    "1、新增随机取名，起名不再烦恼；###"
    "2、选区界面可查看最近登录的服务器；###"
    "3、聊天中输入@help可查看本地服务器的指令。"
    "<UPDATELOG>{size=26,color='#ffe7ad'}官方有礼，天天相送###"
    "亲爱的勇士，点开主界面的$"
    "{color='#ffe7ad'}【奖励】$，这些好礼正等着你：######"
    "{color='#7fe36d'}每月签到：$每天一份，漏签可补，会员更有双倍；###"
    "{color='#7fe36d'}七日登录：$四天集齐48级套装，第七天再送两千绑定元宝；###"
    "{color='#7fe36d'}在线奖励：$每天四份，在线越久越丰厚；###"
    "{color='#7fe36d'}官方奖励：$新区贺礼，每位角色限领一次。######"
    "{color='#ff6d56'}官方绝不会索要你的密码，请勿轻信陌生人的中奖消息。";

Json channelInfo(Game &, const Query &query) {
    // The port is the one the client names in its query, so the links lead back to the same web
    // service. The game itself listens on another one, which serverList takes from game.port().
    std::string root = "http://127.0.0.1:" + query.text("port") + "/";
    return Json::object({{"errorcode", 1},
                         {"openDownLoad", 1},
                         {"notice", NOTICE},
                         {"serlist_url", root + "servers?v=1"},
                         {"userlogin_url", root + "login?v=1"},
                         {"vsrsion", 1},
                         {"trial_payments", 1},
                         {"areas", Json::array({1, 2})},
                         {"channel_name", ""},
                         {"channel_tag", ""},
                         {"update_url", ""},
                         {"update_switch", 0},
                         {"order_create_url", ""},
                         {"notify_url", ""}});
}

struct ServerRow {
    int id, area;
    const char *name;
    int hot, speed;  // speed 2: under maintenance
};
// All rows lead to the same game, since serverList gives each the same login address; they differ
// in what the client shows. Their areas have to be among those that channelInfo announces, or
// nobody would ask for them.
constexpr ServerRow SERVERS[]{
    {1001, 1, "青龙", 0, 1}, {1002, 1, "白虎", 0, 0}, {1003, 1, "朱雀", 0, 2},
    {1004, 2, "玄武", 1, 1}, {1005, 2, "麒麟", 0, 1},
};

Json serverList(Game &game, const Query &query) {
    std::vector<Json> list;
    for (const ServerRow &server : SERVERS) {
        // An area that no row belongs to gives an empty list and not an error.
        if (server.area != query.number("area")) continue;
        // The id goes out twice, whole and less 1000, so 1004 is also sent as 4. The hot mark
        // likewise fills two fields.
        list.push_back(Json::object({{"server_id", server.id},
                                     {"area", server.area},
                                     {"login_url", "127.0.0.1:" + std::to_string(game.port())},
                                     {"server_name", server.name},
                                     {"serverid", server.id - 1000},
                                     {"session_url", ""},
                                     {"open_status", 1},
                                     {"hot", server.hot},
                                     {"uitag", server.hot},
                                     {"speedtag", server.speed},
                                     {"rename_addr", "http://127.0.0.1:" + query.text("port") + "/rename"},
                                     {"gift_url", "http://127.0.0.1:" + query.text("port") + "/gift"}}));
    }
    return Json::object({{"data", Json::array(list)}});
}

Json signIn(Game &game, const Query &query) {
    std::string account = query.text("uin");
    // In these answers 1 means success, so the refusal of an empty account needs another number.
    if (account.empty()) return Json::object({{"error_code", 2}});
    // Only the sign depends on the account; the user id and the timestamp are the same for
    // everyone.
    return Json::object({{"error_code", 1}, {"sign", game.openSession(account)}, {"user_id", 1}, {"timestamp", 1}});
}

Json rename(Game &game, const Query &query) {
    constexpr int RENAMED = 1, UNKNOWN = -2, TAKEN = -22, REFUSED = -3;
    Character *character = game.characters.find(query.text("oldchr"));
    std::string name = query.text("newchr");
    // A character that doesn't exist and one of another account end in the same status, so the
    // answer doesn't tell them apart.
    bool own = character && character->account == query.text("account");
    // The first condition that holds decides. Ownership has to come first, because it also proves
    // that the character isn't null before its name is read further down. A name that is free and
    // well formed is still refused while the character is found in the world.
    int status = !own                                                                     ? UNKNOWN
                 : isTaken(game.characters, name)                                         ? TAKEN
                 : !isGoodName(name) || game.world.findPerson(character->name) != nullptr ? REFUSED
                                                                                          : RENAMED;
    if (status == RENAMED) {
        // This must run while the character still bears his old name: it gets the old one through
        // him and the new one beside it. After the assignment the old name would be gone.
        giveUpName(game.world, *character, name);
        character->name = name;
    }
    return Json::object({{"status", status}});
}

const WebAnswers rows{
    {"/phone/", channelInfo},
    {"/servers", serverList},
    {"/login", signIn},
    {"/rename", rename},
    {"/varnholt/token.php",
     [](Game &, const Query &) {
         return Json::object({{"ppuserid", 7}});
     }},
    {"/bi/varnholt/setUser.php", [](Game &, const Query &) { return Json::object({}); }},
};

}  // namespace
}  // namespace localserver
