// A member of a guild, or an applicant.
#pragma once

#include <cstdint>
#include <string>

struct NetGuildMember {
    std::string nick_name;
    int title = 0;  // GUILD_TITLE_...
    int online = 0;
    int gender = 0, job = 0, level = 0;
    int64_t lasttime = 0;  // last seen; seconds
};
