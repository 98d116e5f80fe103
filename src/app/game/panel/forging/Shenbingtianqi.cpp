// The menu under the top bar's button of the divine weapons.

#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/DropDown.h"
#include "app/ui/FadeMsgPanel.h"
#include "engine/ui/Button.h"
#include "native/role/GameRole.h"

namespace {

// One button of the menu, with its pictures for the open and the locked state and the window it
// leads to.
struct Entry {
    const char *button, *open, *locked;
    int level;  // from which it opens
    resmng::PanelKey window;
};
constexpr Entry ENTRIES[]{
    {"Button_shenqi", "#sys2btn_shenqi1.png", "#sys2btn_shenqi2.png", 0, resmng::BOTTOM_ARTIFACT_INFO},
    {"Button_specialring", "#sys2btn_specialring1.png", "#sys2btn_specialring2.png", 0, resmng::TEJIE},
};

class Shenbingtianqi : public ui::DropDown {
public:
    explicit Shenbingtianqi(CloseCallback close) : DropDown(std::move(close), "interface/UI_shenbing") {
        for (const Entry &entry : ENTRIES) {
            // Settled when the menu is built, so a level gained while it is showing changes
            // neither picture nor tap.
            const bool open = role().mLevel >= entry.level;
            view().get<engine::Button>(entry.button)->setNormal(open ? entry.open : entry.locked);
            // The entry may be captured by reference because ENTRIES lasts as long as the program.
            // The cast to void gives both branches of the choice the same type.
            view().onQuietTap(entry.button,
                              [&entry, open] { open ? void(openPanel(entry.window)) : onUnOpenTip(entry); });
        }
    }

private:
    static void onUnOpenTip(const Entry &entry) {
        FadeMsgPanel::show_common_msg(std::to_string(entry.level) + "级开放");
    }
};

// Nothing else here uses this object; it is built at program start and ties the menu to its panel
// key.
const PanelRow row = ui::dropDownRow<Shenbingtianqi>(resmng::SHENQITIANBING);

}  // namespace
