// Who signs in, on which server and with which characters. It outlives every screen and character; only
// forgetAccount() ends a login.
//
// The road into the game: the login screen fills in the account and the server, LoginGame() asks for a session and
// connects, the server lists the characters (handler/Login.cpp), one is chosen or made, and the loading screen enters.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "native/shared/SharedValues.h"

namespace engine {
class Json;
}

// A character of the account.
struct RoleEntry {
    int level = 1;
    int job = resmng::CARRER_ZS, gender = resmng::SEX_MALE;
    int online = 0;
    std::string name, seedname;  // the server's key of the character
};

enum SpeedTag : int { SERVER_BUSY = 0, SERVER_SMOOTH = 1, SERVER_MAINTAINED = 2 };

// A game server, as the centre service lists it.
struct ServerEntry {
    int server_id = 0, area_id = 0;  // servers are grouped in areas
    int serverid = 0;                // its number for players
    std::string name, ip;
    int port = 0;
    bool hot = false, isNew = false;  // recommended; marked in the list
    int speedtag = SERVER_SMOOTH;
    std::string rename_addr, gift_url;  // addresses of its services

    explicit ServerEntry(const engine::Json &row);
};

class LoginController {
public:
    using Servers = std::map<int, ServerEntry>;  // by server_id

    static LoginController &getInstance();

    // --- the account
    std::string _login_account;  // "": none yet. A guest's is the session's id: it is never stored or reported
    bool _youke_flag = false;    // a guest
    std::string _login_sign;     // of the session; never logged
    bool isSignedIn = false;     // the game server has accepted the session: characters can enter
    std::vector<RoleEntry> _role_list;
    // The server's answers don't say which request they mean. Once a second one of a kind is under way, only a new
    // list of characters tells what came of them.
    struct Unanswered {
        int count = 0;
        bool several = false;

        void ask() { several = count++ > 0; }
        bool answerMeansTheLast() {
            count = std::max(0, count - 1);
            return !several;
        }
    } creations, deletions;
    RoleEntry newRole;  // the one that the server was last asked to make

    // What the publisher's platform is told at the next login screen, which reads and clears both.
    bool IsAlreadyLogin = false;  // its account is still signed in
    bool IsNeedReLogin = false;   // the player wants another account

    // --- the chosen server
    int _login_server_id = 0;  // 0: none
    int _login_area = 0, _login_speedtag = SERVER_SMOOTH;
    std::string _login_server_name, _login_server_ip;
    int _login_server_port = 0;
    std::string _rename_addr, _gift_url;
    void setServer(const ServerEntry &server);

    // --- what the centre service says about this channel
    int channel_congzi_ = 0;       // 0: nobody can top up
    bool trial_payments_ = false;  // its servers give ingots without money
    std::string notice_;           // for GameNoticePanel
    std::string serlist_url_, userlogin_url_;
    std::vector<int> area_tbl;  // ascending
    int target_area = 1;        // the one to show first
    void setChannelInfo(const engine::Json &answer);
    int getChannelCongzi() const { return channel_congzi_; }

    // --- the servers that were loaded so far
    // Takes a list and returns the server to recommend of it, or null. The chosen server stays, with what is new of it.
    const ServerEntry *SetServerListWaiBu(const engine::Json &list, int area);
    const Servers *GetServerList(int area) const;  // null: not loaded
    const ServerEntry *genServerInfo(int area, int server) const;
    void clearServerList(int area) { _server_list.erase(area); }

    // --- signing in
    // Covers the login screen until the characters come, or until the player has read why they don't. False: refused.
    bool LoginGame();
    void lookForServer();  // it doesn't answer: perhaps it was started anew, and the list has its new address
    void onLoginFailed(const std::string &reason = {});
    void forgetAccount();

private:
    void store() const;

    std::map<int, Servers> _server_list;  // by area
};

// Where the last logins went: "" for the last one, "_b" for the one before.
struct LastServer {
    std::string name;
    int area = 0, id = 0;

    explicit LastServer(const char *which = "");
    const ServerEntry *find() const;  // null: gone, or its area is not loaded
};
