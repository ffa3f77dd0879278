#include "sandbox/rules/Cells.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace sandbox {
namespace {

// The row that tells how big a thing is: a factory's is that of its looks, a pet's that of its house.
const Json& ShapeOf(Design& design, const Sort& sort, const Json& thing) {
  int ref = Number(thing, sort.Ref());
  std::string_view table = sort.Table;
  if (table == "Pet") return design.Rows("PetHouse").begin()->second;
  if (table == "Factory") {
    for (auto& [key, skin] : design.Rows("FactorySkin")) {
      if (Number(skin, "Factory") == ref) return skin;
    }
  }
  return design.Row(sort.Table, ref);
}

}  // namespace

std::vector<Json*> Sort::All(Json& town) const {
  std::vector<Json*> all;
  Json::json_pointer path(Path);
  if (!town.contains(path)) return all;
  if (town[path].is_object()) return {&town[path]};
  for (Json& thing : town[path]) all.push_back(&thing);
  return all;
}

const Sort& SortNamed(std::string_view name) {
  for (const Sort& sort : kSorts) {
    if (sort.Name == name) return sort;
  }
  throw std::invalid_argument("No such things stand in a town: " + std::string(name));
}

Cells::Cells(Design& design, Json& town, const Json* except) : design_(design) {
  for (const Sort& sort : kSorts) {
    for (const Json* thing : sort.All(town)) {
      if (thing == except) continue;
      auto cells = Under(sort, *thing);
      taken_.insert(cells.begin(), cells.end());
    }
  }
}

bool Cells::Take(const Sort& sort, const Json& thing) {
  auto cells = Under(sort, thing);
  if (std::ranges::any_of(cells, [this](const Cell& cell) { return taken_.contains(cell); })) return false;
  taken_.insert(cells.begin(), cells.end());
  return true;
}

std::vector<Cells::Cell> Cells::Under(const Sort& sort, const Json& thing) const {
  const Json &shape = ShapeOf(design_, sort, thing), &area = shape.at("Area");
  int width = Number(area, "Width") + Number(area, "X"), height = Number(area, "Height") + Number(area, "Y");
  auto first = [&](int size, const char* axis) {
    return static_cast<int>(std::lround(0.5 - size * 0.5 - shape.at("PivotOffset").value(axis, 0.0)));
  };
  int left = first(width, "X"), bottom = first(height, "Y");
  Json facing = thing.value("Direction", Json());
  int turns = facing == "East" ? 1 : facing == "North" ? 2 : facing == "West" ? 3 : 0;
  bool isFloor = shape.value("Type", "") == "FloorTile";
  int land = Number(thing, "TownRef"), placeX = Number(thing.at("Pos"), "X"), placeY = Number(thing.at("Pos"), "Y");

  std::vector<Cell> cells;
  for (int i = 0; i < width * height; i++) {
    int x = left + i % width, y = bottom + i / width;
    for (int turn = 0; turn < turns; turn++) x = -std::exchange(y, x);
    cells.emplace_back(land, isFloor, placeX + x, placeY + y);
  }
  return cells;
}

void Scatter(Design& design, Json& town, const Json& crowd) {
  constexpr int kLeft = -36, kTop = -24, kWidth = 73, kHeight = 60;
  const Sort& sort = SortNamed(crowd.at("Sort").get<std::string>());
  Cells cells(design, town);
  Json thing = crowd.at("Thing");
  int no = NextNumber(sort.In(town), sort.No()), end = no + Number(crowd, "Count");
  for (int i = 0; no < end; i++) {
    if (i == kWidth * kHeight) throw std::runtime_error(std::string("The town has no room for another ") + sort.Name);
    thing["Pos"] = {{"X", kLeft + i % kWidth}, {"Y", kTop + i / kWidth}};
    if (!cells.Take(sort, thing)) continue;
    thing[sort.No()] = no++;
    if (thing.contains("LivestockList")) {
      for (Json& animal : thing["LivestockList"]) animal["RanchNo"] = thing["RanchNo"];
    }
    sort.In(town).push_back(thing);
  }
}

}  // namespace sandbox
