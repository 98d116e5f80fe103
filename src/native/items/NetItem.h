// One item that somebody owns. Copy it field by field; a copy that no position holds is for display only.
#pragma once

#include <memory>
#include <string>

class NetItemDef;

struct NetItem {
    int mPosition = 0;
    int mTypeID = 0;
    int mNumber = 0;     // of the stack
    int mLevel = 0;      // strengthened so often
    int mItemFlags = 0;  // 1 bound, 2 binds when worn, 8 identified, bits 4 to 7 stars
    int mDuration = 0, mDuraMax = 0;
    int mState = 0;       // above 0: broken
    int mCreateTime = 0;  // seconds
    int mUpdGS = 0;       // combat power added by upgrades
    int mLuck = 0;
    int mProtect = 0;
    int mAddHp = 0, mAddMp = 0;
    int mAddAC = 0, mAddMAC = 0, mAddDC = 0, mAddMC = 0, mAddSC = 0;  // by prayer
    int mUpdAC = 0, mUpdMAC = 0, mUpdDC = 0, mUpdMC = 0, mUpdSC = 0;  // by strengthening
    int mZhunque = 0;                                                 // accuracy
    int mBaoji = 0;                                                   // critical chance
    int mShanbi = 0;                                                  // evasion
    int mBaoshang = 0, mBaoshangjm = 0;                               // critical damage, and its reduction
    std::string mDesc;                                                // gem sockets and the like

    std::shared_ptr<NetItemDef> m_pBaseInfo;  // null until somebody asks for it
};
