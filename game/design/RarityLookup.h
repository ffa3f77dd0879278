#pragma once

#include <cstdint>
#include <string_view>

namespace Kivra::Blueprint {

class LandElfSkill;
class LandSkill;

// Returns the skill that this record names for lands of a rarity ("R", "SR", "UR", "MR" or "LR"), 0 if there is none.
std::int32_t Item(const LandSkill& skills, std::string_view rarity);
std::int32_t Item(const LandElfSkill& skills, std::string_view rarity);

}  // namespace Kivra::Blueprint
