/*
 * Keeps the learnt skills in numbered places, with each skill's definition under the same place. A
 * skill id is first turned into its place by a linear search, and lookups go on from there. A
 * skill has to be added before its definition, and places outside the range yield null.
 */
#include "native/role/RoleSkills.h"

#include "engine/core/Log.h"

int RoleSkills::convertSkillIndex(int skillId) const {
    for (int place = 1; place < PLACES; ++place)
        if (skills_[place] && skills_[place]->mTypeID == skillId) return place;
    // at() turns this into null, so find() needs no check of its own.
    return -1;
}

std::shared_ptr<NetSkill> RoleSkills::at(int place) const {
    return place >= 0 && place < PLACES ? skills_[place] : nullptr;
}

std::shared_ptr<NetSkill> RoleSkills::find(int skillId) const {
    return at(convertSkillIndex(skillId));
}

std::vector<std::shared_ptr<NetSkill>> RoleSkills::learnt() const {
    std::vector<std::shared_ptr<NetSkill>> result;
    for (const auto &skill : skills_)
        if (skill) result.push_back(skill);
    return result;
}

bool RoleSkills::addOrUpdate(const NetSkill &skill) {
    // Overwritten in place: whoever holds the pointer sees the new level, and the place stays the
    // same.
    if (auto known = find(skill.mTypeID)) {
        *known = skill;
        return false;
    }
    for (int place = 1; place < PLACES; ++place) {
        if (skills_[place]) continue;
        skills_[place] = std::make_shared<NetSkill>(skill);
        return true;
    }
    engine::logError("no place for skill %d", skill.mTypeID);
    // False also means already known, so only the log tells the two apart.
    return false;
}

void RoleSkills::insertDesp(int place, const cNetSkillDef &def) {
    if (at(place)) defs_[place] = std::make_unique<cNetSkillDef>(def);
}

const cNetSkillDef *RoleSkills::desp(int place) const {
    return place >= 0 && place < PLACES ? defs_[place].get() : nullptr;
}

ShortCut RoleSkills::shortCut(int slot) const {
    return slot >= 0 && slot < int(shortCuts_.size()) ? shortCuts_[slot] : ShortCut{};
}

void RoleSkills::replaceShortCut(const ShortCut &record, int slot) {
    if (slot >= 0 && slot < int(shortCuts_.size())) shortCuts_[slot] = record;
}
