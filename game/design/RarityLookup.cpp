/*
 * Turns a rarity's text into a call of the matching getter by searching a small table, with one
 * template serving both skill records.
 */
#include "game/design/RarityLookup.h"

#include "schema/design/Elf.h"

namespace Kivra::Blueprint {
namespace {

template <class Skills>
std::int32_t Find(const Skills& skills, std::string_view rarity) {
  static constexpr struct {
    std::string_view name;
    std::int32_t (Skills::*skill)() const;
  } kRarities[] = {
      {"R", &Skills::R}, {"SR", &Skills::SR}, {"UR", &Skills::UR}, {"MR", &Skills::MR}, {"LR", &Skills::LR}};
  for (const auto& known : kRarities) {
    if (known.name == rarity) return (skills.*known.skill)();
  }
  // Matching is exact, so "sr" or an empty text also ends here.
  return 0;
}

}  // namespace

std::int32_t Item(const LandSkill& skills, std::string_view rarity) { return Find(skills, rarity); }
std::int32_t Item(const LandElfSkill& skills, std::string_view rarity) { return Find(skills, rarity); }

}  // namespace Kivra::Blueprint
