// The characters of the account on the chosen server: one of them enters the game. New ones are made on another screen;
// here they are deleted, and renamed when the server doesn't let their names in.
#pragma once

#include <string>

#include "app/ui/LayoutView.h"
#include "engine/scene/Node.h"

struct RoleEntry;

class SelectRole : public engine::Node {
public:
    SelectRole();
    void onEnter() override;

    void refresh();                           // the characters of LoginController have changed
    void enterGame();                         // with the selected one
    void deleteSuccess(bool ofTheLastAsked);  // answers of the server
    void deleteFail();

private:
    void showList();
    void select(int role, bool animated = true);  // -1: none
    void showRole(const RoleEntry *role);
    void fadeDescriptionIn();
    void showFigure(const std::string &picture, int way);
    const RoleEntry *selected() const;

    void askDelete();
    void askRename(const RoleEntry &role);
    void addDownloadButton();

    ui::LayoutView list_, detail_, start_;
    std::shared_ptr<engine::Widget> roleCell_, createCell_;
    engine::Node *figure_ = nullptr;
    int selected_role = -1;
    std::string deleted_;  // the name of the character that the server was last asked to delete
};
