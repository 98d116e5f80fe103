// The small windows of the rebirth tab.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/Node.h"

namespace data {
struct RebirthSkill;
}

std::shared_ptr<engine::Node> rebirthEquipmentPreview();  // of the character's job, a row for each rebirth
std::shared_ptr<engine::Node> skillBookExchange();        // three books for the next one
std::shared_ptr<engine::Node> rebirthSkillTip(const data::RebirthSkill &skill);

std::string skillPicture(const data::RebirthSkill &skill);
