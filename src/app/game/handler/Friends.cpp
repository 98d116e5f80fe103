// The lists of friends, enemies and the blacklist, and the rank charts.
#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/SocialState.h"
#include "app/game/panel/social/RankPanel.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using namespace resmng;

namespace GameClient {

namespace {

// Wire form: text name, int relation, online.
void resFriendChange(Packet &in) {
    const Friend entry{in.read_string(), in.read_int(), in.read_int()};
    if (in.failed()) return;
    if (entry.title < 0) {
        info().friend_list.erase(entry.name);
    } else if (info().friend_list.insert_or_assign(entry.name, entry).second && entry.title == RELATION_ENEMY) {
        info().new_enemy_list.insert(entry.name);
    }
    refreshPanel(BOTTOM_FRIEND_INFO);
    updateNtips(BOTTOM_FRIEND_INFO);
}

// Wire form: int chart, page, count; each: text name, int value, job, likes.
void resRankInfo(Packet &in) {
    const auto [kind, page] = readInts<2>(in);
    std::vector<RankPanel::Row> ranks;
    for (int left = in.readCount(16); left > 0; --left)
        ranks.push_back({in.read_string(), in.read_int(), in.read_int(), in.read_int()});
    if (in.failed()) return;
    if (auto *charts = findPanel<RankPanel>()) charts->update(kind, page, ranks);
}

// Wire form: text name, int likes.
void resRankLike(Packet &in) {
    std::string name = in.read_string();
    const int likes = in.read_int();
    if (in.failed()) return;
    info().setRankLikeStatus(0);
    if (auto *charts = findPanel<RankPanel>()) charts->updateLike(name, likes);
}

void onGetRankLikeStatus(int status, int, const std::string &) {
    info().setRankLikeStatus(status);
}

const Handlers rows{
    {cResFriendChange, resFriendChange},
    {cResFriendFresh, [](Packet &) {}},
    {cResGetChartInfo, resRankInfo},
    {cResChartLike, resRankLike},
};
const ScriptHandlers scripts{
    {scriptmsg::s2c_rank_like_status, onGetRankLikeStatus},
};

}  // namespace

}  // namespace GameClient
