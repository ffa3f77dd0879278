#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

#include <string>
#include <string_view>
#include <vector>

// The templates of animals, with what the game looks up on each sort.
namespace standins::animals {

struct Kind {
  std::string_view word;  // in the names of its models
  Body (*knead)();
  std::vector<Move> (*moves)(const Body& body);
  Clay (*product)() = nullptr;  // of livestock
  bool blinks = false;          // the game chooses the look of its eyes
  bool strolls = false;         // a pet that takes its time, and never runs
};

// The child "Model" has the bones and the clips; "powder_effect" has the glitter of lucky powder.
Figure MakeLivestock(const std::string& name, const Kind& kind);

// All others have their bones and clips on the outermost object.
Figure MakeWildAnimal(const std::string& name, const Kind& kind);
Figure MakeFish(const std::string& name, const Kind& kind);
// Also an elf. Below "FX_position" are the places of its effects.
Figure MakePet(const std::string& name, const Kind& kind);
// One that cannot be touched.
Figure MakeCreature(const std::string& name, const Kind& kind);

}  // namespace standins::animals
