// The rules of the work on artifacts and point gear, as markup. They name what the tables hold.
#pragma once

#include <string>

namespace forging {

std::string artifactPrayerBrief();
std::string gearUpgradeBrief();
std::string gearPrayerBrief();

}  // namespace forging
