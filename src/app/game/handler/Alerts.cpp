// Info alerts: messages to the player, each shown where its type says, and the data codes of PushTable.h.
#include <map>
#include <stdexcept>

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Popups.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/core/Log.h"
#include "native/model/HtmlParser.h"
#include "native/net/Protocol.h"
#include "native/role/OptionGroups.h"
#include "native/world/UserData.h"

using namespace resmng;

namespace GameClient {

namespace {

// --- messages

enum Place : int { TOAST = 1, CHAT = 2, ROLL = 4, QUEUE = 8, MIDDLE = 16, SIMPLE = 32 };

constexpr int ANNOUNCEMENT = 98;  // subtype

// The first row that fits a message says where it is shown. A type fits when its remainder by `modulus` is `type`.
struct DisplayRule {
    // With modulus 100, a type of 110 leaves 10 and so fits a row whose type is 10; the places of
    // the row are Place flags joined with |.
    int modulus, type, subtype, places;
};
// EXACT is 0, which can't be a divisor, so placesOf has to test for it before it takes a
// remainder.
constexpr int EXACT = 0, ANY = -1;
// Order matters, since the first fit wins. 110 must stand before the row {100, 10}, or 110 % 100 =
// 10 would send it to the chat; 1 must stand before {10, 1}, or it would be a chat line too. Type
// 10 without the announcement subtype falls through to {100, 10} and is only chat.
constexpr DisplayRule DISPLAY_RULES[] = {
    {EXACT, 10, ANNOUNCEMENT, ROLL | CHAT},
    {EXACT, 15, ANNOUNCEMENT, QUEUE},
    {EXACT, 16, ANNOUNCEMENT, QUEUE | CHAT},
    {EXACT, 1, ANY, TOAST},
    {10, 1, ANY, TOAST | CHAT},
    {EXACT, 110, ANY, TOAST},
    {100, 10, ANY, CHAT},
    {1000, 100, ANY, MIDDLE},
    {10000, 1000, ANY, TOAST},
    {100000, 10000, ANY, ROLL},
    {1000000, 100000, ANY, TOAST},
    {100, 20, ANY, SIMPLE},
};

// Gives the flags of the first row that fits, or 0 when none does, as for type 15 with a subtype
// other than ANNOUNCEMENT. notifyAlert then shows nothing.
int placesOf(int type, int subtype) {
    for (const DisplayRule &rule : DISPLAY_RULES) {
        bool fits = (rule.modulus == EXACT ? type : type % rule.modulus) == rule.type;
        if (fits && (rule.subtype == ANY || rule.subtype == subtype)) return rule.places;
    }
    return 0;
}

// Each flag is tested by itself, so one text can go to several places: ROLL | CHAT rolls it and
// also writes it to the chat.
void show(int places, const std::string &text) {
    if (places & TOAST) FadeMsgPanel::show_common_msg(text);
    if (places & MIDDLE) FadeMsgPanel::show_middle_msg(text);
    if (places & SIMPLE) FadeMsgPanel::show_simple_middle_msg(text);
    if (places & ROLL) info().addRollMsg(text);
    if (places & QUEUE) {
        // The text has to be in the queue before the HUD is told to show it.
        info().fade_out_msg.pushBack(text);
        hud(&GameUILayer::showFadeMsg);
    }
    if (places & CHAT) addToChat(cChatSystem, text);
}

// --- data codes

std::map<int, AlertRow> &codes() {
    // Built at the first call, because the AlertCodes objects of several files fill it during
    // start-up, in an order that the language leaves open between files.
    static std::map<int, AlertRow> codes;
    return codes;
}

// Stores first and tells afterwards, in the order of the row, so that whatever a Tell redraws
// reads the new value. A code without a row is logged and dropped.
void take(int code, const std::string &text) {
    auto found = codes().find(code);
    if (found == codes().end()) return engine::logInfo("alert code %d: nobody takes it", code);
    found->second.store(text);
    for (const Tell &tell : found->second.tell) tell();
}

// Wire form: int type, subtype, text.
void notifyAlert(Packet &in) {
    int type = in.read_int(), subtype = in.read_int();
    std::string text = in.read_string();
    // One check after all the reads is enough: a packet that ended early is dropped before any
    // part of it is used.
    if (in.failed()) return;
    // For data the type is the code of a row, and the text goes on as it came, with its format
    // marks.
    if (subtype == ALERT_DATA_SUBTYPE) return take(type, text);

    int places = placesOf(type, subtype);
    if (places != 0) show(places, HtmlParser::removeTextFormat(text));
    // Only a message shown at SIMPLE and nowhere else, such as type 120 (120 % 100 = 20), moves
    // the player in or out of the safe area; the subtype itself is the value kept.
    if (places == SIMPLE && (subtype == LEAVE_SAFE_AREA || subtype == ENTER_SAFE_AREA))
        info().getUserData().setBGroup(SAFE_AREA, subtype);
}

const Handlers rows{{NetProtocol::cNotifyAlert, notifyAlert}};

}  // namespace

// Reads both forms of a list. "3,5" gives 3 and 5; a table that has only the value 7 at key 3
// gives 0, 0, 7, since gaps are filled with zeros. Callers that need a fixed length resize the
// result.
std::vector<int> numbers(Text text) {
    // Bounds the keys, as the largest one decides how long the list grows.
    constexpr double MOST = 1000;
    std::vector<int> numbers;
    if (text.find('{') == std::string::npos) {
        if (!text.empty())
            for (const std::string &word : split(text, ",")) numbers.push_back(toNumber(word));
        return numbers;
    }
    LiteralValue list = unserialize(text);
    if (!list.isTable()) return numbers;
    for (const auto &[key, value] : list.table()->entries()) {
        const double *position = std::get_if<double>(&key);
        if (!position || *position < 1 || *position > MOST) continue;
        // Entries may come in any order: the list grows for a larger key and never shrinks for a
        // smaller one.
        numbers.resize(std::max(numbers.size(), size_t(*position)));
        numbers[size_t(*position) - 1] = value->integer();
    }
    return numbers;
}

// Runs during start-up for the tables at namespace scope. A code may have one row across all
// files; a second one throws, which at that point ends the program.
AlertCodes::AlertCodes(std::initializer_list<AlertRow> rows) {
    for (const AlertRow &row : rows)
        if (!codes().emplace(row.code, row).second)
            throw std::logic_error("two rows for alert code " + std::to_string(row.code));
}

}  // namespace GameClient
