// The task board: the tasks that were accepted and those that can be, each with the way to it on foot and at once.
#pragma once

#include "app/game/model/TaskDesc.h"
#include "app/ui/Panels.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class TaskPanelNew : public FeaturePanel {
public:
    enum Tab { ACCEPTED = 1, ACCEPTABLE = 2 };

    TaskPanelNew(CloseCallback close, const PanelArgs &args);  // the tab

    void show() override;
    void refresh() override;
    void update(int tab = 0);  // a task has changed; on another tab, unless 0

private:
    void selected();
    void fillRow(const ui::LayoutView &row, const NetTask &task) const;
    void showListAction();
    void updateTimes();
    int tab() const { return tabs_.selected() + 1; }

    ui::TabGroup tabs_;
    ui::RowList rows_;
    bool silent_ = true;  // the rows don't come in one by one
};
