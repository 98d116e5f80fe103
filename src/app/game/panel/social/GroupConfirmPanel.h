// Who wants to join the player's team, or who has invited him. A refusal is silent; the window closes with its last
// row.
#pragma once

#include <string>

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

class GroupConfirmPanel : public FeaturePanel {
public:
    enum Kind : int { APPLICANTS = 1, INVITATIONS = 2 };  // the opener's argument

    explicit GroupConfirmPanel(CloseCallback close);

    void update_info(int kind);
    void refresh() override { update_info(op_type_); }

private:
    void accept(const std::string &name);
    void strikeOut(const std::string &name);

    ui::RowList rows_;
    int op_type_ = 0;
};
