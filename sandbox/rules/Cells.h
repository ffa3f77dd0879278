#pragma once

#include "sandbox/Design.h"

#include <set>
#include <string>
#include <tuple>
#include <vector>

// What stands in a town, and where there is room.
namespace sandbox {

// One kind of the things that stand on cells. Its requests and changes begin with its name: FarmMoveReq,
// FarmChangeMove.
struct Sort {
  // "FarmNo" and "FarmRef", the fields with a thing's own number and with that of its row.
  std::string No() const { return std::string(Name) + "No"; }
  std::string Ref() const { return std::string(Table) + "Ref"; }
  // The list in a town; for what a town has once, that thing or null.
  Json& In(Json& town) const { return town[Json::json_pointer(Path)]; }
  std::vector<Json*> All(Json& town) const;

  const char *Name, *Table, *Path;
};

inline constexpr Sort kSorts[] = {
    {"Farm", "Farm", "/FarmList"},
    {"Tree", "Tree", "/TreeList"},
    {"Factory", "Factory", "/FactoryList"},
    {"Ranch", "Ranch", "/RanchList"},
    {"Facility", "Facility", "/FacilityList"},
    {"SpecialtyMaker", "Specialty", "/SpecialtyMakerList"},
    {"FieldDeco", "Artifact", "/FieldDecoList"},
    {"NamePlate", "Artifact", "/NamePlateList"},
    {"House", "House", "/House"},
    {"WareHouse", "WareHouse", "/WareHouseList"},
    {"Shop", "Shop", "/ShopList"},
    {"Landmark", "Landmark", "/LandmarkList"},
    {"FieldPet", "Pet", "/FieldPet/FieldPetList"},
    {"Aquarium", "Aquarium", "/Aquarium"},
    {"BeautyShop", "BeautyShop", "/BeautyShop"},
    {"CraftShop", "CraftShop", "/CraftShop"},
    {"Laboratory", "Laboratory", "/Laboratory"},
};
const Sort& SortNamed(std::string_view name);

// The cells that the things of a town take. The lie of the land is not known here: water and roads are the client's to
// mind.
class Cells {
 public:
  // One thing may be left out: the one that is about to be put down.
  Cells(Design& design, Json& town, const Json* except = nullptr);

  // False, and nothing is taken, when something stands there already.
  bool Take(const Sort& sort, const Json& thing);

 private:
  // The land, whether it is the floor, x and y.
  using Cell = std::tuple<int, bool, int, int>;
  std::vector<Cell> Under(const Sort& sort, const Json& thing) const;

  Design& design_;
  std::set<Cell> taken_;
};

// Puts many of one thing wherever there is room: {"Sort": "Farm", "Count": 200, "Thing": {...}}.
void Scatter(Design& design, Json& town, const Json& crowd);

}  // namespace sandbox
