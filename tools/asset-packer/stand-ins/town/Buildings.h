#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <optional>
#include <string_view>

namespace standins::town {

// A building on its plot, with its door in the middle of the front. The words of its name choose between a home, a
// barn, a tailor's and their like. It keeps its colours and grows with its grade; a shop of grade 0 is boarded up.
Figure MakeBuilding(std::string_view name, Cells area, int grade);
// The places around a building that must be known before its model has been loaded: "<name>_Socket".
Figure MakeSocket(const Figure& building, Cells area);
// A workshop looks like what it makes, and something on it moves while it works.
Figure MakeWorkshop(std::string_view name, Cells area);

enum class BuildingStage { Begun, Framed, Done };
// A plot that is being built on.
Figure MakeScaffold(std::string_view name, Cells area, BuildingStage stage);

// A building without its plot.
struct Body {
  Clay Shape;
  // Of one that can be entered: how far before the middle its doorway is, and the colour of the leaf that belongs
  // there.
  std::optional<float> Front = {};
  int LeafColor = 0;
};

Body Home(int grade);
Body Barn(int grade);
Body Silo(int grade);
Body LanternTower(int grade);
Body TowerRuin(int grade);
Body Tailor(int grade);
Body Carpenter(int grade);
Body BeautyParlour(int grade);
Body Smithy(int grade);
Body Laboratory(int grade);
Body Aquarium(int grade);

}  // namespace standins::town
