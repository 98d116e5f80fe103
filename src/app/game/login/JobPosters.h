// How the three jobs are shown to somebody who chooses one.
#pragma once

#include "app/resmng/ConstantsTexts.h"
#include "native/shared/SharedValues.h"

// Holds the texts, stars, pictures and voices of the jobs in one constant table. A caller gets the
// row of a job from posterOf() and then asks that row for the variant of a gender; whatever is not
// SEX_MALE gets the female one.
struct JobPoster {
    int job;
    const char *name, *motto, *story;
    int attack, defence, ease;  // stars, of 5
    const char *male, *female;  // figures
    const char *maleHead, *femaleHead;
    int maleVoice, femaleVoice;

    const char *figure(int gender) const { return gender == resmng::SEX_MALE ? male : female; }
    const char *head(int gender) const { return gender == resmng::SEX_MALE ? maleHead : femaleHead; }
    int voice(int gender) const { return gender == resmng::SEX_MALE ? maleVoice : femaleVoice; }
};

// Values follow the order of the fields: in the first row 4, 5, 5 are attack, defence and ease,
// and 9000, 9001 the male and female voices.
inline constexpr JobPoster JOB_POSTERS[]{
    {resmng::CARRER_ZS, resmng::cShowJobZhanshi, "近战 · 高防 · 爆发",
     "身披重甲，剑燃烈火。冲锋在前，一剑开山，是队伍最坚实的盾与刃。", 4, 5, 5, "interface/big_pucture/showzsm.png",
     "interface/big_pucture/showzsf.png", "mzs.png", "fzs.png", 9000, 9001},
    {resmng::CARRER_FS, resmng::cShowJobFashi, "远程 · 群攻 · 控制",
     "执掌雷火冰霜，挥手之间天地变色。身躯虽弱，却能在千里之外决胜。", 5, 2, 3, "interface/big_pucture/showfsm.png",
     "interface/big_pucture/showfsf.png", "mfs.png", "ffs.png", 9002, 9003},
    {resmng::CARRER_DS, resmng::cShowJobDaoshi, "召唤 · 治疗 · 毒术",
     "一符一剑行走江湖，召神兽、施毒术、救同伴，独行与组队皆从容。", 3, 3, 4, "interface/big_pucture/showdsm.png",
     "interface/big_pucture/showdsf.png", "mds.png", "fds.png", 9004, 9005},
};

// Of an unknown job: the first.
inline const JobPoster &posterOf(int job) {
    // Compares the job field and not the index, so the order of the rows matters only for the
    // fallback.
    for (const JobPoster &poster : JOB_POSTERS)
        if (poster.job == job) return poster;
    return JOB_POSTERS[0];
}
