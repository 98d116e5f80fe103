// Founding, joining and leading teams.

#include "localserver/social/Teams.h"

#include "localserver/Deeds.h"
#include "localserver/social/Contacts.h"
#include "localserver/social/Roster.h"
#include "localserver/world/Stroller.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int ONLINE = 1, DEAD = 2;                         // a member's state
// The first is the wait in create before attractApplicant runs, the second how long keepPlace
// holds an absent member's place.
constexpr int64_t LONELY_TIME = 8000, PLACE_KEPT = 60'000;  // milliseconds
constexpr const char *TEAM_FULL = "队伍已满", *IN_A_TEAM = "你已经在队伍中", *HAS_A_TEAM = "对方已有队伍";

struct Teams {
    // Map nodes don't move, so a Team pointer stays good while other teams come and go, until its
    // own team is erased.
    std::map<int, Team> byId;
    // Counts up and is never reused, so a delayed call that carries the id of a dissolved team
    // finds nothing. The first team gets 1; dismiss sends 0 for no team.
    int lastId = 0;
    std::map<std::string, std::string> toldHealth;  // the last packet, by player
};

// Delayed calls keep a team's id and look it up here when they run, since the team may be gone by
// then; null says so.
Team *teamWithId(World &world, int id) {
    auto &teams = world.shared<Teams>().byId;
    auto found = teams.find(id);
    return found == teams.end() ? nullptr : &found->second;
}

bool isFull(const Team &team) {
    return team.members.size() >= size_t(Team::MOST_MEMBERS);
}

// --- what the clients are told

Packet membersOf(World &world, const Team &team) {
    // The pick-up flag goes out inverted, and the leader is whoever leads at the moment, which may
    // be a deputy for an absent captain.
    Packet packet = Packet::make(cNotifyGroupInfoChange, team.id, int(!team.freePickUp), team.name(), team.leader(),
                                 int(team.members.size()));
    // The character is looked up rather than the person, because an away member is still listed.
    // The result is used unchecked, so each name in members must belong to a character.
    for (const std::string &name : team.members) packet.write_string(name).write_int(characterNamed(world, name)->job);
    return packet;
}

// The packet carries no names: its entries follow the order of team.members, as in membersOf. A
// member who isn't in the world counts as state 0 with no hp or mp.
Packet healthOf(World &world, const Team &team) {
    Packet packet = Packet::make(cNotifyGroupState, team.id, int(team.members.size()));
    for (const std::string &name : team.members) {
        const Person *member = world.findPerson(name);
        packet.write_int(!member ? 0 : member->alive() ? ONLINE : DEAD);
        packet.write_int(member ? member->hp : 0).write_int(member ? member->mp : 0);
    }
    return packet;
}

// Call this after each change to members, captain, away or freePickUp, once the team is in its new
// state, as it sends what it finds. Members who aren't in the world are skipped.
void tellTeam(World &world, const Team &team) {
    for (const std::string &name : team.members) {
        Person *member = world.findPerson(name);
        if (!member) continue;
        member->map->tell(cNotifyGroupInfo, member->id, team.id, team.name(), team.leader(), int(team.members.size()),
                          Team::MOST_MEMBERS);
        member->hear(membersOf(world, team));
        member->hear(healthOf(world, team));
    }
}

void watchHealth(Player &player) {
    World &world = worldOf(player);
    const Team *team = teamOf(world, player.name);
    if (!team) return;
    Packet health = healthOf(world, *team);
    // A player seen for the first time gets an empty entry here, which differs from the packet, so
    // the first one is sent. After that a tick sends only when some member's state, hp or mp, or
    // the team itself, has changed.
    std::string &told = world.shared<Teams>().toldHealth[player.name];
    if (told == health.bytes()) return;
    told = health.bytes();
    player.send(health);
}

// --- coming and going

Team &found(World &world, const std::string &leader) {
    Teams &teams = world.shared<Teams>();
    Team &team = teams.byId[++teams.lastId];
    team.id = teams.lastId;
    team.captain = leader;
    team.members = {leader};
    return team;
}

// Returns why that can't be, or null.
const char *admit(World &world, Team &team, const std::string &name) {
    if (!world.findPerson(name)) return NOT_ONLINE;
    if (teamOf(world, name)) return HAS_A_TEAM;
    if (isFull(team)) return TEAM_FULL;
    team.invited.erase(name);
    team.applicants.erase(name);
    team.members.push_back(name);
    tellTeam(world, team);
    // The newcomer is already in members, so he gets this line too.
    for (const std::string &member : team.members) alertTo(world, member, name + "加入了队伍");
    return nullptr;
}

