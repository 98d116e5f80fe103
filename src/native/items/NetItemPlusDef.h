// A bonus that an item instance unlocks when it meets a need: strengthened, identified, prayed for, or its owner's
// level.
#pragma once

struct NetItemPlusDef {
    int mItemPlusDef = 0;  // bonus id
    int mItemTypeID = 0;   // the item type that has it
    int mNeedType = 0;     // 200 strengthen level, 201 identified, 202 sum of prayer additions, 203 character level
    int mNeedParam1 = 0, mNeedParam2 = 0, mNeedParam3 = 0, mNeedParam4 = 0, mNeedParam5 = 0;

    int mAC = 0, mACMax = 0;
    int mMAC = 0, mMACMax = 0;
    int mDC = 0, mDCMax = 0;
    int mMC = 0, mMCMax = 0;
    int mSC = 0, mSCMax = 0;
    int mLuck = 0, mCurse = 0;
    int Accuracy = 0, Dodge = 0, AntiMagic = 0, AntiPosion = 0;
    int HpRecover = 0, MpRecover = 0, PosionRecover = 0;
    int XixueProb = 0, XixuePres = 0;    // life steal: chance and percent
    int FantanProb = 0, FantanPres = 0;  // rebound: chance and percent
    int MaxHP = 0, MaxMP = 0, MaxHPPres = 0, MaxMPPres = 0;
};
