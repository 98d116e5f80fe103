// A client without a game: it knows how the messages of the world begin, and can walk, fight and pick up.
#pragma once

#include <gtest/gtest.h>
#include <httplib.h>

#include <deque>
#include <map>
#include <thread>

#include "TemporaryFolder.h"
#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Json.h"
#include "localserver/LocalServer.h"
#include "native/net/Packet.h"
#include "native/net/PacketStream.h"
#include "native/net/Protocol.h"
#include "native/net/Tcp.h"
#include "native/shared/SharedValues.h"

// The server, a clock that stands still until it is advanced, and a folder for the characters.
struct Ground {
    Ground() : files(folder.path) {
        files.addSearchPath("res");
        // The search path must be there before the first server starts.
        restart();
    }
    void restart() {
        // The old server has to be gone before the new one is built; the assignment alone would
        // build the new one first, and both would use the same folder. Folder, files and clock
        // outlive the change, so a new server finds what the old one saved.
        server.reset();
        server = std::make_unique<LocalServer>(LocalServer::Options{.files = files, .clock = clock, .seed = 1});
    }
    void run(double seconds) {
        // Polls after every tenth of a second, so that nothing is leapt over. run(0.1) is exactly
        // one step, on which waitFor() relies; in longer runs rounding may add one.
        for (; seconds > 0; seconds -= 0.1) {
            clock.advance(0.1);
            server->poll();
        }
    }
    // The body of a web service's answer; "" when none came.
    std::string ask(const std::string &address) const {
        // sizeof counts the closing zero too, which makes 8. The search thus starts behind both
        // slashes of the scheme, and the next slash begins the path.
        size_t path = address.find('/', sizeof "http://");
        httplib::Client client(address.substr(0, path));
        // Nobody polls the server during this call, so it must answer without poll(); a read gives
        // up after a second.
        client.set_read_timeout(1);
        auto answer = client.Get(address.substr(path));
        return answer ? answer->body : "";
    }
    engine::Json askJson(const std::string &address) const { return engine::Json::parse(ask(address)); }

    // The order of these members matters: `files` is built from the folder's path, and the server,
    // being last, is destroyed while the clock, files and folder it uses still exist.
    TemporaryFolder folder;
    engine::Files files;
    engine::ManualClock clock{1'700'000'000'400};  // within a second, as for anybody
    std::unique_ptr<LocalServer> server;
};

class PlainClient {
public:
    // Somebody or something seen on the map. find() passes over whatever has no hp, so an item on
    // the ground gets hp 1.
    struct Ghost {
        int kind = 0, x = 0, y = 0, hp = 0, owner = 0;
        std::string name;
    };
    struct Role {
        int level;
        std::string name, seed;
    };

    // `line` stays null until signIn(), so nothing can be sent or awaited before that.
    explicit PlainClient(Ground &ground) : ground(&ground) {}

    // Through the web services to the list of characters.
    void signIn(const std::string &account) {
        // Each answer leads to the next: the channel names the addresses of the server list and of
        // the login, the list names the game server, and the login gives the sign with which the
        // game connection authenticates.
        auto channel = ground->askJson(ground->server->services() + "phone/?s=common/channel_info");
        auto servers = ground->askJson(channel["serlist_url"].text() + "&area=1")["data"].items();
        ASSERT_FALSE(servers.empty());
        std::string address = servers[0]["login_url"].text();
        auto session = ground->askJson(channel["userlogin_url"].text() + "&uin=" + account);

        // The loopback host and its colon take ten characters; the port follows them.
        line = std::make_unique<PacketStream>(TcpTransport::dial("127.0.0.1", std::stoi(address.substr(10))));
        send(NetProtocol::cReqAuthenticate, 101, session["sign"].text(), 0, 11);
        ASSERT_TRUE(await(NetProtocol::cResAuthenticate));
        ASSERT_EQ(last.read_int(), 100);
        send(NetProtocol::cReqListCharacter, 0);
        ASSERT_TRUE(await(NetProtocol::cResListCharacter));
    }
    void enter(const Role &role) {
        send(NetProtocol::cReqEnterGame, role.name, role.seed);
        ASSERT_TRUE(await(NetProtocol::cNotifyChangeCombatGS));
    }

    template <class... Fields>
    void send(NetProtocol::Message message, const Fields &...fields) {
        line->send(Packet::make(message, fields...));
    }

