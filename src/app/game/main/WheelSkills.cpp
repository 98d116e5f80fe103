/*
 * Works out which skill sits in which wheel slot. The slots are the role's shortcuts 1 to 8, and
 * no copy is kept here, so at, slotOf and freeSlot read the role afresh. Both update methods place
 * skills through put, which first clears the slots where the skill already lies. One fills free
 * slots from the role's waiting list; the other lets a skill take over the slot of a weaker one in
 * the same line.
 */
#include "app/game/main/WheelSkills.h"

#include <algorithm>

#include "native/role/GameRole.h"

using namespace resmng;

namespace {

constexpr int SKILL = 2;  // ShortCut::type
constexpr int REBIRTH_LEVEL = 70;
constexpr int OWN_CHOICE_LEVEL = 35, PLACED_ANYWAY = 101;  // from this level on players place skills themselves

// Skills that are used by hand. The others work by themselves, or are called from elsewhere.
constexpr int PLACED[] = {
    SKILL_TYPE_CiShaJianShu,  SKILL_TYPE_BanYueWanDao, SKILL_TYPE_YeManChongZhuang, SKILL_TYPE_LieHuoJianFa,
    SKILL_TYPE_PoTianZhan,    SKILL_TYPE_ZhuRiJianFa,  SKILL_TYPE_HuoQiuShu,        SKILL_TYPE_LeiDianShu,
    SKILL_TYPE_KangJuHuoHuan, SKILL_TYPE_HuoQiang,     SKILL_TYPE_DiYuLeiGuang,     SKILL_TYPE_MoFaDun,
    SKILL_TYPE_BingPaoXiao,   SKILL_TYPE_HuoLongQiYan, SKILL_TYPE_LiuXingHuoYu,     SKILL_TYPE_ZhiYuShu,
    SKILL_TYPE_LingHunHuoFu,  SKILL_TYPE_ShiDuShu,     SKILL_TYPE_YinShenShu,       SKILL_TYPE_ShenShengZhanJiaShu,
    SKILL_TYPE_YouLingDun,    SKILL_TYPE_QiGongBo,     SKILL_TYPE_ZhaoHuanYueLing,  SKILL_TYPE_ZhaoHuanKuLou,
};

// Each is stronger than the one before it.
struct Line {
    int job;
    int skills[3];
};
constexpr Line zhuanShengTbl[] = {
    {CARRER_ZS, {SKILL_TYPE_LieHuoJianFa, SKILL_TYPE_PoTianZhan, SKILL_TYPE_ZhuRiJianFa}},
    {CARRER_FS, {SKILL_TYPE_BingPaoXiao, SKILL_TYPE_HuoLongQiYan, SKILL_TYPE_LiuXingHuoYu}},
    {CARRER_DS, {SKILL_TYPE_ZhaoHuanShenShou, SKILL_TYPE_ZhaoHuanYueLing}},
};

template <class Skills>
bool contains(const Skills &skills, int skill) {
    return std::find(std::begin(skills), std::end(skills), skill) != std::end(skills);
}

}  // namespace

int WheelSkills::at(int slot) const {
    ShortCut record = role_.getRoleShortCut(slot);
    return slot >= 1 && slot <= SLOTS && record.type == SKILL ? record.param : 0;
}

// Skill 0 is nowhere, because at gives 0 for an empty slot. Without that check takeOff(0) would
// find an empty slot again and again and never end.
int WheelSkills::slotOf(int skill) const {
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (skill && at(slot) == skill) return slot;
    return 0;
}

int WheelSkills::freeSlot() const {
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (!at(slot)) return slot;
    return 0;
}

// takeOff has to come first: after the replacement it would find the skill in its new slot and
// clear that too.
void WheelSkills::put(int skill, int slot) {
    takeOff(skill);
    role_.replaceShortCut({slot, SKILL, skill, 1}, slot);
}

void WheelSkills::takeOff(int skill) {
    while (int slot = slotOf(skill)) role_.replaceShortCut({}, slot);
}

bool WheelSkills::maySitHere(int skill) const {
    bool byHand = contains(PLACED, skill) || (skill == SKILL_TYPE_YiBanGongJi && role_.mJob == CARRER_ZS);
    return byHand && !slotOf(skill);
}

int WheelSkills::updateSkillAddList(int tag) {
    // The waiting list and the state flag stay as they are here. A level 40 CARRER_FS with tag 0
    // leaves at this point; with tag 101, or as CARRER_ZS, the skills are placed.
    if (role_.mLevel >= OWN_CHOICE_LEVEL && role_.mJob != CARRER_ZS && tag != PLACED_ANYWAY) return 0;
    int last = 0;
    for (int skill : role_.getSkillAddList()) {
        int slot = maySitHere(skill) ? freeSlot() : 0;
        if (!slot) continue;
        put(skill, slot);
        last = slot;
    }
    // Skills that were passed over, for want of a slot or because they may not sit here, leave the
    // list as well.
    role_.clearSkillAddList();
    role_.m_uiState &= ~STATE_CHANGE_SKILLSHORTCUT;
    return last;
}

int WheelSkills::updateZhuanShengSkill(int skill) {
    if (role_.mLevel < REBIRTH_LEVEL || slotOf(skill)) return 0;
    for (const Line &line : zhuanShengTbl) {
        if (line.job != role_.mJob || !contains(line.skills, skill)) continue;
        int slot = 0;
        // The walk ends at the skill itself, which contains has found in this line. Later finds
        // win: with LieHuoJianFa in slot 3 and PoTianZhan in slot 5, ZhuRiJianFa goes to slot 5
        // and slot 3 stays as it is.
        for (const int *older = line.skills; *older != skill; ++older)
            if (int its = slotOf(*older)) slot = its;
        if (slot) put(skill, slot);
        return slot;
    }
    return 0;
}
