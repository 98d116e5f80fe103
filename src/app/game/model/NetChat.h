// One line of the chat.
#pragma once

#include <cstdint>
#include <string>

struct NetChat {
    unsigned m_uSrcId = 0;  // the speaker's actor; 0 the system
    std::string m_strName;  // the speaker; cChatYouSay for oneself
    std::string m_strMsg;
    std::string m_strType;  // the channel: cChatMap, cChatSystem ...
    int m_vip = 0;
    int m_gmlevel = 0;
    int64_t time = 0;     // seconds; set when the line is kept
    uint64_t number = 0;  // likewise; a later line has a higher one, whatever its channel
};
