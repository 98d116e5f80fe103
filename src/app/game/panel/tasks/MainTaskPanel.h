// The tracker at the left edge. One tab lists the tasks, and a tap on a row does the next step, on foot or in a talk;
// in an instance a single board with the goal takes the list's place. The other tab shows how the team's mates are.
//
//     if (auto *tracker = hudPart<MainTaskPanel>()) tracker->showGoal("{color='#00ff00'}蝙蝠@@ ( 3 / 10 )");
#pragma once

#include <vector>

#include "app/game/main/HudPart.h"
#include "app/ui/RowList.h"
#include "native/role/NetTask.h"

class MainTaskPanel : public HudPart {
public:
    explicit MainTaskPanel(GameUILayer &hud);

    // --- tasks
    void updateQuickTask();  // lists them anew
    void updateTaskTips();   // the red dot
    void freshYbBtn();       // the escort's buttons
    void followMainLine();
    void hide_task_arrow();
    void coverArrow(bool covered);  // something stands in its place for a moment

    // --- instances: the list stays away until the next map
    void updateQuickSingle(const NetTask &task);  // the open goal of a stage for one player
    bool single_task_finish = false;              // both of its goals are met
    void showGoal(std::string_view styledLine);   // any other goal; runs are separated by "@@"

    // --- the team
    void updateTeamBoard();
    void onHpChange(const std::string &name);

    // --- tabs and place
    void showTaskBoard();
    void showTeamBoard();
    void IsShow_TaskItem(bool show);  // the list, or the goal
    void slide(bool out);
    void setAway(bool away);  // slides, and doesn't let the player bring it back
    bool isSliding() const;

private:
    enum class Content { Tasks, Stage, Goal };

    void wireTabs();
    void focusTab(bool tasks);
    void fillRow(const ui::LayoutView &row, const NetTask &task);
    void addArrow();
    void setGoal(Content content, std::string_view styledLine);
    void tapBoard();
    bool goOnWithTalk(const NetTask &task);  // false: nobody speaks of it just now
    bool follow(const NetTask &task);        // false: no way leads on

    ui::LayoutView view_;
    ui::RowList rows_, mates_;
    std::vector<NetTask> tasks_;
    Content content_ = Content::Tasks;
    bool task_btn_foucs = true, slidOut_ = false;
    bool answered_ = false;  // a talk, by the last tap on a task
};
