#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Decorations.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins {
namespace {

Figure Building(const Row& row) { return MakeBuilding(row.Name, row.Area(), std::max(row.Number("Grade"), 1)); }
Figure Skin(const Row& row) { return MakeBuilding(row.Name, row.Area(), 1); }
Figure Tree(const Row& row) { return MakeTree(row.Name); }
Figure Sprout(const Row& row) { return MakeSprout(row.Name); }
Figure Crop(const Row& row) { return MakeCrop(row.Name, {2, 2}); }
Figure Plot(const Row& row) { return MakePlot(row.Name, row.Area()); }
Figure Site(const Row& row) { return MakeWilderness(row.Name, row.Area()); }
Figure Ranch(const Row& row) { return MakeRanch(row.Name, row.Area()); }
Figure Decoration(const Row& row) { return MakeDecoration(row.Name, row.Area(), row.Height()); }
Figure Statue(const Row& row) { return MakeDecoration(row.Name, {2, 2}, 2); }

constexpr Models kModels[] = {
    {"House", "Name", "BuildingExterior", Building},
    {"Shop", "Exterior", "BuildingExterior", Building},
    {"BeautyShop", "Exterior", "BuildingExterior", Building},
    {"CraftShop", "Exterior", "BuildingExterior", Building},
    {"Laboratory", "Exterior", "BuildingExterior", Building},
    {"Aquarium", "Exterior", "BuildingExterior", Building},
    {"WareHouse", "Exterior", "BuildingExterior", Building},
    {"Landmark", "Exterior", "BuildingExterior", Building},
    {"FactorySkin", "Name", "Factory", Skin},
    {"Farm", "Exterior", "Prop", Plot},
    {"Crop", "Name", "Prop", Crop},
    {"Tree", "Name", "Prop", Tree},
    {"Tree", "Sprout1", "Prop", Sprout},
    {"Tree", "Sprout2", "Prop", Sprout},
    {"Tree", "Sprout3", "Prop", Sprout},
    {"Ranch", "Exterior", "Prop", Ranch},
    {"Site", "Name", "Prop", Site},
    {"PetHouse", "Exterior", "Prop", Decoration},
    {"TreasureBox", "Name", "Prop", Decoration},
    {"Artifact", "Exterior", "FieldDeco", Decoration},
    {"Facility", "Exterior", "FieldDeco", Decoration},
    {"Fame", "Statue", "FieldDeco", Statue, "Bundle"},
};

// The footprints that have a building site of their own.
constexpr Cells kBuildingSites[] = {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {2, 2}, {2, 3}, {3, 1}, {3, 2},
                                    {3, 3}, {3, 5}, {4, 2}, {4, 4}, {5, 5}, {6, 6}, {7, 7}, {8, 8}};

}  // namespace

void FillTown(Filler& filler) {
  filler.AddModels(kModels);
  for (Cells area : kBuildingSites) {
    for (const char* ending : {"", "_Done", "_Doing_Pre"}) {
      std::string name = fmt::format("UnderConstruction_{}b{}{}", area.Width, area.Depth, ending);
      filler.AddTemplate("Scaffolding", MakeScaffold(name, area));
    }
  }
}

}  // namespace standins
