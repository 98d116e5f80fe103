/*
 * Turns the result text into labels, with a table that says which rewards each outcome shows. The
 * constructor sets the two fixed icons, binds the button and runs update once. update keeps the
 * outcome's number in stateNum_, which the button sends back as the claim before the panel closes.
 */
#include "app/game/panel/challenges/YbRwardPanel.h"

#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemCell.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Clock.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

struct Result {
    const char *name, *countCaption;
    bool experience, gold, pointsAndTime;  // what it shows
};
// The index is the number under st. Row 0 serves for numbers outside the table.
constexpr Result RESULTS[]{
    {" ", "完成押镖", true, true, true},           {"护送成功", "完成押镖", true, true, true},
    {"镖车被劫", "完成押镖", true, false, true},   {"劫镖成功", "完成劫镖", true, false, false},
    {"护送失败", "完成次数", false, false, false},
};
constexpr int GOLD = 19000, EXPERIENCE = 19001, WAN = 10000;

std::string timeOfDay(int epochSeconds) {
    engine::LocalTime time = engine::Clock::localTime(epochSeconds);
    // 14:05 is handed on as 845 minutes.
    return challenge::minutesText(time.hour * 60 + time.minute);
}

const PanelRow row = panelRow<YbRwardPanel>(YB_REWARD_INFO);
const LastingPanel lasting(YB_REWARD_INFO);

}  // namespace

YbRwardPanel::YbRwardPanel(CloseCallback close, const PanelArgs &text)
    : FeaturePanel(std::move(close), "interface/UI_YaBiao_JieShu") {
    ui::cellIn(*view().part("ImageView_JingYan").get("ImageView_icon")).show({.typeId = EXPERIENCE});
    ui::cellIn(*view().part("ImageView_JinBi").get("ImageView_icon")).show({.typeId = GOLD});
    view().onQuietTap("Button_Ensure", [this] {
        NetSend::to_server(scriptmsg::c2s_yb_get_reward, stateNum_);
        this->close();
    });
    update(text.text(0));
}

void YbRwardPanel::update(const std::string &text) {
    auto values = split1dDic(text, ",", ":");
    // A missing key reads as 0. Asking count first keeps [] from adding an empty entry.
    auto value = [&values](const char *key) { return values.count(key) ? values[key] : "0"; };
    stateNum_ = toNumber(value("st"));
    // Only the row falls back: with st:9 row 0 is shown, yet stateNum_ stays 9, and that is what
    // the button sends.
    const Result &result = RESULTS[stateNum_ > 0 && stateNum_ < std::ssize(RESULTS) ? stateNum_ : 0];
    int experience = toNumber(value("exp"));

    view().setText("Label_ZhuangTai", result.name);
    // Whole units only: 25999 becomes 2w, while exactly 10000 is still written out.
    view().setText("Label_ItemNum5_0",
                   experience > WAN ? std::to_string(experience / WAN) + "w" : std::to_string(experience));
    view().setText("Label_ItemNum5_0_0", value("gld"));
    view().setText("Label_CiShu", result.countCaption);
    view().setText("Label_CiShu_1", value("tm") + "次");
    view().setText("Label_JiangLi_1", value("pct") + "%");
    view().setText("Label_JiFen_1", value("sc"));
    // Without ctm the label keeps its text; the default of 0 would show the epoch's time of day.
    if (values.count("ctm")) view().setText("Label_ShiJian_1", timeOfDay(toNumber(value("ctm"))));

    view().setVisible("ImageView_JingYan", result.experience);
    view().setVisible("ImageView_JinBi", result.gold);
    for (const char *name : {"Label_JiFen", "Label_JiFen_1", "Label_ShiJian", "Label_ShiJian_1"})
        view().setVisible(name, result.pointsAndTime);
}
