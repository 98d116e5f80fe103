/*
 * Fills the titles' layout: the player's name and points, the figure, a row for each title, and
 * the details of the chosen one. Each row's tap handler calls select(), which moves the focus and
 * rewrites the details. Nothing is kept between calls, so a changed level needs the whole content
 * filled again.
 */
#include "app/game/panel/rewards/AchievementTitles.h"

#include "app/game/data/Titles.h"
#include "app/game/model/UserDataInfo.h"
#include "app/ui/RowList.h"
#include "app/ui/TryOnFigure.h"
#include "native/role/GameRole.h"

namespace {

constexpr engine::Color UNLOCKED{255, 241, 0}, LOCKED{255, 0, 0};

void select(const ui::LayoutView &content, const data::AchievementTitle &title, int level) {
    // The row is found by id, which works only while the ids run from 1 in the order of the rows.
    if (auto *list = content.get<engine::ListView>("ListView_AchieveTitles"))
        for (int i = 0; i < list->count(); ++i)
            if (auto *button = ui::LayoutView(list->row(i)).get("Button_AchieveTitleBtn"))
                button->setFocused(i + 1 == title.id);
    content.setText("Label_AchieveTitle", title.name);
    content.setText("Label_ConditionDesc", title.need);
    content.setColor("Label_ConditionDesc", title.id <= level ? UNLOCKED : LOCKED);
    for (size_t i = 0; i < title.add.size(); ++i) content.setText("Label_Buff" + std::to_string(i + 1), title.add[i]);
}

}  // namespace

void showAchievementTitles(const ui::LayoutView &content, int points, int level, ui::TapOptions taps) {
    content.setText("Label_RoleName", role().mName);
    content.setText("Label_AchievePointNum", points);
    if (engine::Widget *place = content.get("Panel_model")) ui::figureIn(*place)->showPower(false);

    ui::RowList rows(content.get<engine::ListView>("ListView_AchieveTitles"),
                     ui::LayoutView("interface/UI_AchieveTitle_Btn").root());
    rows.fill(data::propAchieve.size(), [&](int i, const ui::LayoutView &row) {
        const data::AchievementTitle &title = data::propAchieve.rows()[size_t(i)];
        row.setText("Label_TitleDesc", title.name);
        row.setVisible("ImageView_TitleFlag", title.id <= level);
        // Holds the root instead of `content`, a reference that may be gone when the tap comes.
        // The title belongs to the static table.
        const auto choose = [root = content.root(), &title, level] { select(ui::LayoutView(root), title, level); };
        row.onTap("Button_AchieveTitleBtn", choose, taps);
    });
    // Level 0 has no title yet, so title 1 is chosen; as 1 <= 0 fails, its condition appears in
    // the LOCKED colour.
    const data::AchievementTitle *own = data::propAchieve.find(std::max(level, 1));
    if (!own) return;
    select(content, *own, level);
    rows.reveal(own->id - 1);
}
