/*
 * Turns a typed line into an action on the server or on one player. wordsOf() splits the line, and
 * runCommand() passes the words to run(), which tries "help", then the server's own commands, then
 * those that features have registered. Feature commands answer with a text and need a player on a
 * map; server commands answer nothing and work on the Game. The overload for a Player passes no
 * Game, so the server's commands are unknown there.
 */
#include "localserver/Console.h"

#include <algorithm>
#include <map>

#include "engine/core/Decimal.h"
#include "localserver/Game.h"
#include "native/net/Protocol.h"

namespace localserver {

namespace {

using namespace NetProtocol;

// --- messages by name

const std::map<std::string_view, int> MESSAGES{
#define MESSAGE(name, id) {#name, id},
#include "native/net/Protocol.def"
};
// The same list is included a second time, now with the macro that turns its script rows into
// pairs of name and id.
const std::map<std::string_view, int> SCRIPT_MESSAGES{
#define SCRIPT_MESSAGE(name, id) {#name, id},
#include "native/net/Protocol.def"
};

// 5 is an int, 5h a short, 5b a byte, 5f a float, "me" the character's id, and anything else a text.
void putField(Packet &packet, const Player &player, const std::string &word) {
    // The last letter may give the type. An empty word has none, and the check for it below also
    // keeps the shortened length from going under zero.
    char type = word.empty() ? ' ' : word.back();
    if (word == "me") {
        packet.write_uint(player.id);
    } else if (auto whole = engine::readDecimal(word)) {
        // By way of 64 bits, so that a number too big for an int keeps its low 32 bits: 4294967295
        // goes out as -1.
        packet.write_int(int32_t(int64_t(*whole)));
    } else if (auto number = engine::readDecimal(word.substr(0, word.size() - !word.empty())); number && type == 'h') {
        // "5h" as a whole is no number, but without its last letter it is 5.
        packet.write_short(int16_t(*number));
    } else if (number && type == 'b') {
        packet.write_ubyte(uint8_t(*number));
    } else if (number && type == 'f') {
        packet.write_float(float(*number));
    } else {
        // Also for a number with another letter behind it: "5x" is sent as it was typed.
        packet.write_string(word);
    }
}

std::string sendMessage(Player &player, const Words &words) {
    auto message = MESSAGES.find(textAt(words, 0));
    if (message == MESSAGES.end()) return "there is no message " + textAt(words, 0);
    Packet packet(message->second);
    // The fields go out in the order typed. Their types and number must suit the message, as
    // nothing here compares them with it.
    for (size_t i = 1; i < words.size(); ++i) putField(packet, player, words[i]);
    player.send(packet);
    return "";
}

std::string sendScriptMessage(Player &player, const Words &words) {
    auto message = SCRIPT_MESSAGES.find(textAt(words, 0));
    if (message == SCRIPT_MESSAGES.end()) return "there is no script message " + textAt(words, 0);
    player.sendScript(scriptmsg::FromServer(message->second), numberAt(words, 1), numberAt(words, 2), textAt(words, 3));
    return "";
}

const Commands commands{
    {"send", "MESSAGE FIELD...", "any message by its name; fields: 5 5h 5b 5f \"a text\" me", sendMessage},
    {"script", "MESSAGE [A] [B] [TEXT]", "a message of the script channel by its name", sendScriptMessage},
    {"alert", "TYPE SUBTYPE TEXT", "a notice; subtype 99 makes the type a data code",
     [](Player &player, const Words &words) -> std::string {
         player.alert(textAt(words, 2), numberAt(words, 0, 1), numberAt(words, 1));
         return "";
     }},
    {"note", "KEY [TEXT]", "what a feature remembers of the character",
     [](Player &player, const Words &words) -> std::string {
         // Features work on open records, so the notes are brought up to date first; otherwise an
         // old text would be shown.
         player.me.noteRecords();
         if (words.size() < 2) return player.me.note(textAt(words, 0));
         // The open record must go, or the next noteRecords() would write its state over the new
         // text. The feature then has to read the note afresh.
         player.me.records.erase(words[0]);
         player.me.setNote(words[0], words[1]);
         return "";
     }},
};

// --- the server itself

struct ServerCommand {
    std::string_view name, arguments, help;
    // Gets the words behind the command's name, as the feature commands do.
    void (*run)(Game &game, const Words &words);
};
// Straight into the world, with a character that was never made and belongs to nobody.
void enterWithoutLogin(Game &game, const Words &words) {
    // Without a connection there is nobody to bring in, and no character is made.
    Session *line = game.newestLine();
    if (!line) return;
    std::string name = "云中客";
    for (int n = 2; game.characters.find(name); ++n) name = "云中客" + std::to_string(n);
    // Numbers out of range do no harm: create() moves level, job and gender to the nearest allowed
    // value.
    const int level = numberAt(words, 0, 1), job = numberAt(words, 1), gender = numberAt(words, 2);
    // The empty account keeps it out of what of() finds for any named account.
    line->enter(game.characters.create("", name, job, gender, level, game.world.random));
}

void returnWithoutLogin(Game &game, const Words &words) {
    Character *character = game.characters.find(textAt(words, 0));
    // An unknown name or a missing line changes nothing, and no answer tells of it.
    if (Session *line = game.newestLine(); line && character) line->enter(*character);
}

// run() goes through these before the feature commands. Those for troubles just set fields of
// game.trouble, so several can be in force together, until "fine" puts all of them back to their
// defaults.
constexpr ServerCommand SERVER_COMMANDS[]{
    {"return", "NAME", "this character enters the world on the newest line", returnWithoutLogin},
    {"enter", "[LEVEL] [JOB] [GENDER]", "a new character enters the world on the newest line", enterWithoutLogin},
    {"close", "[REASON]", "tells all clients that their session is over",
     [](Game &game, const Words &words) {
         game.eachPlayer([&](Player &player) { player.send(cNotifySessionClosed, textAt(words, 0, "closed")); });
     }},
    {"lose", "", "all lines break", [](Game &game, const Words &) { game.loseLines(); }},
    {"slow", "MILLISECONDS", "answers of the game come so late",
     [](Game &game, const Words &words) { game.trouble.delay = numberAt(words, 0, 1000); }},
    {"deaf", "", "requests to the game stay unanswered", [](Game &game, const Words &) { game.trouble.deaf = true; }},
    {"cut", "", "the next packet arrives by half", [](Game &game, const Words &) { game.trouble.cut = true; }},
    {"refuse", "[TIMES]", "characters can't enter so many times",
     [](Game &game, const Words &words) { game.trouble.refusedEntries = numberAt(words, 0, 1); }},
    {"webslow", "MILLISECONDS", "web answers come so late",
     [](Game &game, const Words &words) { game.trouble.webDelay = numberAt(words, 0, 1000); }},
    {"websilent", "", "web requests stay unanswered", [](Game &game, const Words &) { game.trouble.webSilent = true; }},
    {"webgarbage", "", "web answers are no JSON", [](Game &game, const Words &) { game.trouble.webGarbage = true; }},
    {"webwithout", "KEY", "web answers lack this key",
     [](Game &game, const Words &words) { game.trouble.webMissing = textAt(words, 0); }},
    {"fine", "", "all troubles are over", [](Game &game, const Words &) { game.trouble = {}; }},
};

template <class Row>
void addHelp(std::string &help, const Row &row) {
    std::string line = std::string(row.name) + " " + std::string(row.arguments);
    // Pads to 44 columns so that the help texts line up: "close [REASON]" has 14 characters and
    // gets 30 spaces. From 43 characters on, two spaces follow instead.
    line.resize(std::max<size_t>(line.size() + 2, 44), ' ');
    help += line + std::string(row.help) + "\n";
}

std::string helpText(bool aboutServer) {
    // A copy, sorted so that the list doesn't depend on the order in which the commands were
    // registered. The server's commands follow in the order of their table.
    auto own = Commands::all();
    std::sort(own.begin(), own.end(), [](const Command &a, const Command &b) { return a.name < b.name; });
    std::string help;
    for (const Command &command : own) addHelp(help, command);
    if (!aboutServer) return help;
    for (const ServerCommand &command : SERVER_COMMANDS) addHelp(help, command);
    return help;
}

// Either pointer may be null: the game when a player gives the command, the player when nobody is
// in the world. The words are a copy, as the name is taken off them.
std::string run(Game *game, Player *player, Words words) {
    if (words.empty()) return "";
    std::string name = words.front();
    words.erase(words.begin());
    // Answered before the search, so it works without a player, too.
    if (name == "help") return helpText(game != nullptr);

    for (const ServerCommand &command : SERVER_COMMANDS) {
        // Where both tables have a name, the server's command wins, provided there is a Game.
        if (!game || command.name != name) continue;
        command.run(*game, words);
        return "";
    }
    const Command *command = Commands::find([&name](const Command &row) { return row.name == name; });
    // An unknown name is reported even when nobody is in the world.
    if (!command) return "unknown command " + name + "; \"help\" lists them";
    return player && player->map ? command->run(*player, words) : "nobody is in the world";
}

}  // namespace

std::vector<std::string> wordsOf(std::string_view line) {
    std::vector<std::string> words;
    // "quoted" means that spaces belong to the word, "open" that the last word still takes
    // characters.
    bool quoted = false, open = false;
    for (char c : line) {
        if (c == '"') {
            quoted = !quoted;
            // The quotation mark itself begins a word, so "" gives an empty one, which spaces
            // alone can't.
            if (quoted && !open) words.emplace_back();
            // A closing mark leaves the word open, and what follows without a space still joins
            // it: a"b c"d is the one word ab cd. A quotation that isn't closed runs to the end of
            // the line.
            open = quoted || open;
        } else if (c == ' ' && !quoted) {
            open = false;
        } else {
            if (!open) words.emplace_back();
            open = true;
            words.back() += c;
        }
    }
    return words;
}

std::string runCommand(Game &game, const Words &words) {
    // The locked pointer lives until run() has returned, so the player can't vanish during the
    // command. If he is gone already, run() gets null.
    return run(&game, game.latest.lock().get(), words);
}

std::string runCommand(Player &player, const Words &words) {
    return run(nullptr, &player, words);
}

}  // namespace localserver
