// Two connected players, each with a console of his own.
#pragma once

#include "localserver/PlainClient.h"

struct Somebody : PlainClient {
    using PlainClient::PlainClient;

    void join(const std::string &account, size_t role) {
        signIn(account);
        // at() throws if the account has too few roles, so the unchecked index on the next line is
        // in range.
        name = roles.at(role).name;
        enter(roles[role]);
    }
    void command(const std::string &line) { send(NetProtocol::cReqNormalChat, "@" + line); }
    void settle() {
        waitFor([] { return false; }, 0.4);
    }
    int owned(int type) const {
        return int(std::count_if(items.begin(), items.end(), [type](auto &item) { return item.second.first == type; }));
    }
    // Searches the alerts kept so far as well as new ones; where the same text may have come
    // before, clear alerts first.
    bool wasTold(const std::string &text) {
        return waitFor(
            [&] {
                return std::any_of(alerts.begin(), alerts.end(),
                                   [&](auto &alert) { return alert.find(text) != alert.npos; });
            },
            2);
    }

    std::string name;
};

class Together : public testing::Test {
protected:
    Together() { join(); }

    // Serves again after ground.restart(), since it replaces both clients before they sign in.
    void join() {
        he = Somebody(ground);
        she = Somebody(ground);
        he.join("ready1", 0);
        she.join("ready2", 1);
        settle();
    }
    void settle() {
        he.settle();
        she.settle();
        he.settle();
    }

    // She joins the team that he leads.
    void teamUp() {
        he.send(NetProtocol::cReqCreateGroup, 0);
        ASSERT_TRUE(he.await(NetProtocol::cNotifyGroupInfoChange));
        // last must still be the packet just awaited, whose first number is the team that she
        // names.
        she.send(NetProtocol::cReqJoinGroup, he.last.read_int());
        ASSERT_TRUE(he.await(NetProtocol::cNotifyJoinGroupToLeader));
        he.send(NetProtocol::cReqAgreeJoinGroup, she.name);
        ASSERT_TRUE(she.await(NetProtocol::cNotifyGroupState));
    }

    // Stays above the players: members are built in the order of declaration, and both take it in
    // their initialisers.
    Ground ground;
    Somebody he{ground}, she{ground};
};
