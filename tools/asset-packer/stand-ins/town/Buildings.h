#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <optional>
#include <string_view>

namespace standins::town {

// Makes a building on its plot, with the door in the middle of the front. The words of the name decide whether it is a
// home, a barn, a tailor's shop or another building. Most buildings grow with their grade; a shop of grade 0 is boarded
// up.
Figure MakeBuilding(std::string_view name, Cells area, int grade);
// Makes "<name>_Socket", with the places around a building that the game must know before the building's model has been
// loaded.
Figure MakeSocket(const Figure& building, Cells area);
// Makes a workshop that looks like its trade or its goods. A part of it moves while it works.
Figure MakeWorkshop(std::string_view name, Cells area);

enum class BuildingStage { Begun, Framed, Done };
// Makes a plot that is being built on.
Figure MakeScaffold(std::string_view name, Cells area, BuildingStage stage);

// A building without its plot.
struct Body {
  Clay Shape;
  // Only for buildings that can be entered: how far the doorway is in front of the middle, and the colour of its door.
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
