// Founding, joining and running a guild.

#include "app/game/data/GuildFounding.h"
#include "engine/core/Utf8.h"
#include "localserver/Days.h"
#include "localserver/Deeds.h"
#include "localserver/Names.h"
#include "localserver/events/News.h"
#include "localserver/social/Guilds.h"
#include "localserver/social/Roster.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/GuildTitles.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

// Runs guilds from their founding to their end. Members and applicants stand in the same list,
// people, and are told apart by title; guildListing finds a person in either role, guildOf only as
// a member. Requests check rights and limits, then change the list through apply, admit, setTitle,
// makeLeader and remove, which also tell the people concerned. Strollers, whom the server plays,
// apply to new guilds and admit applicants by timers, and these look everything up again by name
// when they fire.
constexpr int SLOGAN_LENGTH = 40, NOTICE_LENGTH = 120;  // characters
constexpr int UP = 1, DOWN = 0, OUT = -1;               // changes of a title, beside that to leader
constexpr int FIRST_APPLICANTS = 4;                     // strollers who want to join a new guild
constexpr int64_t APPLICANTS_GAP = 3000, READING_TIME = 3000;
constexpr const char *NO_RIGHT = "权限不足", *IN_A_GUILD = "你已经加入或申请了行会";

// --- what the clients are told

void tellList(const Player &player) {
    World &world = worldOf(player);
    // The count goes ahead of the rows, so the loop must write exactly one row for each guild.
    Packet packet = Packet::make(cResListGuild, int(allGuilds(world).size()));
    for (Guild &guild : allGuilds(world)) {
        const GuildMember *own = guild.find(player.name);
        packet.write_string(guild.name).write_int(guild.memberCount()).write_string(guild.slogan);
        // This needs a character behind every leader; the repair below removes people who have
        // none. The last value is 1 only for a guild to which this player has applied, not for his
        // own.
        packet.write_int(characterNamed(world, guild.leader().name)->level).write_int(own && own->isApplicant());
    }
    player.send(packet);
}

Packet detailsOf(const Guild &guild) {
    return Packet::make(cResGetGuildInfo, guild.name, guild.level, guild.build, guild.nextLevelNeed(),
                        guild.mostMembers(), guild.memberCount(), guild.slogan, guild.notice);
}

Packet peopleOf(World &world, const Guild &guild, int kind) {
    std::vector<GuildMember> people = guild.people;
    // Works on the copy, so the guild keeps its list. The applicants' kind leaves applicants, and
    // any other kind leaves members.
    std::erase_if(people, [kind](auto &person) { return person.isApplicant() != (kind == LIST_TYPE_ENTERING_MEMBER); });
    Packet packet = Packet::make(cResListGuildMember, guild.name, kind, int(people.size()));
    for (const GuildMember &person : people) {
        const Character &character = *characterNamed(world, person.name);
        const int online = world.findPerson(person.name) != nullptr;
        packet.write_string(person.name);
        for (int value : {person.title, online, character.gender, character.job, character.level})
            packet.write_short(int16_t(value));
        packet.write_int(int(person.lastSeen));
    }
    return packet;
}

// Whoever has the board open follows what the others do.
News stateOfGuild(Player &player) {
    World &world = worldOf(player);
    const Guild *guild = guildOf(world, player.name);
    if (!guild) return std::nullopt;
    // Details, members and applicants are chained into one run of bytes, so the board gets them
    // together. An applicant has no guild by guildOf and gets no news.
    Packet state = detailsOf(*guild);
    for (int kind : {LIST_TYPE_REAL_MEMBER, LIST_TYPE_ENTERING_MEMBER}) state.chain(peopleOf(world, *guild, kind));
    return std::string(state.bytes());
}

// To the person, and to those who see the name above his head.
void tellTitle(World &world, const std::string &name) {
    Person *person = world.findPerson(name);
    if (!person) return;
    // Two lookups, because an applicant hears which guild he has applied to, while those around
    // him see a guild name only once he is a member.
    Guild *listing = guildListing(world, name);
    // After a removal nobody lists the person, so he hears an empty name and no title, which
    // clears what he had.
    const int title = listing ? listing->find(name)->title : GUILD_TITLE_NONE;
    Guild *guild = guildOf(world, name);
    person->guild = guild ? guild->name : "";
    person->hear(Packet::make(cNotifyGuildInfo, listing ? listing->name : "", title));
    person->map->tell(Packet::make(cNotifyGhostGuildInfo, person->id, person->guild, guild ? title : 0), person);

    auto *player = dynamic_cast<Player *>(person);
    // Strollers stop here, and so do applicants, for whom guild is null.
    if (!player || !guild) return;
    player->send(detailsOf(*guild));
    player->send(peopleOf(world, *guild, LIST_TYPE_REAL_MEMBER));
    tellContribution(*player, *guild);
}

