#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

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

namespace town {

// The bodies of the buildings.
Clay Home(int grade);
Clay Barn(int grade);
Clay Silo(int grade);
Clay LanternTower(int grade);
Clay TowerRuin(int grade);
Clay Tailor(int grade);
Clay Carpenter(int grade);
Clay BeautyParlour(int grade);
Clay Smithy(int grade);
Clay Laboratory(int grade);
Clay Aquarium(int grade);

}  // namespace town
}  // namespace standins