    // Lets time go on until this message came; it is `last` then, read position at its first field.
    bool await(NetProtocol::Message message, double seconds = 10) {
        // Matches only the first message of a packet. Those chained behind it are read by handle()
        // but do not set `came`.
        return waitFor([&] { return came == message; }, seconds);
    }
    template <class Condition>
    bool waitFor(Condition condition, double seconds = 10) {
        // The seconds are those of the server's clock: 10 make 100 rounds, which in real time need
        // little more than their short sleeps.
        for (int i = 0; i < int(seconds * 10); ++i) {
            ground->run(0.1);
            line->pump();
            while (line->next(packet)) {
                came = packet.read_short();
                // Copied before handle() reads on in `packet`, so the caller finds the fields of
                // `last` untouched. The condition comes after handle() and sees hp, map and the
                // rest already up to date; later packets wait in `line` for the next call.
                last = packet;
                handle();
                if (condition()) return true;
            }
            // Otherwise a message of an earlier round would satisfy await() again. The condition
            // is asked once more because it may depend on the clock or the server and not on a
            // message.
            came = 0;
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::microseconds(200));  // for the sockets
        }
        return false;
    }
    bool lost() { return line->state() == Transport::State::Lost; }

    void walkTo(int toX, int toY) {
        std::string from = map;
        // Ends at the goal, on another map, or after 200 steps.
        for (int i = 0; i < 200 && map == from && (x != toX || y != toY); ++i) {
            // One step towards the goal on each axis, with no way round obstacles: from (10, 10)
            // to (13, 8) it goes to (11, 9), (12, 8) and (13, 8), in directions 1, 1 and 2.
            int dx = (toX > x) - (toX < x), dy = (toY > y) - (toY < y);
            static const std::map<std::pair<int, int>, int> DIRECTIONS{{{0, -1}, 0}, {{1, -1}, 1}, {{1, 0}, 2},
                                                                       {{1, 1}, 3},  {{0, 1}, 4},  {{-1, 1}, 5},
                                                                       {{-1, 0}, 6}, {{-1, -1}, 7}};
            send(NetProtocol::cReqWalk, DIRECTIONS.at({dx, dy}), x + dx, y + dy);
            ASSERT_TRUE(await(NetProtocol::cResWalk));
            ASSERT_EQ(last.read_int(), 0) << "refused at " << x << " " << y;
            // Counted here, since read() takes a walk message for the ghosts alone; a map entry or
            // forced move that arrives later overrides it.
            x += dx, y += dy;
            waitFor([] { return false; }, 0.2);  // perhaps a portal's map entry
        }
    }
    // The lowest id that fits, or 0 if there is none; an empty name fits everybody.
    uint32_t find(int kind, const std::string &name = "") const {
        for (const auto &[id, ghost] : ghosts)
            if (ghost.kind == kind && ghost.hp > 0 && (name.empty() || ghost.name == name)) return id;
        return 0;
    }

    Ground *ground;
    std::unique_ptr<PacketStream> line;
    int came = 0;  // the message in `last`
    Packet packet, last;

    std::vector<Role> roles;
    uint32_t id = 0;
    int hp = 0, maxHp = 0, level = 0, exp = 0, gold = 0, ingots = 0, x = 0, y = 0;
    int task = 0;  // state of the main line: ten times the step, and 1 offered, 2 accepted, 3 done
    std::string map;
    std::map<uint32_t, Ghost> ghosts;
    std::map<std::string, std::pair<int, int>> portals;  // by where they lead
    std::map<int, std::pair<int, int>> items;            // position: type, count
    std::vector<std::string> alerts;

