// The main character's skills and the skill wheel.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "native/role/NetSkill.h"
#include "native/role/ShortCut.h"

class RoleSkills {
public:
    // Learnt skills lie at places 1 to 31. Place 0 stays empty, because callers take a place above 0 for "learnt".
    static constexpr int PLACES = 32;

    int convertSkillIndex(int skillId) const;           // place, or -1
    std::shared_ptr<NetSkill> at(int place) const;      // null when empty
    std::shared_ptr<NetSkill> find(int skillId) const;  // null when not learnt
    std::vector<std::shared_ptr<NetSkill>> learnt() const;
    bool addOrUpdate(const NetSkill &skill);  // true when it is new

    // What the levels of the skill at a place need; null when the server has not told.
    void insertDesp(int place, const cNetSkillDef &def);
    const cNetSkillDef *desp(int place) const;

    // The wheel: ten records for slots 0 to 9, addressed by place. An emptied one has cut_id 0.
    using ShortCuts = std::array<ShortCut, 10>;
    const ShortCuts &shortCuts() const { return shortCuts_; }
    ShortCut shortCut(int slot) const;
    void replaceShortCut(const ShortCut &record, int slot);

private:
    std::array<std::shared_ptr<NetSkill>, PLACES> skills_;
    std::array<std::unique_ptr<cNetSkillDef>, PLACES> defs_;
    ShortCuts shortCuts_{};
};
