#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

#include <string>
#include <string_view>
#include <vector>

// Makes the templates of animals, with the objects and components that the game looks for on each sort.
namespace standins::animals {

struct Kind {
  std::string_view word;  // in the names of the kind's models
  Body (*knead)();
  std::vector<Move> (*moves)(const Body& body);
  Clay (*product)() = nullptr;  // only for livestock
  bool blinks = false;          // the game changes the look of its eyes
  bool strolls = false;         // a slow pet that never runs
};

// The child "Model" has the bones and the clips, and "powder_effect" the glitter of stardust.
Figure MakeLivestock(const std::string& name, const Kind& kind);

// Unlike livestock, all other animals have their bones and clips on the outermost object.
Figure MakeWildAnimal(const std::string& name, const Kind& kind);
Figure MakeFish(const std::string& name, const Kind& kind);
// Makes a pet or an elf. The children of "FX_position" are the places of its effects.
Figure MakePet(const std::string& name, const Kind& kind);
// Makes an animal that cannot be touched.
Figure MakeCreature(const std::string& name, const Kind& kind);

}  // namespace standins::animals
