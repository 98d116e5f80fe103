// What the windows of the world bosses and of the personal ones share: tabs, and rows that unfold to show the boss and
// what it drops.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/game/data/Prizes.h"
#include "app/ui/Amounts.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

class BossWindow : public FeaturePanel {
public:
    // Tabs count from 1. When forced, the one that is shown is filled anew instead, and stays as it is otherwise.
    void changeTag(int tab, bool force = false);
    void foldUp();

protected:
    static constexpr int TABS = 5;

    BossWindow(CloseCallback close, int tab);  // tab 0: none yet

    virtual void fillTab(int tab) = 0;

    // One row for each of the bosses, which may be of any table.
    template <class Boss, class Fill>
    void listBosses(const std::vector<const Boss *> &bosses, Fill fillRest) {
        if (!staysOnTab_) foldUp();
        rows_.fill(
            bosses.size(),
            [&](int i, const ui::LayoutView &row) {
                const Boss &boss = *bosses[size_t(i)];
                fillRow(i, {boss.name, boss.mapname, boss.bg_name, boss.res_id, boss.drop_items});
                fillRest(row, boss);
            },
            staysOnTab_ ? ui::ScrollPlace::Keep : ui::ScrollPlace::Top);
    }
    void showListAction();

    // The time until the boss is back, and its mark from then on. `up` hears of it, at once when no time is left.
    static void showReturn(const ui::LayoutView &row, double seconds, const std::function<void()> &up = nullptr);
    // Cells are named by their number from 1.
    static void showDrops(const std::vector<data::NamedPrize> &drops, int cells, ui::CountStyle style,
                          const std::function<engine::Widget *(int number)> &cell);
    void showLair(const ui::LayoutView &place, const std::string &picture);

    ui::RowList rows_;

private:
    struct Shown {
        const std::string &name, &map, &picture;
        int look;
        const std::vector<data::NamedPrize> &drops;
    };
    void fillRow(int index, const Shown &boss);
    void toggle(int index, int look);

    int tag_, filled_ = 0;
    bool staysOnTab_ = false;
    int unfolded_ = -1;
};
