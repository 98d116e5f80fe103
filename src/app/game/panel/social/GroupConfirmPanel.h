// Who wants to join the player's team, or who has invited him. A refusal is silent; the window closes with its last
// row.
#pragma once

#include <string>
#include <vector>

#include "app/ui/FeaturePanel.h"
#include "app/ui/RowList.h"

struct NetGroupMember;

class GroupConfirmPanel : public FeaturePanel {
public:
    enum Kind : int { APPLICANTS = 1, INVITATIONS = 2 };  // the opener's argument

    explicit GroupConfirmPanel(CloseCallback close);

    static const std::vector<NetGroupMember> &waiting(int kind);  // in the client state

    void update_info(int kind);
    bool lists(int kind) const { return op_type_ == kind; }
    void refresh() override { update_info(op_type_); }

private:
    void accept(const std::string &name);
    void strikeOut(const std::string &name);

    ui::RowList rows_;
    int op_type_ = 0;
};
