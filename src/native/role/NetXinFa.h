// One level of the inner power: what it gives and what it costs. Stored for the server's sake; nothing shows it yet.
#pragma once

#include <string>

struct NetXinFa {
    int mLevel = 0;
    int mAC = 0, mACmax = 0;
    int mMAC = 0, mMACmax = 0;
    int mDC = 0, mDCmax = 0;
    int mMC = 0, mMCmax = 0;
    int mSC = 0, mSCmax = 0;
    int mHpmax = 0;
    int mXishou = 0;  // absorption
    int mNeedLevel = 0, mNeedXinfa = 0, mNeedMoney = 0;
    std::string mDesp;
};
