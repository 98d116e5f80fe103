// The guild window. It shows one of four pages, chosen by the main character's title: the list of guilds, the pending
// application, the members' board or the warehouse. The handlers tell it what has changed, and it passes that on.
#pragma once

#include <string_view>

#include "app/ui/FeaturePanel.h"

class GuildPanel;
struct NetGuild;

// A page fills the whole window, and its close button closes the window.
class GuildPage : public FeaturePanel {
public:
    GuildPage(GuildPanel &window, std::string_view layout, std::string_view closeButton = {});

    virtual void update_info() {}

protected:
    GuildPanel &window_;
};

class GuildPanel : public FeaturePanel {
public:
    explicit GuildPanel(CloseCallback close);

    engine::Widget *getActionBg() override { return page_->getActionBg(); }
    void refresh() override { page_->refresh(); }

    // By resmng::TAG_GUILD_...; neither sends anything.
    void showPanel(int tag);    // a list or a board that shows already is redrawn
    void updatePanel(int tag);  // redraws the page, if it is this one
    void showBoard();           // and asks for what it shows

    template <class Page>
    Page *page() const {  // null: another one shows
        return dynamic_cast<Page *>(page_);
    }

private:
    std::shared_ptr<GuildPage> genPanel(int tag);

    GuildPage *page_ = nullptr;
    int cur_tag_ = 0;
};

int guildPageFor(int title);
NetGuild *ownGuild();   // null until the server has told of it
bool isGuildOfficer();  // an elder or the leader