// A stroller agrees to everything, after a moment.
void admitSoon(World &world, int teamId, const std::string &name, const std::string &asker) {
    world.after(THINKING_TIME, [&world, teamId, name, asker] {
        Team *team = teamWithId(world, teamId);
        // Whoever has found a team meanwhile is passed over silently, so what admit can still
        // refuse is someone offline or a full team.
        if (!team || teamOf(world, name)) return;
        if (const char *refusal = admit(world, *team, name)) alertTo(world, asker, refusal);
    });
}

// Who still waits for an answer waits for the new leader's.
void askLeader(World &world, const Team &team) {
    const Player *leader = playerNamed(world, team.leader());
    for (const std::string &applicant : team.applicants) {
        if (!world.findPerson(applicant) || teamOf(world, applicant)) continue;
        if (leader) leader->send(cNotifyJoinGroupToLeader, applicant);
        // A stroller has no client to ask, so it takes waiting players in by itself. That happens
        // later, so applicants doesn't change under this loop.
        if (isStroller(team.leader()) && !isStroller(applicant)) admitSoon(world, team.id, applicant, applicant);
    }
}

void handOver(World &world, Team &team, const std::string &name) {
    // An absent captain would at once be replaced by a deputy in Team::leader, so the lead goes
    // only to someone present.
    if (team.away.contains(name)) return alertTo(world, team.leader(), NOT_ONLINE);
    // This moves the captaincy itself: if a deputy hands over, the absent captain comes back as a
    // plain member.
    team.captain = name;
    tellTeam(world, team);
    askLeader(world, team);
}

// Whoever is here comes before those who are away, and a player before those whom the server plays.
const std::string &deputyOf(const Team &team) {
    // Pairs compare their first part first: an away player (false, true) ranks below a present
    // stroller (true, false), and that below a present player (true, true). Among equals the
    // earliest member wins. The team must not be empty, and the result refers into members.
    return *std::ranges::max_element(team.members, {}, [&team](const std::string &name) {
        return std::pair(!team.away.contains(name), !isStroller(name));
    });
}

void dismiss(World &world, Team &team, const std::string &name) {
    // Must be read before anything is removed, because leader() depends on members and away. The
    // name itself must not refer into either of them, as it is used after both erasures.
    const bool led = team.leader() == name;
    std::erase(team.members, name);
    team.away.erase(name);
    if (Person *gone = world.findPerson(name)) {
        gone->map->tell(cNotifyGroupInfo, gone->id, 0, "", "", 0, 0);
        gone->hear(Packet::make(cNotifyGroupInfoChange, 0, 0, "", "", 0));
    }
    if (team.members.empty()) {
        // The last one out dissolves the team. The reference is dead from here on, so neither this
        // function nor its callers may touch the team again.
        world.shared<Teams>().byId.erase(team.id);
        return;
    }
    // Only a departing captain is replaced for good. If a deputy leaves while the captain is away,
    // captain stays and leader() picks the next deputy.
    if (team.captain == name) team.captain = deputyOf(team);
    tellTeam(world, team);
    if (led) askLeader(world, team);
}

// Each absence has its end; who has come back and left again has a later one.
void dismissMissing(World &world, int teamId) {
    Team *team = teamWithId(world, teamId);
    if (!team) return;
    const auto isOver = [&world](const auto &one) { return one.second <= world.now(); };
    // One timer runs for each absence, so one dismissal a call is enough. Say a player leaves at 0
    // and his place ends at 60,000; he returns, then leaves again at 40,000, which sets 100,000.
    // The timer at 60,000 finds nothing over, and the one at 100,000 dismisses him.
    const auto missing = std::ranges::find_if(team->away, isOver);
    // The name is copied because dismiss erases the entry that holds it.
    if (missing != team->away.end()) dismiss(world, *team, std::string(missing->first));
}

void keepPlace(Player &player) {
    World &world = worldOf(player);
    Team *team = teamOf(world, player.name);
    if (!team) return;
    // Read before the absence is noted, since the next line may already pass the lead to a deputy.
    const bool led = team->leader() == player.name;
    team->away[player.name] = world.now() + PLACE_KEPT;
    tellTeam(world, *team);
    if (led) askLeader(world, *team);
    world.after(PLACE_KEPT, [&world, id = team->id] { dismissMissing(world, id); });
}

void comeBack(Player &player) {
    Team *team = teamOf(worldOf(player), player.name);
    if (!team) return;
    // With the absence gone, leader() names the captain again if he is the one returning, so this
    // comes before the clients are told and the waiting applicants are put to him.
    team->away.erase(player.name);
    tellTeam(worldOf(player), *team);
    if (team->leader() == player.name) askLeader(worldOf(player), *team);
}

