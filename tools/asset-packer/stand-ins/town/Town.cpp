/*
 * Makes the figures that stand in for the town's models and hands them to the Filler. FillTown
 * runs it all: buildings and building sites come from loops of their own, while kModels pairs
 * table columns with small makers that turn one Row into one Figure. A maker takes the name from
 * its row, and the area or other columns where it needs them, and several wrap the figure in a
 * footprint of that area.
 */
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/craft/Footprints.h"
#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Decorations.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"
#include "tools/asset-packer/stand-ins/town/Playthings.h"
#include "tools/asset-packer/stand-ins/town/Post.h"
#include "tools/asset-packer/stand-ins/town/Ranches.h"

#include <fmt/format.h>

namespace standins {
namespace {

using namespace town;

Figure Workshop(const Row& row) { return WithFootprint(MakeWorkshop(row.Name, row.Area()), row.Area()); }
Figure Specialty(const Row& row) {
  Figure maker = Workshop(row);
  maker.Add(Spot("position_SocialClick01", {0, 3.5f, 0}));
  return maker;
}
Figure Tree(const Row& row) { return MakeTree(row.Name); }
template <int stage>
Figure Sprout(const Row& row) {
  // The stage is a template argument, so that each Sprout<n> is a plain function of a Row and fits
  // into kModels beside the other makers.
  return MakeSprout(row.Name, stage);
}
Figure Crop(const Row& row) { return MakeCrop(row.Name, row.Text("SeedType") == "Star"); }
Figure Plot(const Row& row) { return MakePlot(row.Name, row.Area()); }
Figure Site(const Row& row) { return WithFootprint(MakeWilderness(row.Name, row.Area()), row.Area()); }
Figure Ranch(const Row& row) { return WithFootprint(MakeRanch(row.Name, row.Area()), row.Area()); }
Figure PetHouse(const Row& row) { return WithFootprint(MakePetHouse(row.Name, row.Area()), row.Area()); }
Figure TreasureBox(const Row& row) { return MakeTreasureBox(row.Name); }
Figure Facility(const Row& row) { return WithFootprint(MakeFacility(row.Name, row.Area()), row.Area()); }
// Id 1 gives statue 0, and Id 5 gives 4, the number that Shrine passes.
Figure Statue(const Row& row) { return MakeHonorStatue(row.Name, row.Id - 1); }

// The shrine glitters while somebody prays to it.
Figure Shrine(const Row& row) {
  Figure shrine = MakeHonorStatue(row.Name, 4);
  shrine.Add(Glitter("FX_collabo_Dravenmoor_prayer", {0, 1.5f, 0}, 1.2f, kGlow, 25));
  // The summit is taken while the figure has no footprint yet, so the footprint has no part in
  // where the point lies.
  shrine.Add(Spot("NestPoint", Summit(shrine.Whole())));
  return WithFootprint(shrine, row.Area());
}

// Types that have a maker of their own. These makers get just the name; the row's area goes into
// the footprint alone.
constexpr std::pair<std::string_view, Figure (*)(std::string_view)> kSpecialDecorations[] = {
    {"FloorTile", MakePath}, {"Waterway", MakeWaterway}, {"Fence", MakeFence}, {"NamePlate", MakeNamePlate}};

// Tries three sources in turn: a maker for the row's Type, then a plaything of that name, then the
// general decoration. The first that fits wins, so a row of type Fence is not looked up among the
// playthings.
Figure Decoration(const Row& row) {
  for (auto& [type, make] : kSpecialDecorations) {
    if (row.Text("Type") == type) return WithFootprint(make(row.Name), row.Area());
  }
  std::optional<Figure> toy = MakePlaything(row.Name);
  return WithFootprint(toy ? *toy : MakeDecoration(row.Name, row.Area(), row.Height()), row.Area());
}

// Table, column, archive and maker. A table may stand here more than once: Tree has four entries,
// as its columns Name and Sprout1 to Sprout3 each lead to a model.
constexpr Models kModels[] = {
    {"FactorySkin", "Name", "Factory", Workshop},
    {"Farm", "Exterior", "Prop", Plot},
    {"Crop", "Name", "Prop", Crop},
    {"Tree", "Name", "Prop", Tree},
    {"Tree", "Sprout1", "Prop", Sprout<1>},
    {"Tree", "Sprout2", "Prop", Sprout<2>},
    {"Tree", "Sprout3", "Prop", Sprout<3>},
    {"Ranch", "Exterior", "Prop", Ranch},
    {"Site", "Name", "Prop", Site},
    {"PetHouse", "Exterior", "Prop", PetHouse},
    {"TreasureBox", "Name", "Prop", TreasureBox},
    {"Artifact", "Exterior", "FieldDeco", Decoration},
    {"Specialty", "Exterior", "FieldDeco", Specialty},
    {"Facility", "Exterior", "FieldDeco", Facility},
    {"ActivityBuilding", "Exterior", "BuildingExterior", Shrine},
    {"Fame", "Statue", "FieldDeco", Statue, "Bundle"},
};

// The tables of buildings. The column `interior` is empty if a building cannot be entered.
constexpr struct {
  const char *table, *column, *interior;
} kBuildings[] = {
    {"House", "Name", "InteriorName"},      {"Shop", "Exterior", "Interior"},
    {"BeautyShop", "Exterior", "Interior"}, {"CraftShop", "Exterior", "Interior"},
    {"Laboratory", "Exterior", "Interior"}, {"Aquarium", "Exterior", "Interior"},
    {"WareHouse", "Exterior", "Interior"},  {"Landmark", "Exterior", "Interior"},
};

// Several holders share the archive Prop, so an archive alone does not pick out an entry.
constexpr struct {
  const char *archive, *name;
  float width;
} kHolders[] = {
    {"BuildingExterior", "+Building", 4},
    {"Factory", "+Factory", 3},
    {"FieldDeco", "+FieldDeco", 0.9f},
    {"Prop", "+Farm", 1.8f},
    {"Prop", "+Crop", 0.5f},
    {"Prop", "+Tree", 1.4f},
    {"Prop", "+Ranch", 5},
    {"Prop", "+PetHouse", 1.6f},
};

// The sizes of plots that have a building site of their own.
constexpr Cells kBuildingSites[] = {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {2, 2}, {2, 3}, {3, 1}, {3, 2},
                                    {3, 3}, {3, 5}, {4, 2}, {4, 4}, {5, 5}, {6, 6}, {7, 7}, {8, 8}};

void AddBuildings(Filler& filler) {
  for (auto& [table, column, interior] : kBuildings) {
    for (const Row& row : filler.Rows(table, column)) {
      Shelf shelf("BuildingExterior", row.Number("BundleNumber"));
      Figure building = MakeBuilding(row.Name, row.Area(), row.Number("Grade"));
      filler.AddModel(shelf, building);
      // The socket goes on the same shelf as the model and is made from the same figure.
      if (!row.Text(interior).empty()) filler.AddTemplate(shelf, MakeSocket(building, row.Area()));
    }
  }
}

void AddBuildingSites(Filler& filler) {
  for (Cells area : kBuildingSites) {
    // An area of 3 by 5 gives UnderConstruction_3b5; the other stages append _Doing_Pre or _Done.
    std::string name = fmt::format("UnderConstruction_{}b{}", area.Width, area.Depth);
    Figure framed = MakeScaffold(name, area, BuildingStage::Framed);
    filler.AddTemplate("Scaffolding", framed);
    filler.AddTemplate("Scaffolding", MakeScaffold(name + "_Doing_Pre", area, BuildingStage::Begun));
    // Only three sizes have the last stage: 4 by 4 for workshops, 6 by 6 and 8 by 8 for buildings and ranches.
    if (area.Width != area.Depth || (area.Width != 4 && area.Width != 6 && area.Width != 8)) continue;
    filler.AddTemplate("Scaffolding", MakeScaffold(name + "_Done", area, BuildingStage::Done));
    // The 4 by 4 site gets no socket. For 6 by 6 and 8 by 8 it is made from the framed stage,
    // which is why that figure is kept.
    if (area.Width > 4) filler.AddTemplate("Scaffolding", MakeSocket(framed, area));
  }
}

}  // namespace

void FillTown(Filler& filler) {
  AddBuildings(filler);
  AddBuildingSites(filler);
  filler.AddModels(kModels);
  // The game looks for the shrines' pictures among those of the decorations.
  for (const Row& row : filler.Rows("ActivityBuilding", "Exterior")) {
    // kModels puts the shrines' models into BuildingExterior, so the icon is added apart, on a
    // FieldDeco shelf. The shrine is made anew for it from the same row.
    filler.AddIcon({"FieldDeco", row.Number("BundleNumber")}, "Icons/" + row.Name, Shrine(row).Whole());
  }
  for (const Figure& figure : MakePost()) filler.AddTemplate("Prop", figure);
  for (auto& [archive, name, width] : kHolders) filler.AddTemplate(archive, MakeHolder(name, width));
  // Wild land shows nothing until its model has been loaded.
  filler.AddTemplate("Prop", {.Name = "+Site", .Components = "<TraitDelayLoading/><TraitTouchable/>"});
}

}  // namespace standins
