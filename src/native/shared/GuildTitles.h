// What somebody is to a guild, as client and server number it.
#pragma once

namespace resmng {

constexpr int GUILD_TITLE_NONE = 0, GUILD_TITLE_TYPE_OUT = 100;  // both: in no guild
constexpr int GUILD_TITLE_TYPE_ENTERING = 101;                   // has applied
constexpr int GUILD_TITLE_TYPE_NORMAL = 102, GUILD_TITLE_TYPE_ADV = 200, GUILD_TITLE_TYPE_ADMIN = 1000;

}  // namespace resmng
