/*
 * Asks for the overlords as soon as it is made, and when showRank gets the text, sorts its records
 * by place, mending names that hold a comma, and draws a row for each.
 */
#include "app/game/panel/challenges/YanwuRankPanel.h"

#include <map>

#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/protocol/NetSend.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

// A piece without a place is the rest of a name that has a comma, unless its record was whole already.
std::map<int, std::string> byPlace(const std::string &text) {
    std::map<int, std::string> records;
    // std::map does not move its elements, so this stays valid while others are added.
    std::string *last = nullptr;
    // "1=A,B&3,2=C&1" falls into three pieces; "B&3" is joined to "A", which has no & yet, and
    // place 1 becomes "A,B&3". A place told twice keeps the later record.
    for (const std::string &piece : split(text, ",")) {
        challenge::NamedFields pair(piece, "=", 2, 1);
        if (pair.count() == 2 && pair.num(0) > 0) {
            last = &(records[pair.num(0)] = pair.text(1));
        } else if (last && last->find('&') == last->npos) {
            *last += "," + piece;
        }
    }
    return records;
}

}  // namespace

YanwuRankPanel::YanwuRankPanel()
    : Popup("interface/UI_TournamentOverlord", Outside::Nothing, "Button_CloseWin"),
      rows_(view().get<engine::ListView>("ListView__RankingList"),
            ui::LayoutView("interface/UI_TournamentOverlordList").root()) {
    NetSend::to_server(scriptmsg::c2s_yanwu_masterinfo);
}

void YanwuRankPanel::showRank(const std::string &text) {
    std::map<int, std::string> records = byPlace(text);
    // Places 1, 2 and 4 give 2 rows.
    int count = 0;
    while (records.count(count + 1)) ++count;
    rows_.setEmptyText("霸主虚位以待");
    rows_.fill(size_t(count), [&](int i, const ui::LayoutView &row) {
        challenge::NamedFields overlord(records[i + 1], "&", 2, 0);
        row.setText("Label_Name", overlord.text(0));
        row.setText("Label_WinNum", overlord.num(1));
    });
}
