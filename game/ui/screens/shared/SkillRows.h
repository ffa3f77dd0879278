#pragma once

#include <cstdint>
#include <vector>

namespace engine {
class Grid;
}

// Shows the skills of a master or an elf, with a row for each. UI/MasterParts/Skills has the list and its row.
namespace SkillRows {

// `levelsRisen` is how many levels the skills have gained, which changes the numbers in their texts. Skills that the
// tables lack are left out.
void Show(engine::Grid& grid, const std::vector<std::int32_t>& skillIDs, int levelsRisen);

}  // namespace SkillRows
