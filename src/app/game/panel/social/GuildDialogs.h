// The two small windows of the guild's board.
#pragma once

#include "app/ui/Popup.h"

struct NetGuild;

// Slogan and notice. Everybody may look; officers may save.
class GuildEditor : public ui::Popup {
public:
    explicit GuildEditor(const NetGuild &guild);

private:
    void save();
};

// The guild's level, and how far it is from the next.
class GuildLevelUpDialog : public ui::Popup {
public:
    GuildLevelUpDialog();

    void update();
};
