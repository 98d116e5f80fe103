// What the gems in worn items give their wearers, for every player that the server has described.
#pragma once

#include <map>

// ...Mul multiplies, ...Add adds.
struct InlayRecord {
    float mMaxHpMul = 0, mMaxHpAdd = 0, mMaxMpMul = 0, mMaxMpAdd = 0;  // the two factors in hundredths of a percent
    float mACMul = 0, mACMaxMul = 0, mMACMul = 0, mMACMaxMul = 0;      // percent
    float mDCMul = 0, mDCMaxMul = 0, mMCMul = 0, mMCMaxMul = 0, mSCMul = 0, mSCMaxMul = 0;
    float mACAdd = 0, mACMaxAdd = 0, mMACAdd = 0, mMACMaxAdd = 0;
    float mDCAdd = 0, mDCMaxAdd = 0, mMCAdd = 0, mMCMaxAdd = 0, mSCAdd = 0, mSCMaxAdd = 0;
};

struct InlayState {
    std::map<unsigned, std::map<int, InlayRecord>> All_Player_Xiang_Qian_Info;  // by actor id and worn position

    const InlayRecord *find(unsigned actor, int position) const {
        const auto records = All_Player_Xiang_Qian_Info.find(actor);
        if (records == All_Player_Xiang_Qian_Info.end()) return nullptr;
        const auto record = records->second.find(position);
        return record == records->second.end() ? nullptr : &record->second;
    }
};
