// One row of an event's list as plain data: what it says, what it gives, and what its button sends.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/game/data/Events.h"
#include "app/ui/RewardRow.h"

// A row's layout file, and what it calls its controls.
struct RowLayout {
    const char *file;
    const char *frame, *caption;
    const char *button;  // the ending of "Button_GetReward"
    const char *flags;  // of "Label_GotFlag" and "ImageView_GotFlag"; null: it has none, and its button is always there
};

namespace rowlayout {
inline constexpr RowLayout TWO_CELLS{"interface/UI_Soul_God_AchieveReward_Element_1", "ImageView_listbg_1",
                                     "Label_Requirement", "_1", "_1"};
inline constexpr RowLayout FIVE_CELLS{"interface/UI_ConsumeReward_Elment", "ImageView_listbg_1", "Label_Requirement",
                                      "_1", "_1"};
inline constexpr RowLayout TEN_CELLS{"interface/UI_ConsumeReward_Elment_Big", "ImageView_listbg_1", "Label_Requirement",
                                     "_1", "_1"};
inline constexpr RowLayout RACE{"interface/UI_Soul_God_AchieveReward_Element_2", "ImageView_listbg_1",
                                "Label_Requirement", "_1", "_1"};
inline constexpr RowLayout STRENGTHEN{"interface/UI_Strengthen_Element", "ImageView_listbg", "Label_Requirement", "",
                                      ""};
inline constexpr RowLayout REBATE{"interface/UI_ChargeRebate_Element", "ImageView_listbg_0", "Label_Requirement", "",
                                  ""};
inline constexpr RowLayout EXCHANGE{"interface/UI_NSActivity_Exchange", "ImageView_listbg", nullptr, "", nullptr};
inline constexpr RowLayout RANK{"interface/UI_NSActivity_ChargeRank", "ImageView_listbg", "Label_RequiredChargeRank",
                                "3", ""};
inline constexpr RowLayout POINTS{"interface/UI_NSActivity_ChargeReward", "ImageView_listbg", "Label_ChargePointNum",
                                  "", ""};
inline constexpr RowLayout LEVEL{"interface/UI_NSActivity_LevelReward", "ImageView_listbg", "Label_RequiredLevel", "2",
                                 ""};
}  // namespace rowlayout

struct RewardTier {
    struct Text {
        const char *label;
        std::string text;
    };
    // A row that becomes claimable by itself.
    struct Wait {
        int64_t until = 0;                   // seconds of the clock
        std::optional<int64_t> onlineSince;  // as if all of today's time online had been in one piece
    };

    const RowLayout *layout = &rowlayout::FIVE_CELLS;
    std::string caption = {};
    std::vector<Text> texts = {};                // of the layout's further labels
    std::vector<data::NamedPrize> rewards = {};  // by cell; one without a name leaves its cell out
    ui::RewardState state = ui::RewardState::NotMet;
    std::string command = {};

    std::optional<std::string> gotText = {};  // instead of what its state says
    bool gotMark = true;
    bool sparkles = false;
    bool claimedAtOnce = false;  // looks claimed before the server has answered
    ui::CountStyle counts = ui::CountStyle::Every;
    std::optional<Wait> wait = {};
};
using RewardTiers = std::vector<RewardTier>;

// The rows of a ladder in data::eventLadders, each in the state that `stateOf` gives for its index and need.
using TierState = std::function<ui::RewardState(int index, int need)>;
RewardTiers tiersOf(std::string_view ladder, const RowLayout &layout, const TierState &stateOf);

ui::RewardState sentState(int64_t number);  // 1 claimable, 2 claimed, any other not met
ui::RewardState reachedState(bool reached, bool claimed);
int countClaimable(const RewardTiers &tiers);
int countClaimableDigits(int64_t packedStates, int digits);

// The rows of a top-up ranking. Only the one whose `holders` name is the character's has a button, once it is `over`.
RewardTiers rankingTiers(std::string_view ladder, const std::vector<std::string> &holders, bool over, bool claimed);