void tellOfficers(World &world, const Guild &guild, AlertDataCode::Code code, const std::string &applicant) {
    // Officers who are not found as players are passed over; those who come back get the
    // applicants from greet.
    for (const GuildMember &person : guild.people)
        if (Player *officer = person.isOfficer() ? playerNamed(world, person.name) : nullptr)
            officer->data(code, "applicant " + applicant);
}

// Officers see who applies; who is none any more forgets them.
void tellApplicants(World &world, Guild &guild, const std::string &name) {
    // Call this after the change, since the present title decides: a new officer gets every
    // applicant as present, a demoted one gets them all as gone. Somebody already removed is not
    // found and counts as demoted.
    const GuildMember *person = guild.find(name);
    const bool sees = person && person->isOfficer();
    Player *player = playerNamed(world, name);
    for (const GuildMember &other : guild.people)
        if (player && other.isApplicant())
            player->data(sees ? AlertDataCode::GUILD_APPLICANT : AlertDataCode::GUILD_APPLICANT_GONE,
                         "applicant " + other.name);
}

// --- coming and going

void setTitle(World &world, Guild &guild, const std::string &name, int title) {
    // The name must be in the guild, as the result of find is used unchecked. The old rank is
    // noted before it is overwritten, so applicants are sent again only when officer rights come
    // or go, not when an elder becomes leader.
    const bool wasOfficer = guild.find(name)->isOfficer();
    guild.find(name)->title = title;
    tellTitle(world, name);
    if (guild.find(name)->isOfficer() != wasOfficer) tellApplicants(world, guild, name);
}

bool admit(World &world, Guild &guild, const std::string &name) {
    // Looked at again on admission, because the guild can fill up while an application waits: of
    // two applicants for the last place, the second gets false and stays an applicant.
    if (guild.memberCount() >= guild.mostMembers()) return false;
    tellOfficers(world, guild, AlertDataCode::GUILD_APPLICANT_GONE, name);
    setTitle(world, guild, name, GUILD_TITLE_TYPE_NORMAL);
    alertTo(world, name, "你已加入" + guild.name);
    if (Player *player = playerNamed(world, name)) did(*player, "joined a guild");
    return true;
}

// A stroller who leads takes everybody.
void readApplicationSoon(World &world, const std::string &name) {
    // The timer keeps names and no pointers. In the three seconds the guild may have gone, the
    // application may have been withdrawn or answered, or a player may have become leader, and
    // each of these must stop the admission.
    world.after(READING_TIME, [&world, name] {
        Guild *guild = guildListing(world, name);
        if (guild && guild->find(name)->isApplicant() && isStroller(guild->leader().name)) admit(world, *guild, name);
    });
}

void makeLeader(World &world, Guild &guild, const std::string &name) {
    setTitle(world, guild, name, GUILD_TITLE_TYPE_ADMIN);
    // Applications that waited for a player's answer get a reading when a stroller takes over.
    // Under a leader who is no stroller these timers do nothing.
    for (const GuildMember &person : guild.people)
        if (person.isApplicant()) readApplicationSoon(world, person.name);
}

// Whoever is played comes before those whom the server plays, and then the highest in rank.
const std::string &heirOf(const Guild &guild) {
    const auto claim = [](const GuildMember &person) {
        // Pairs compare their first part first, so an ordinary member who is played comes before a
        // stroller who is an elder. Titles only settle ties, which relies on their numbers rising
        // with rank.
        return std::pair(!person.isApplicant() && !isStroller(person.name), person.title);
    };
    // The list must not be empty, or there would be no element to take the name from; remove asks
    // only while members are left.
    return std::ranges::max_element(guild.people, {}, claim)->name;
}

