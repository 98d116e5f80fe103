// What is true of every item of one type: its name, its looks, what it needs and what it gives. One object a type
// exists; it is changed in place, so that every item sees new values.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "native/items/NetItemPlusDef.h"

class NetItemDef {
public:
    std::string mName;
    std::string mDesp;  // markup
    int mTypeID = 0;
    int mIconID = 0;
    int mPrice = 0;
    int mWeight = 0;
    int mTeXiao = 0;    // effect
    int mLastTime = 0;  // seconds that it lasts
    int mTongYi = 0;
    int mDurationMax = 0;
    int mNeedType = 0;  // 0 level, 1 warrior, 2 mage, 3 taoist
    int mNeedParam = 0;
    int mColor = 0;  // quality colour, 0xRRGGBB
    int mConsign = 0;
    int mResourceID = 0;  // what the wearer looks like

    int mAC = 0, mACMax = 0;
    int mMAC = 0, mMACMax = 0;
    int mDC = 0, mDCMax = 0;
    int mMC = 0, mMCMax = 0;
    int mSC = 0, mSCMax = 0;
    int mLuck = 0, mCurse = 0;
    int mAccuracy = 0, mDodge = 0, mAntiMagic = 0, mAntiPoison = 0;
    int mHpRecover = 0, mMpRecover = 0, mPoisonRecover = 0;

    int SubType = 0;                       // 7 and 8 potions, 9 packed items, 30 horns
    int HPChange = 0, MPChange = 0;        // what a potion restores
    int ZipType = 0, ZipNumber = 0;        // what a packed item holds
    int mXiShouProb = 0, mXiShouPres = 0;  // absorption: chance and percent
    int mFantanProb = 0, mFantanPres = 0;  // rebound: chance and percent
    int mMaxHp = 0, mMaxMp = 0, mMaxHpPres = 0, mMaxMpPres = 0;
    int mBaseGS = 0;    // combat power
    int maxNumber = 0;  // a full stack

    void insertPlusDef(int bonusId, std::shared_ptr<NetItemPlusDef> bonus);  // replaces the one of that id
    std::shared_ptr<NetItemPlusDef> findPlusAList(int bonusId) const;        // null when there is none
    const std::map<int, std::shared_ptr<NetItemPlusDef>> &getPlusAList() const { return bonuses_; }

private:
    std::map<int, std::shared_ptr<NetItemPlusDef>> bonuses_;
};
