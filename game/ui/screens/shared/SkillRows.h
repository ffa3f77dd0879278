#pragma once

#include <cstdint>
#include <vector>

namespace engine {
class Grid;
}

// The skills of a master or an elf, a row for each (UI/MasterParts/Skills has the list and its row).
namespace SkillRows {

// The numbers in the texts are those after so many rises of level. A skill that the tables lack has no row.
void Show(engine::Grid& grid, const std::vector<std::int32_t>& skillIDs, int levelsRisen);

}  // namespace SkillRows
