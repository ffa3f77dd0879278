#pragma once

#include "sandbox/Design.h"

#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <vector>

// The things that stand in a town, and the cells where there is room.
namespace sandbox {

class Archives;

// One kind of the things that stand on cells, such as plots. Its changes begin with its name, such as FarmChangeMove,
// and so do most requests, such as FarmMoveReq.
struct Sort {
  // The names of the fields with a thing's own number and with that of its row, such as "FarmNo" and "FarmRef".
  std::string No() const { return std::string(Fields ? Fields : Name) + "No"; }
  std::string Ref() const { return std::string(Fields ? Fields : Table) + "Ref"; }
  // In() returns the town's list of these things. Of a kind that a town has only once, it returns that thing or null.
  Json& In(Json& town) const { return town[Json::json_pointer(Path)]; }
  std::vector<Json*> All(Json& town) const;

  const char *Name, *Table, *Path;
  // Fields replaces Name in No() and Table in Ref(). Requests begins the requests' names.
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

// The cells that are taken in a town.
class Cells {
 public:
  // `except` is the thing that is about to be put down. Its own cells do not count as taken.
  Cells(Design& design, Json& town, const Json* except = nullptr);

  // From now on, cells where nobody may build on this land count as taken: water, roads, the surroundings of what has
  // always stood there, and sites that are not opened yet. The map is the one that clients download.
  void MindTheLand(const Archives& archives, int land);
  // Takes the cells under the thing. Returns false, and takes none, if one of them is not free.
  bool Take(const Sort& sort, const Json& thing);

 private:
  // The land, whether the thing is a floor tile, x and y.
  using Cell = std::tuple<int, bool, int, int>;
  std::vector<Cell> Under(const Sort& sort, const Json& thing) const;

  Design& design_;
  const Json& town_;
  std::set<Cell> taken_;
  std::optional<std::set<std::pair<int, int>>> estate_;
};

// The outermost cells of the room in a house of grade `house`. The room lies around 0/0, and the doormat in front of it
// at x = 0.
struct Room {
  Room(Design& design, int house);
  int Right, Left, Far, Near;
};
// Whether the piece lies within the room and no other piece is in its way. It must be in the house's list.
bool FitsIntoRoom(Design& design, const Json& house, const Json& piece);
// Whether the piece covers the doormat, so that nobody gets past it.
bool StandsInDoor(Design& design, const Json& house, const Json& piece);

// Adds many things of one kind to the town, wherever nothing else stands. `crowd` is {"Sort": "Farm", "Count": 200,
// "Thing": {...}}. With "Layers": 2 there are two in each place, for more things than the land has room for.
void Scatter(Design& design, Json& town, const Json& crowd);

}  // namespace sandbox
