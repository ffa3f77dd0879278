#pragma once

#include "sandbox/Design.h"

#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <vector>

// What stands in a town, and where there is room.
namespace sandbox {

class Archives;

// One kind of the things that stand on cells. Its requests and changes begin with its name: FarmMoveReq,
// FarmChangeMove.
struct Sort {
  // "FarmNo" and "FarmRef", the fields with a thing's own number and with that of its row.
  std::string No() const { return std::string(Fields ? Fields : Name) + "No"; }
  std::string Ref() const { return std::string(Fields ? Fields : Table) + "Ref"; }
  // The list in a town; for what a town has once, that thing or null.
  Json& In(Json& town) const { return town[Json::json_pointer(Path)]; }
  std::vector<Json*> All(Json& town) const;

  const char *Name, *Table, *Path;
  // Where its fields and its requests begin otherwise.
  const char *Fields = nullptr, *Requests = Name;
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
    {"ActBuilding", "ActivityBuilding", "/ActBuildingList", "Building", "ActivityBuilding"},
    {"Landmark", "Landmark", "/LandmarkList"},
    {"FieldPet", "Pet", "/FieldPet/FieldPetList"},
    {"Aquarium", "Aquarium", "/Aquarium"},
    {"BeautyShop", "BeautyShop", "/BeautyShop"},
    {"CraftShop", "CraftShop", "/CraftShop"},
    {"Laboratory", "Laboratory", "/Laboratory"},
};
const Sort& SortNamed(std::string_view name);

// The cells that the things of a town take.
class Cells {
 public:
  // One thing may be left out: the one that is about to be put down.
  Cells(Design& design, Json& town, const Json* except = nullptr);

  // From now on there is no room where nobody may build on that land: on water, on roads, around what has always stood
  // there, and on the sites that are not opened yet. The map is the one that clients download.
  void MindTheLand(const Archives& archives, int land);
  // False, and nothing is taken, when there is no room for it.
  bool Take(const Sort& sort, const Json& thing);

 private:
  // The land, whether it is the floor, x and y.
  using Cell = std::tuple<int, bool, int, int>;
  std::vector<Cell> Under(const Sort& sort, const Json& thing) const;

  Design& design_;
  const Json& town_;
  std::set<Cell> taken_;
  std::optional<std::set<std::pair<int, int>>> estate_;
};

// The outermost cells of a grade's room, which lies around 0/0. Before it, at x 0, is the doormat.
struct Room {
  Room(Design& design, int house);
  int Right, Left, Far, Near;
};
// Whether a piece of the house's list lies within its room, and clear of the other pieces.
bool FitsIntoRoom(Design& design, const Json& house, const Json& piece);
// Nobody gets past such a piece.
bool StandsInDoor(Design& design, const Json& house, const Json& piece);

// Puts many of one thing wherever nothing else stands: {"Sort": "Farm", "Count": 200, "Thing": {...}}. With
// "Layers": 2 there are two in each place, for more than the land has room for.
void Scatter(Design& design, Json& town, const Json& crowd);

}  // namespace sandbox
