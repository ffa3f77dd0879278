#pragma once

#include <cstdint>
#include <string_view>

namespace Kivra::Blueprint {

class LandElfSkill;
class LandSkill;

// The skill that a land of this rarity ("R", "SR", "UR", "MR" or "LR") gets from a resource or from its elf;
// 0 when it gets none.
std::int32_t Item(const LandSkill& skills, std::string_view rarity);
std::int32_t Item(const LandElfSkill& skills, std::string_view rarity);

}  // namespace Kivra::Blueprint
