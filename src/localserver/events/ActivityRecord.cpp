#include "localserver/events/ActivityRecord.h"

#include "localserver/Days.h"
#include "localserver/events/News.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

using namespace NetProtocol;

constexpr int SCRIPT_SEED = 1;
constexpr int ACTIVITY_UPDATE = 205;  // among the kinds of list contents

News writeRecord(Player &player) {
    std::vector<std::string> fields(activity::FIELDS, "0");
    for (const ActivityField &row : ActivityFields::all()) fields.at(size_t(row.field)) = row.text(player);
    std::string record = std::to_string(activity::RECORD_MARK);
    for (size_t i = 1; i < fields.size(); ++i) record += activity::SEPARATOR + fields[i];
    return record;
}

// The client asks for it then.
void announceRecord(Player &player, const std::string &) {
    player.send(cNotifyListTalkContent, "", ACTIVITY_UPDATE);
}

void sendRecord(Player &player, uint32_t, const std::string &) {
    player.send(cNotifyPlayerTalk, SCRIPT_SEED, *writeRecord(player));
}

const ActivityFields fields{
    {activity::SERVER_DAY, [](Player &player) { return std::to_string(calendarOf(player).serverDay()); }},
};
// The record is all that the client knows of the new server's event.
const Bulletins bulletins{{"newServer", writeRecord, announceRecord}};
const WordAnswers words{{cReqServerScript, "activity", sendRecord}};

}  // namespace
}  // namespace localserver
