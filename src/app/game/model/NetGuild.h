// A guild. Its lists are filled when somebody asks for them.
#pragma once

#include <string>
#include <vector>

#include "app/game/model/NetGuildMember.h"

struct NetGuild {
    std::string mName;
    int mMemberNumber = 0, mMax = 50;
    int mMasterLevel = 0;
    int mLevel = 1, mBuild = 0, mNextLvNeed = 0;  // build points, and how many the next level needs
    int mEntering = 0;                            // 1: the main character has applied
    std::string mDesp, mNotice;
    bool detailed = false;  // the list of guilds tells neither notice nor level
    std::vector<NetGuildMember> mRealMembers, mEnteringMembers;
    std::vector<std::string> mEnemys, mFriends;
};
