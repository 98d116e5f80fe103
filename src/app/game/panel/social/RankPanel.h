// The rank charts: a category above, a job at the left. A chart that is chosen is asked for until it has come.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"
#include "app/ui/TabGroup.h"

class RankPanel : public FeaturePanel {
public:
    struct Row {
        std::string name;
        int param = 0;  // what is ranked
        int job = 0, likenum = 0;
    };

    explicit RankPanel(CloseCallback close);

    void show() override { showGuide(); }
    void update(int kind, int page, const std::vector<Row> &rows);
    void updateLike(const std::string &name, int likes);

private:
    struct Chart {
        std::map<int, Row> byRank;
        bool answered = false;
    };

    void changeTag();
    int kind() const;
    void getInfo(int kind);
    void updateListView();
    void showRanks(ui::ScrollPlace place);
    void createItem(int rank, const Row &entry, const ui::LayoutView &row) const;
    void showGuide() const;

    ui::TabGroup categories_, jobs_;
    ui::RowList rows_;
    std::map<int, Chart> charts_;  // those that were asked for, by kind
};
