// Skills: what the main character has learnt, and what the next level of a skill needs.
#pragma once

struct NetSkill {
    int mTypeID = 0;  // skill id
    int mLevel = 0;   // 0 to 3
    int mExp = 0;
    int mParam1 = 0;  // of the two switchable skills: on
};

struct cNetSkillDef {
    int skill_id = 0;
    int L1_train = 0, L1_need = 0;  // experience and character level that lead to level 1
    int L2_train = 0, L2_need = 0;
    int L3_train = 0, L3_need = 0;
    int spell_def = 0, spell = 0;  // spell: milliseconds that it rests after each use
};
