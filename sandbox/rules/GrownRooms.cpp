#include "sandbox/rules/GrownRooms.h"

#include "sandbox/rules/Cells.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace sandbox {
namespace {

// The number of the wall or of the cell's edge, then x and y of the cell.
using Place = std::tuple<int, int, int>;

// Returns the places for this covering in the order of their slot numbers.
std::vector<Place> PlacesOf(const Room& room, const std::string& covering) {
  std::vector<Place> places;
  if (covering == "WallPaper") {
    for (int y = room.Near; y >= room.Far; y--) places.emplace_back(0, 0, y);
    for (int x = room.Left; x >= room.Right; x--) places.emplace_back(1, x, 0);
    for (int y = room.Far; y <= room.Near; y++) places.emplace_back(2, 0, y);
    return places;
  }
  for (int y = room.Far; y <= room.Near; y++) {
    for (int x = room.Right; x <= room.Left; x++) {
      places.emplace_back(0, x, y);
      if (covering == "Partition" && x > room.Right) places.emplace_back(1, x, y);
    }
  }
  return places;
}

}  // namespace

void RefitRoom(Act& act, Json& house, int gradeBefore) {
  const Room before(act.Design, gradeBefore), now(act.Design, house["HouseRef"]);
  for (Json& piece : house["DecoItemList"]) {
    constexpr int kOnWall = 3;
    if (Number(act.Design.Row("Furniture", piece["ItemRef"]), "Placement") != kOnWall) continue;
    Json &place = piece["Pos"], facing = piece["Direction"];
    facing == "East" ? place["X"] = now.Left : facing == "West" ? place["X"] = now.Right : place["Y"] = now.Far;
    Json change = piece;
    change["DecoItemNo"] = piece["ItemNo"];
    act.Show("DecoItemChangeMove", change);
  }
  for (std::string covering : {"WallPaper", "Linoleum", "Partition"}) {
    Json laid = List(house, covering + "List"), told = Json::array();
    if (laid.empty()) continue;
    const std::vector<Place> old = PlacesOf(before, covering);
    Json& slots = house[covering + "List"] = Json::array();
    for (auto [side, x, y] : PlacesOf(now, covering)) {
      // A new place gets the covering of the nearest old place.
      if (covering != "Partition") {
        x = std::clamp(x, before.Right, before.Left);
        y = std::clamp(y, before.Far, before.Near);
      }
      auto known = std::ranges::find(old, Place(side, x, y));
      const Json* same = known == old.end() ? nullptr : Find(laid, "SlotNo", known - old.begin() + 1);
      told.push_back({{"SlotNo", told.size() + 1}, {"TownRef", house["TownRef"]}, {"FurnitureRef", 0}});
      if (!same) continue;  // the place has no covering
      told.back()["FurnitureRef"] = same->at("FurnitureRef");
      slots.push_back(told.back());
    }
    act.Show(covering + "ChangeReplace", {{covering + "List", told}});
  }
}

}  // namespace sandbox