// A leader has an heir; with its last member a guild is gone.
void remove(World &world, Guild &guild, const std::string &name) {
    // A copy, because the entry is erased next and its old title decides the rest. For the same
    // reason name must not be a reference into this guild's own list.
    const GuildMember gone = *guild.find(name);
    std::erase_if(guild.people, [&name](const GuildMember &person) { return person.name == name; });
    if (gone.isApplicant()) tellOfficers(world, guild, AlertDataCode::GUILD_APPLICANT_GONE, name);
    if (gone.isOfficer()) tellApplicants(world, guild, name);
    if (guild.memberCount() == 0) {
        // Erasing the guild ends the life of the reference, so its name and applicants are copied
        // first. The applicants are told afterwards, when tellTitle no longer finds a listing for
        // them. Callers must not use the guild after remove, since it may have been dissolved.
        const Guild dissolved = guild;
        std::erase_if(allGuilds(world), [&dissolved](const Guild &other) { return other.name == dissolved.name; });
        for (const GuildMember &applicant : dissolved.people) tellTitle(world, applicant.name);
    } else if (gone.title == GUILD_TITLE_TYPE_ADMIN) {
        // Held as a copy, since heirOf returns a reference into the guild's list.
        const std::string heir = heirOf(guild);
        makeLeader(world, guild, heir);
        alertTo(world, heir, "你已成为" + guild.name + "的会长");
    }
    tellTitle(world, name);
    if (Player *player = playerNamed(world, name)) tellList(*player);
}

void apply(World &world, Guild &guild, const std::string &name) {
    // Callers check with guildListing first that the name stands nowhere, which keeps a person in
    // one guild at a time.
    guild.people.push_back({name, GUILD_TITLE_TYPE_ENTERING});
    tellTitle(world, name);
    tellOfficers(world, guild, AlertDataCode::GUILD_APPLICANT, name);
    readApplicationSoon(world, name);
}

void attractStrollers(World &world, const std::string &guildName) {
    for (int i = 1; i <= FIRST_APPLICANTS; ++i) {
        // Applications come after 3, 6, 9 and 12 seconds. Each time the first stroller who is in
        // no list applies, and the return keeps it to one; if the guild has gone or no stroller is
        // free, nothing happens.
        world.after(i * APPLICANTS_GAP, [&world, guildName] {
            Guild *guild = guildNamed(world, guildName);
            for (const StrollerRow &stroller : strollers)
                if (guild && !guildListing(world, stroller.name)) return apply(world, *guild, stroller.name);
        });
    }
}

// --- requests

void found(Player &player, Packet &in) {
    World &world = worldOf(player);
    std::string name = in.read_string();
    if (guildListing(world, player.name)) return player.alert(IN_A_GUILD);
    if (!isGoodName(name)) return player.alert("行会名称含有不可使用的字符");
    if (guildNamed(world, name)) return player.alert("该行会名称已被使用");
    if (player.level < data::GUILD_LEVEL_NEEDED)
        return player.alert("创建行会需要" + std::to_string(data::GUILD_LEVEL_NEEDED) + "级");
    if (player.me.gold < data::GUILD_PRICE)
        return player.alert("创建行会需要" + std::to_string(data::GUILD_PRICE) + "金币");
    // Gold is taken after the last check, so a refused founding costs nothing.
    player.pay(GOLD, data::GUILD_PRICE);

    Guild &guild = allGuilds(world).emplace_back();
    guild.name = name;
    // Name and founder must be in place before tellTitle, which finds the guild through them.
    guild.people = {{player.name, GUILD_TITLE_TYPE_ADMIN}};
    tellTitle(world, player.name);
    announce(world, player.name + "创建了行会" + name);
    attractStrollers(world, name);
    did(player, "joined a guild");
}

// Wire form: text guild, int 0 to apply or 1 to take it back.
void join(Player &player, Packet &in) {
    World &world = worldOf(player);
    Guild *guild = guildNamed(world, in.read_string());
    if (!guild) return player.alert("行会不存在");
    if (in.read_int() != 0) {
        const GuildMember *own = guild->find(player.name);
        // Taking back works for applicants only; a member has to go through leave with its
        // conditions for leaders.
        if (own && own->isApplicant()) remove(world, *guild, player.name);
        return;
    }
    if (guildListing(world, player.name)) return player.alert(IN_A_GUILD);
    if (guild->memberCount() >= guild->mostMembers()) return player.alert("行会人数已满");
    apply(world, *guild, player.name);
}