private:
    // Messages that travel several in a packet are read to their end; of the others the rest is dropped.
    void handle() {
        using namespace NetProtocol;
        for (int message = came; message;) {
            read(message);
            // The mark and the next message's number take two bytes each, so another message needs
            // more than four. After drop() nothing is left and the chain ends.
            bool goesOn = packet.byteAvailables() > 4 && packet.read_short() == MSG_CHAIN_MARK;
            message = goesOn ? packet.read_short() : 0;
        }
    }
    void skip(int ints) {
        while (ints-- > 0) packet.read_int();
    }
    // A case that returns must have read its message to the last field, because the next one may
    // begin right there; a wrong count in a skip() would garble all that follows. A case that
    // breaks off may stop early, as drop() discards the rest.
    void read(int message) {
        using namespace NetProtocol;
        switch (message) {
            case cResListCharacter: {
                skip(1);
                for (int n = packet.read_int(); n > 0; --n) {
                    int level = packet.read_int();
                    skip(3);
                    // Declarators are evaluated from left to right, unlike the arguments of a
                    // call, so the reads keep the order of the packet.
                    std::string name = packet.read_string(), seed = packet.read_string();
                    packet.read_string();
                    roles.push_back({level, name, seed});
                }
                return;
            }
            case cNotifyCharacterLoad: {
                packet.read_string(), packet.read_string();
                id = packet.read_uint();
                skip(7);
                exp = packet.read_int(), level = packet.read_int(), hp = packet.read_int(), maxHp = packet.read_int();
                break;
            }
            case cNotifyItemChange: {
                int position = packet.read_int(), type = packet.read_int();
                skip(4);
                for (int i = 0; i < 11; ++i) packet.read_short();
                skip(1);
                for (int i = 0; i < 3; ++i) packet.read_short();
                skip(2);
                int count = packet.read_int();
                skip(1);
                packet.read_string();
                skip(5);
                // Type 0 empties the position. The unused pair merely gives both branches of the
                // choice a common type.
                type ? items[position] = {type, count} : (items.erase(position), std::pair<int, int>());
                return;
            }
            case cNotifySkillChange:
                return skip(5);
            case cNotifySkillDesp:
                return skip(9);
            case cNotifyMapEnter: {
                map = packet.read_string();
                x = packet.read_int(), y = packet.read_int();
                // Ghosts and portals belong to the map just left; the items are carried along and
                // stay.
                ghosts.clear(), portals.clear();
                break;
            }
            case cNotifyMapConn: {
                packet.read_string();
                std::string to = packet.read_string();
                packet.read_string();
                int portalX = packet.read_int(), portalY = packet.read_int();
                // Of two portals that lead to the same map, the later one replaces the earlier.
                portals[to] = {portalX, portalY};
                break;
            }
            case cNotifyWalk: {
                int toX = packet.read_int();
                skip(1);
                uint32_t actor = packet.read_uint();
                int toY = packet.read_int();
                // Without the check, [] would create a nameless ghost for an actor not yet met.
                if (ghosts.contains(actor)) ghosts[actor].x = toX, ghosts[actor].y = toY;
                return;
            }
            case cNotifyMapMeet: {
                uint32_t actor = packet.read_uint();
                Ghost &ghost = ghosts[actor];
                ghost.kind = packet.read_int();
                ghost.name = packet.read_string();
                ghost.x = packet.read_int(), ghost.y = packet.read_int();
                skip(1);
                // Items on the ground have a shorter layout, without hit points, so the kind
                // decides how many fields precede the owner.
                if (ghost.kind == resmng::GHOST_TYPE_MAP_ITEM) {
                    skip(3);
                    ghost.owner = packet.read_int();
                    ghost.hp = 1;
                } else {
                    skip(5);
                    ghost.hp = packet.read_int();
                    skip(3);
                    ghost.owner = packet.read_int();
                }
                return skip(1);
            }
            case cNotifyMapBye:
                ghosts.erase(packet.read_uint());
                break;
            case cNotifyForceMove: {
                // For anybody else the coordinates stay unread, and drop() takes them.
                if (packet.read_uint() == id) x = packet.read_int(), y = packet.read_int();
                break;
            }
            case cNotifyInjury: {
                uint32_t actor = packet.read_uint();
                int left = packet.read_int();
                actor == id ? hp = left : ghosts[actor].hp = left;
                break;
            }
            case cNotifyHPMPChange:
                if (uint32_t(packet.read_int()) == id) hp = packet.read_int();
                break;
            case cNotifyTaskChange:
                skip(2);
                task = packet.read_short();
                break;
            case cNotifyGameMoneyChange:
                gold = packet.read_int();
                skip(3);
                ingots = packet.read_int();
                break;
            case cNotifyExpChange:
                exp = packet.read_int();
                break;
            case cNotifyLevelChange:
                level = packet.read_int();
                break;
            case cNotifyAlert: {
                skip(2);
                alerts.push_back(packet.read_string());
                break;
            }
        }
        packet.drop();
    }
};
