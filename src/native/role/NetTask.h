// One task of the main character.
#pragma once

#include <string>

struct NetTask {
    int mTaskID = 0;
    int mFlags = 0;
    int mState = 0;
    int mParam_1 = 0, mParam_2 = 0, mParam_3 = 0, mParam_4 = 0;
    int mTaskNo = 0;     // place in the task list
    int mDespState = 0;  // state code of its description
    std::string mName;
    std::string mShortDesp;  // literal text
    std::string mDesp;       // literal text, asked for when it is needed
};