void leave(Player &player, Packet &) {
    Guild *guild = guildListing(worldOf(player), player.name);
    if (!guild) return;
    const bool leads = guild->leader().name == player.name;
    // Applicants do not count as members, so a leader with nobody but applicants may go, and that
    // dissolves the guild.
    if (leads && guild->memberCount() > 1) return player.alert("请先转让会长");
    // The store belongs to the guild and would be lost with it, so a last member has to empty it
    // first.
    if (leads && !guild->store.empty()) return player.alert("行会仓库中还有装备，请先取出");
    remove(worldOf(player), *guild, player.name);
}

// The player's guild, when he is one of its officers; else null, with an alert.
Guild *ruledBy(Player &player) {
    Guild *guild = guildOf(worldOf(player), player.name);
    if (guild && guild->find(player.name)->isOfficer()) return guild;
    player.alert(NO_RIGHT);
    return nullptr;
}

void answerApplicant(Player &officer, Guild &guild, const std::string &name, bool accepted) {
    if (accepted) {
        // If there is no room, the applicant keeps his place in the list and can be accepted
        // later.
        if (!admit(worldOf(officer), guild, name)) officer.alert("行会人数已满");
        for (Player *other : playersOnline(worldOf(officer)))  // to a member their answer would mean a promotion
            if (other != &officer) tellNews(*other);
        return;
    }
    alertTo(worldOf(officer), name, guild.name + "拒绝了你的申请");
    remove(worldOf(officer), guild, name);
}

// Wire form: text guild, text person, int change. Elders admit and expel; titles are the leader's to give.
void changeTitle(Player &player, Packet &in) {
    World &world = worldOf(player);
    // Read only to get to the next field; the guild is looked up from the player himself.
    in.read_string();
    std::string name = in.read_string();
    const int change = in.read_int();
    // A packet that ends too early is dropped without a word, while ruledBy alerts by itself.
    Guild *guild = in.failed() ? nullptr : ruledBy(player);
    if (!guild) return;
    const GuildMember *person = guild->find(name);
    if (!person || name == player.name) return player.alert("对方不在行会中");
    // For an applicant UP means admission, and any other value, even that for leader, is a
    // refusal.
    if (person->isApplicant()) return answerApplicant(player, *guild, name, change == UP);
    if (change == OUT) {
        // Only the leader can demote, so elders cannot expel one another or the leader.
        if (person->isOfficer()) return player.alert("请先将其降职");
        alertTo(world, name, "你已被踢出" + guild->name);
        return remove(world, *guild, name);
    }
    if (guild->leader().name != player.name) return player.alert(NO_RIGHT);
    if (change == GUILD_TITLE_TYPE_ADMIN) {
        // The old leader steps down first, so that there are never two, and becomes an ordinary
        // member, not an elder.
        setTitle(world, *guild, player.name, GUILD_TITLE_TYPE_NORMAL);
        return makeLeader(world, *guild, name);
    }
    if (change != UP && change != DOWN) return;
    // Equal sides mean that the person has the wanted rank already: an elder with UP, or an
    // ordinary member with DOWN.
    if (person->isOfficer() == (change == UP)) return player.alert(change == UP ? "对方已是长老" : "对方已是普通会员");
    setTitle(world, *guild, name, change == UP ? GUILD_TITLE_TYPE_ADV : GUILD_TITLE_TYPE_NORMAL);
}

// Wire form: text guild, slogan, notice.
void saveTexts(Player &player, Packet &in) {
    in.read_string();
    std::string slogan = in.read_string(), notice = in.read_string();
    Guild *guild = in.failed() ? nullptr : ruledBy(player);
    if (!guild) return;
    // Characters are counted, not bytes: a slogan of 40 common Chinese characters takes 120 bytes
    // in UTF-8 and still passes.
    if (engine::utf8::length(slogan) > SLOGAN_LENGTH || engine::utf8::length(notice) > NOTICE_LENGTH)
        return player.alert("内容过长");
    guild->slogan = slogan;
    guild->notice = notice;
    player.send(peopleOf(worldOf(player), *guild, LIST_TYPE_REAL_MEMBER));  // at which his board shows them
}

void raiseLevel(Player &player, int, int, const std::string &) {
    Guild *guild = ruledBy(player);
    if (!guild) return;
    if (guild->level >= Guild::TOP_LEVEL) return player.alert("已达最高行会等级");
    if (guild->build < guild->nextLevelNeed()) return player.alert("行会建设度不足");
    // Paid before the level rises, so that the need subtracted is the one just checked. With 700
    // build points and a need of 500, 200 are carried over.
    guild->build -= guild->nextLevelNeed();
    ++guild->level;
    player.send(detailsOf(*guild));
    tellContribution(player, *guild);
    player.alert("行会升到了" + std::to_string(guild->level) + "级");
}

