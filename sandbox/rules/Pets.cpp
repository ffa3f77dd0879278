/*
 * Each level of a pet is a row of the Pet table, and growing moves PetRef to the row of the same
 * Group that is one Level higher.
 */
#include "sandbox/rules/Pets.h"

#include <algorithm>

namespace sandbox {

static int NextLevelOf(Design& design, const Json& row) {
  for (const auto& [ref, other] : design.Rows("Pet")) {
    if (other["Group"] == row["Group"] && Number(other, "Level") == Number(row, "Level") + 1) return ref;
  }
  return 0;
}

bool GrowUp(Design& design, Json& pet) {
  const int before = Number(pet, "PetRef");
  while (const Json* row = design.Find("Pet", Number(pet, "PetRef"))) {
    // Exp is a total that growing does not use up, so one large meal can raise a pet by several
    // levels in this loop.
    if (Number(pet, "Exp") < Number(*row, "Exp")) break;
    int next = NextLevelOf(design, *row);
    if (next == 0) {
      pet["Exp"] = std::max(Number(*row, "Exp") - 1, 0);
      break;
    }
    pet["PetRef"] = next;
  }
  return Number(pet, "PetRef") != before;
}

}  // namespace sandbox
