/*
 * Turns the city lord's texts into values and readable lines, without any state. The info text is
 * cut at commas and then at equals signs into a map, while a record is cut at dollar signs.
 */
#include "app/game/wcbz/WcbzTexts.h"

#include "app/game/model/ChatMarkup.h"
#include "app/resmng/Texts.h"

using resmng::Fields;
using resmng::toNumber;

namespace {

bool replaces(const std::string &key, const std::string &value, const std::string &known) {
    if (key == "mwp" || key == "mdp") return toNumber(value) > toNumber(known);
    return key == "acted" && chancesIn(value) < chancesIn(known);
}

}  // namespace

std::map<std::string, std::string> readWcbzInfo(std::string_view text) {
    std::map<std::string, std::string> values;
    for (const std::string &entry : resmng::split(text, ",")) {
        const Fields pair(entry, "=");
        auto [known, fresh] = values.try_emplace(pair.text(0), pair.text(1));
        // After "mwp=3" a second "mwp=5" wins; after "acted=7/10" a second "acted=9/10" does not.
        if (!fresh && replaces(known->first, pair.text(1), known->second)) known->second = pair.text(1);
    }
    return values;
}

int chancesIn(std::string_view acted) {
    return Fields(acted, "/").num(0);
}

// The fields are read from the right: a name may hold the separator.
std::string wcbzRecordLine(const std::string &record) {
    const Fields fields(record, "$");
    if (fields.count() < 4 || fields.big(-1, -1) < 0) return "";
    const std::string &kind = fields.text(-3), &time = fields.text(-2), &amount = fields.text(-1);
    // "a$b$w$12:00$640000" has 18 characters; taking off 1, 5 and 6 for the last three fields and
    // 3 for the separators leaves 3, the name "a$b".
    const std::string name = record.substr(0, record.size() - kind.size() - time.size() - amount.size() - 3);
    const bool despised = kind == "d";
    return ChatMarkup::oneLine(time + "  " + name + "进行了" + (despised ? "鄙视" : "膜拜") + "，获得了" + amount +
                               (despised ? "金币" : "经验"));
}