// Details and people are for members only.
Guild *askedForOwn(Player &player, Packet &in) {
    Guild *guild = guildOf(worldOf(player), player.name);
    // The name is read only for a player who has a guild; otherwise the packet stays unread, and
    // the callers stop at null. The member request reads its kind right after this, so the order
    // matters.
    return guild && guild->name == in.read_string() ? guild : nullptr;
}

void greet(Player &player) {
    World &world = worldOf(player);
    Guild *guild = guildListing(world, player.name);
    if (!guild) return;
    tellTitle(world, player.name);
    // An application still open gets another reading, which leads to admission only if a stroller
    // is leader by then.
    if (guild->find(player.name)->isApplicant()) readApplicationSoon(world, player.name);
    if (guild->find(player.name)->isOfficer()) tellApplicants(world, *guild, player.name);
}

const Answers rows{
    {cReqListGuild, [](Player &player, Packet &) { tellList(player); }},
    {cReqGetGuildInfo,
     [](Player &player, Packet &in) {
         if (const Guild *guild = askedForOwn(player, in)) player.send(detailsOf(*guild));
     }},
    {cReqListGuildMember,
     [](Player &player, Packet &in) {
         if (const Guild *guild = askedForOwn(player, in))
             player.send(peopleOf(worldOf(player), *guild, in.read_int()));
     }},
    {cReqCreateGuild, found},
    {cReqJoinGuild, join},
    {cReqLeaveGuild, leave},
    {cReqChangeGuildMemberTitle, changeTitle},
    {cReqSetGuildInfo, saveTexts},
};
const ScriptAnswers scripts{{scriptmsg::c2s_guild_levelup, raiseLevel}};
const Bulletins bulletins{{"guild", stateOfGuild, asPacket}};
const Greetings greetings{{greet}};
const Farewells farewells{{[](Player &player) {
    // Applicants are stamped as well, since guildListing finds both.
    if (Guild *guild = guildListing(worldOf(player), player.name))
        guild->find(player.name)->lastSeen = calendarOf(player).seconds();
}}};
// A guild without anybody is gone, too.
const Repairs repairs{{[](World &world) {
    // Names are collected first, because remove changes the lists that these loops walk through
    // and may dissolve a guild.
    std::vector<std::string> missing;
    for (const Guild &guild : allGuilds(world))
        for (const GuildMember &person : guild.people)
            if (!characterNamed(world, person.name)) missing.push_back(person.name);
    // The guild is looked up for each name, as an earlier removal may have ended it.
    for (const std::string &name : missing)
        if (Guild *guild = guildListing(world, name)) remove(world, *guild, name);
    // Guilds emptied by remove are gone already; this takes those that had no member to remove,
    // such as one with applicants only.
    std::erase_if(allGuilds(world), [](const Guild &guild) { return guild.memberCount() == 0; });
}}};
const NameChanges names{{[](World &world, const Character &character, const std::string &next) {
    Guild *guild = guildListing(world, character.name);
    if (!guild) return;
    // An empty name takes the character out as if he had left, so a leader gets an heir.
    if (next.empty()) return remove(world, *guild, character.name);
    GuildMember &person = *guild->find(character.name);
    // Changed in place, so title and contribution stay with the person.
    person.name = next;
    if (!person.isApplicant()) return;
    // Officers know applicants by name, so the old name is withdrawn before the new one is
    // announced.
    tellOfficers(world, *guild, AlertDataCode::GUILD_APPLICANT_GONE, character.name);
    tellOfficers(world, *guild, AlertDataCode::GUILD_APPLICANT, next);
}}};

const Commands commands{
    {"guild", "BUILD [POINTS]", "sets the build points of the character's guild, and its own contribution",
     [](Player &player, const Words &words) -> std::string {
         Guild *guild = guildOf(worldOf(player), player.name);
         if (!guild) return "the character is in no guild";
         // A reference, so that the assignment below reaches the member; its present value also
         // stands in when no second number is given.
         int &points = guild->find(player.name)->points;
         guild->build = numberAt(words, 0);
         points = numberAt(words, 1, points);
         tellContribution(player, *guild);
         return "";
     }},
};

}  // namespace
}  // namespace localserver
