#include "sandbox/rules/Beginnings.h"

#include "sandbox/Archives.h"
#include "sandbox/Sandbox.h"
#include "sandbox/World.h"
#include "sandbox/rules/Cells.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace sandbox {
namespace {

// Whether the building stands in the town. A building without a number exists once in a town.
bool Stands(Json& town, const Sort& sort, const Json& building) {
  Json& own = sort.In(town);
  return building.contains(sort.No()) ? Find(own, sort.No(), building[sort.No()]) != nullptr : !own.empty();
}

// Returns the building at the free place nearest to its usual one. If the town has no room, the building is put at its
// usual place, on top of what stands there.
Json PlaceNear(Cells& cells, const Sort& sort, const Json& building) {
  constexpr int kFarthest = 60;
  Json moved = building;
  int usualX = Number(building["Pos"], "X"), usualY = Number(building["Pos"], "Y");
  for (int distance = 0; distance <= kFarthest; distance++) {
    for (int x = -distance; x <= distance; x++) {
      // In the first and the last column all cells are tried, in those between only the two ends.
      int step = std::abs(x) == distance ? 1 : 2 * distance;
      for (int y = -distance; y <= distance; y += step) {
        moved["Pos"] = {{"X", usualX + x}, {"Y", usualY + y}};
        if (cells.Take(sort, moved)) return moved;
      }
    }
  }
  return building;
}

}  // namespace

void AddMissing(Json& record, const Json& usual) {
  for (auto& [field, value] : usual.items()) {
    if (Json& own = record[field]; own.is_null()) own = value;
  }
}

void AddMissingToTown(Design& design, Json& town, Json usual, const std::string& archives) {
  std::optional<Cells> cells;
  for (const Sort& sort : kSorts) {
    for (const Json* building : sort.All(usual)) {
      if (Stands(town, sort, *building)) continue;
      if (!cells) {
        cells.emplace(design, town);
        if (!archives.empty()) cells->MindTheLand(Archives(archives), Number(*building, "TownRef"));
      }
      Json placed = PlaceNear(*cells, sort, *building);
      if (sort.In(usual).is_array()) {
        sort.In(town).push_back(placed);
      } else {
        sort.In(town) = placed;
      }
    }
  }
  AddMissing(town, usual);
}

void BringPets(Design& design, Player& player) {
  Json& bag = player.Bag;
  Json &companion = bag["MyPet"], &others = bag["PetItemList"];
  // The pets in the neighbour's bag are those that he took out of his town, so they do not count here.
  bool hasAny = !companion.is_null() || (!others.empty() && player.Id() != Sandbox::kNeighbour);
  if (hasAny || Number(bag["AvatarLevel"], "Level") < design.LevelFor("Pet")) return;
  auto has = [&](const Json& kind) {
    auto isOfKind = [&](const Json& pet) { return design.Row("Pet", Number(pet, "PetRef"))["Group"] == kind; };
    return std::ranges::any_of(others, isOfKind) ||
           std::ranges::any_of(List(player.Town["FieldPet"], "FieldPetList"), isOfKind);
  };
  for (auto& [ref, row] : design.Rows("Pet")) {
    // Pets of higher levels are grown ones of the first level.
    if (Number(row, "Level") > 1 || has(row["Group"])) continue;
    if (companion.is_null()) {
      companion = {{"PetRef", ref}, {"WillFeedPutAt", Now()}, {"WillItemCollectAt", Now()}};
    } else {
      others.push_back({{"PetItemNo", NextNumber(others, "PetItemNo")}, {"PetRef", ref}});
    }
  }
}

}  // namespace sandbox