// Who has waited a while in a team of his own gets a request from a stroller of his map.
void attractApplicant(World &world, int teamId) {
    Team *team = teamWithId(world, teamId);
    // Nothing happens if someone has joined meanwhile, the team is gone or its leader isn't in the
    // world.
    Player *leader = team && team->members.size() == 1 ? playerNamed(world, team->leader()) : nullptr;
    if (!leader) return;
    for (const StrollerRow &row : strollers) {
        const Stroller *stroller = strollerNamed(world, row.name);
        if (!stroller || stroller->map != leader->map || teamOf(world, row.name)) continue;
        // Noted as an ordinary application, so that acceptApplicant will find it. The first
        // suitable stroller asks and the search ends.
        team->applicants.insert(row.name);
        return leader->send(cNotifyJoinGroupToLeader, row.name);
    }
}

// The team that the player leads; null, with an alert, when he leads none.
Team *ledBy(Player &player) {
    Team *team = teamOf(worldOf(player), player.name);
    if (team && team->leader() == player.name) return team;
    player.alert(team ? "需要队长权限" : "你还没有队伍");
    return nullptr;
}

// --- requests

void create(Player &player, Packet &) {
    World &world = worldOf(player);
    if (teamOf(world, player.name)) return player.alert(IN_A_TEAM);
    const Team &team = found(world, player.name);
    tellTeam(world, team);
    // Only teams founded here attract a stroller; those that invite or a command founds don't.
    world.after(LONELY_TIME, [&world, id = team.id] { attractApplicant(world, id); });
}

void leave(Player &player) {
    if (Team *team = teamOf(worldOf(player), player.name)) dismiss(worldOf(player), *team, player.name);
}

// Who has no team founds one by inviting.
void invite(Player &player, Packet &in) {
    World &world = worldOf(player);
    Person *guest = world.findPerson(in.read_string());
    if (!guest || guest == &player) return player.alert(NOT_ONLINE);
    if (teamOf(world, guest->name)) return player.alert(HAS_A_TEAM);
    if (ignores(*guest, player.name)) return player.alert("对方拒绝了你的邀请");
    // Founding waits until the guest has passed the checks above, so a refused invitation leaves
    // no team of one behind. The founder then passes ledBy below, while a plain member is stopped
    // there.
    if (!teamOf(world, player.name)) tellTeam(world, found(world, player.name));
    Team *team = ledBy(player);
    if (!team) return;
    if (isFull(*team)) return player.alert(TEAM_FULL);
    // A stroller needs no entry in invited, as admitSoon goes straight to admit.
    if (isStroller(guest->name)) return admitSoon(world, team->id, guest->name, player.name);
    team->invited.insert(guest->name);
    guest->hear(Packet::make(cNotifyInviteGroupToMember, player.name, team->id));
}

// Wire form: text own name, int team.
void acceptInvitation(Player &player, Packet &in) {
    World &world = worldOf(player);
    // The name is read only to get to the team's id behind it; the sender is known already.
    in.read_string();
    Team *team = teamWithId(world, in.read_int());
    if (teamOf(world, player.name)) return player.alert(IN_A_TEAM);
    // The id comes from the client, so it counts only together with an invitation noted for this
    // player.
    if (!team || !team->invited.contains(player.name)) return player.alert("邀请已失效");
    if (const char *refusal = admit(world, *team, player.name)) return player.alert(refusal);
    // With an absent captain and only strollers present, the lead stays with the captain. A player
    // who joins then becomes deputy at once, and the applications that wait go to him.
    if (team->leader() == player.name) askLeader(world, *team);  // the captain is away
}

void apply(Player &player, Packet &in) {
    World &world = worldOf(player);
    Team *team = teamWithId(world, in.read_int());
    if (teamOf(world, player.name)) return player.alert(IN_A_TEAM);
    if (!team) return player.alert("对方还没有队伍");
    if (isFull(*team)) return player.alert(TEAM_FULL);
    if (isStroller(team->leader())) return admitSoon(world, team->id, player.name, player.name);
    Player *leader = playerNamed(world, team->leader());
    // Strollers were dealt with above, so null means the captain is away and no player is present
    // to stand in for him.
    if (!leader) return player.alert(NOT_ONLINE);
    if (ignores(*leader, player.name)) return player.alert("对方拒绝了你的申请");
    // Kept until he is admitted, so that askLeader can put the application to a later leader as
    // well.
    team->applicants.insert(player.name);
    leader->send(cNotifyJoinGroupToLeader, player.name);
}

void acceptApplicant(Player &player, Packet &in) {
    std::string name = in.read_string();
    Team *team = ledBy(player);
    if (!team) return;
    // The name comes from the client: without this check a leader could pull in someone who never
    // applied.
    if (!team->applicants.contains(name)) return player.alert("申请已失效");
    if (const char *refusal = admit(worldOf(player), *team, name)) player.alert(refusal);
}

