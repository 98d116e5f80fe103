// Signing in, and the characters of an account.

#include "localserver/Game.h"
#include "localserver/Names.h"
#include "localserver/Session.h"
#include "localserver/social/Roster.h"
#include "native/net/Protocol.h"
#include "native/shared/SharedValues.h"

namespace localserver {
namespace {

using namespace NetProtocol;
using namespace resmng;

// Serves a session up to the moment its character enters the world. authenticate has to come
// first: it puts the account into the session, and the requests about characters are ignored or
// refused without one. Listing and creating give out each character's seed, which enterGame wants
// back together with the name. A guest may leave the name empty and gets the first character of
// his account.
constexpr size_t MOST_CHARACTERS = 6;
constexpr int DONE = 100, SYSTEM_ERROR = 101, NO_MORE = 102, NAME_TAKEN = 103, NAME_REFUSED = 104;
// The same number as NAME_TAKEN, but in the answer to entering, where it has another meaning.
constexpr int ENTER_FAILED = 103;

// Accounts of this beginning play as guests: without a choice of characters.
bool isGuest(const std::string &account) {
    return begins(account, "guest");
}

void authenticate(Session &session, Packet &in) {
    // The value is not used, but it must be read to reach the text behind it.
    in.read_int();
    session.account = session.game.accountOf(in.read_string());
    if (session.account.empty()) return session.send(cResAuthenticate, int(cResAuthenticateResultErrorSessionIDError));
    // Guests get this message in place of the usual result; their account is already set, so they
    // can enter next.
    if (isGuest(session.account)) return session.send(cNotifyYouKeSessionID, session.account);
    session.send(cResAuthenticate, int(cResAuthenticateResultSucc));
}

void listCharacters(Session &session, Packet &) {
    if (session.account.empty()) return;
    auto own = session.game.characters.of(session.account, session.game.world.random);
    Packet list = Packet::make(cResListCharacter, 0, int(own.size()));
    for (const Character *character : own) {
        list.write_int(character->level).write_int(character->job).write_int(character->gender).write_int(0);
        list.write_string(character->name).write_string(character->seed).write_string("");
    }
    session.send(list);
}

void createCharacter(Session &session, Packet &in) {
    std::string name = in.read_string();
    int job = in.read_int(), gender = in.read_int();
    // One test after all the reads is enough to catch a packet that was too short, which gets no
    // answer.
    if (in.failed() || session.account.empty()) return;

    Characters &characters = session.game.characters;
    engine::Random &random = session.game.world.random;
    bool known = job >= CARRER_ZS && job <= CARRER_DS && (gender == SEX_MALE || gender == SEX_FEMALE);
    // The first reason that applies is told: a full account with a bad name hears NO_MORE, not
    // NAME_REFUSED.
    int result = !known                                                             ? SYSTEM_ERROR
                 : characters.of(session.account, random).size() >= MOST_CHARACTERS ? NO_MORE
                 : !isGoodName(name)                                                ? NAME_REFUSED
                 : isTaken(characters, name)                                        ? NAME_TAKEN
                                                                                    : DONE;
    if (result != DONE) return session.send(cResCreateCharacter, result, "");
    session.send(cResCreateCharacter, DONE, characters.create(session.account, name, job, gender, 1, random).seed);
}

void deleteCharacter(Session &session, Packet &in) {
    Character *character = session.game.characters.find(in.read_string());
    // A character who is in the world right now cannot be deleted, since the session playing him
    // still needs him.
    bool may = character && character->account == session.account && !session.game.world.findPerson(character->name);
    if (may) {
        // The name is given up first, because the character is gone after the removal.
        giveUpName(session.game.world, *character);
        session.game.characters.remove(*character);
    }
    session.send(cResDeleteCharacter, may ? DONE : SYSTEM_ERROR);
}

void enterGame(Session &session, Packet &in) {
    if (session.account.empty()) return;
    std::string name = in.read_string(), seed = in.read_string();
    Characters &characters = session.game.characters;
    Character *character = characters.find(name);
    if (name.empty() && isGuest(session.account)) {
        auto own = characters.of(session.account, session.game.world.random);
        character = own.empty() ? nullptr : own.front();
    }
    // An empty name waives only the seed; the character must still belong to the account.
    bool own = character && character->account == session.account && (name.empty() || character->seed == seed);
    if (!own) {
        session.send(cNotifySessionClosed, "no such character");
        return session.close();
    }
    // Each refusal uses up one: with 2 set, the first two attempts fail and the third gets in. The
    // session stays open for them.
    if (session.game.trouble.refusedEntries > 0) {
        --session.game.trouble.refusedEntries;
        return session.send(cResEnterGame, ENTER_FAILED);  // the client asks again
    }
    // Sent before entering, so the client has its result ahead of anything the world tells it.
    session.send(cResEnterGame, DONE);
    session.enter(*character);
}

const LoginAnswers rows{
    {cReqAuthenticate, authenticate},
    {cReqListCharacter, listCharacters},
    {cReqCreateCharacter, createCharacter},
    {cReqDeleteCharacter, deleteCharacter},
    {cReqEnterGame, enterGame},
    {cReqPing, [](Session &session, Packet &) { session.send(cResPing); }},
    {cReqUpdateTicket, [](Session &, Packet &) {}},
};
// The edition and the device, for a publisher's statistics.
const ScriptAnswers scripts{{scriptmsg::c2s_driver_platform_sdk, [](Player &, int, int, const std::string &) {}}};

}  // namespace
}  // namespace localserver