// What a leader does to another member.
template <void (*act)(World &, Team &, const std::string &)>
void command(Player &player, Packet &in) {
    std::string name = in.read_string();
    Team *team = ledBy(player);
    if (!team) return;
    // A name in no team gives null, which also differs from team. Since a leader can't name
    // himself, kick never empties the team.
    if (name == player.name || teamOf(worldOf(player), name) != team) return player.alert("对方不是你的队友");
    act(worldOf(player), *team, name);
}

void kick(World &world, Team &team, const std::string &name) {
    dismiss(world, team, name);
    alertTo(world, name, "你已被请离队伍");
}

void switchPickUp(Player &player, Packet &) {
    Team *team = ledBy(player);
    if (!team) return;
    team->freePickUp = !team->freePickUp;
    tellTeam(worldOf(player), *team);
}

void tellAgain(Player &player, Packet &) {
    // The whole team is told again, not just the one who asked.
    if (const Team *team = teamOf(worldOf(player), player.name)) tellTeam(worldOf(player), *team);
}

const Answers rows{
    {cReqCreateGroup, create},
    {cReqLeaveGroup, [](Player &player, Packet &) { leave(player); }},
    {cReqInviteGroup, invite},
    {cReqAgreeInviteGroup, acceptInvitation},
    {cReqJoinGroup, apply},
    {cReqAgreeJoinGroup, acceptApplicant},
    {cReqGroupKickMember, command<kick>},
    {cReqGroupSetLeader, command<handOver>},
    {cReqGroupPickMode, switchPickUp},
    {cRefreshGroupInfo, tellAgain},
};
const Ticks ticks{{watchHealth}};
// These two belong together: keepPlace notes when an absence ends, and comeBack erases it before
// the timer can act on it.
const Farewells farewells{{keepPlace}};
const Greetings greetings{{comeBack}};
// Whoever gives up his name gives up his place.
const NameChanges names{{[](World &world, const Character &character, const std::string &) {
    // Teams hold members by name, and membersOf needs a character for each, so a name given up may
    // not stay in a team.
    if (Team *team = teamOf(world, character.name)) dismiss(world, *team, character.name);
}}};

const Commands commands{
    {"teamwith", "NAME", "a stroller asks to join the character's team, or invites it into his own",
     [](Player &player, const Words &words) -> std::string {
         World &world = worldOf(player);
         std::string name = textAt(words, 0);
         if (!strollerNamed(world, name)) return "no such stroller is in the world";
         if (Team *own = teamOf(world, player.name)) {
             // Entered as if the stroller had applied, so the player's usual answer goes through
             // acceptApplicant.
             own->applicants.insert(name);
             player.send(cNotifyJoinGroupToLeader, name);
             return "";
         }
         if (!teamOf(world, name)) tellTeam(world, found(world, name));
         Team &team = *teamOf(world, name);
         // acceptInvitation looks for this entry. The stroller's team exists by now, as the line
         // before the lookup founds one if needed.
         team.invited.insert(player.name);
         player.send(cNotifyInviteGroupToMember, name, team.id);
         return "";
     }},
};

}  // namespace

const std::string &Team::leader() const {
    // An absent captain is stood in for by a present player, never by a stroller. If captain A is
    // away with player B and stroller C present, B leads; with only C present, A still does. The
    // reference points into the team and must not outlive a change to it.
    return away.contains(captain) && !isStroller(deputyOf(*this)) ? deputyOf(*this) : captain;
}

// Searches all teams and returns the first match, which relies on nobody being in two; create,
// invite and admit check this before they add anyone.
Team *teamOf(World &world, std::string_view member) {
    for (auto &[id, team] : world.shared<Teams>().byId)
        if (std::ranges::find(team.members, member) != team.members.end()) return &team;
    return nullptr;
}

void teamUpStroller(World &world, size_t number) {
    constexpr size_t ROUND = 7, LEADS = 2, FOLLOWERS = 2;  // of every seven, the third leads the next two
    // Number 9 has place 2 and founds a team. Number 10 has place 3 and looks for its leader at 10
    // - 3 + 2 = 9; number 11 finds the same one. Places 0, 1, 5 and 6 stay alone.
    const size_t place = number % ROUND;
    const std::string &name = strollers.rows()[number].name;
    if (place == LEADS) found(world, name);
    if (place <= LEADS || place > LEADS + FOLLOWERS) return;
    Team *team = teamOf(world, strollers.rows()[number - place + LEADS].name);
    // The leader's number must have been handled before its followers', or they find no team and
    // stay alone. They stay out too if a player leads by now.
    if (!team || isFull(*team) || !isStroller(team->leader())) return;
    team->members.push_back(name);
    tellTeam(world, *team);
}

}  // namespace localserver
