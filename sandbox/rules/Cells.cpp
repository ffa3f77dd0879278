/*
 * Works out which grid cells things cover, and from that whether there is room for them in a town
 * or a house. Covered turns a shape, position and direction into cells, and the checks rest on it.
 * Cells collects those of a whole town when it is built, can then be limited to the buildable land
 * by MindTheLand, and grows with each successful Take. The functions for rooms compare pieces
 * directly, and Scatter tries place after place with Take.
 */
#include "sandbox/rules/Cells.h"

#include "engine/thrift/Protocol.h"
#include "sandbox/Archives.h"
#include "schema/map/Grid.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace sandbox {
namespace {

// Returns the row with the thing's size. A factory's size is in the row of its skin, a pet's in the row of its house.
const Json& ShapeOf(Design& design, const Sort& sort, const Json& thing) {
  int ref = Number(thing, sort.Ref());
  // A string_view compares the text, while == on sort.Table itself would compare addresses.
  std::string_view table = sort.Table;
  if (table == "Pet") return design.Row("PetHouse", Number(design.Row("Pet", ref), "Group"));
  if (table == "Factory") {
    for (auto& [key, skin] : design.Rows("FactorySkin")) {
      if (Number(skin, "Factory") == ref) return skin;
    }
  }
  return design.Row(sort.Table, ref);
}

using Spot = std::pair<int, int>;

// Returns the cells under a thing of that shape, by its position and direction.
std::vector<Spot> Covered(const Json& shape, const Json& thing) {
  const Json& area = shape.at("Area");
  int width = Number(area, "Width") + Number(area, "X"), height = Number(area, "Height") + Number(area, "Y");
  auto first = [&](int size, const char* axis) {
    // By default, nearbyint rounds halves to the even number. Without a pivot offset, width 3
    // starts at -1, width 2 at 0 (from -0.5) and width 4 at -2 (from -1.5).
    return static_cast<int>(std::nearbyint(0.5 - size * 0.5 - shape.at("PivotOffset").value(axis, 0.0)));
  };
  int left = first(width, "X"), bottom = first(height, "Y");
  Json facing = thing.value("Direction", Json());
  int turns = facing == "East" ? 1 : facing == "North" ? 2 : facing == "West" ? 3 : 0;
  int placeX = Number(thing.at("Pos"), "X"), placeY = Number(thing.at("Pos"), "Y");

  std::vector<Spot> spots;
  for (int i = 0; i < width * height; i++) {
    int x = left + i % width, y = bottom + i / width;
    // Each pass is a quarter turn around the thing's own position: 2/1 becomes -1/2, and after a
    // second pass -2/-1.
    for (int turn = 0; turn < turns; turn++) x = -std::exchange(y, x);
    spots.emplace_back(placeX + x, placeY + y);
  }
  return spots;
}

// Adds the cells where players may build, from a layer of the map, to `estate`. The layer has a bit for each cell, row
// by row, with 0/0 in the middle.
void AddEstate(std::set<Spot>& estate, const std::string& bytes) {
  CData::GridBitData layer;
  engine::thrift::Reader reader(bytes);
  layer.Read(reader);
  for (int i = 0; i < std::ssize(layer.Data()) * 32; i++) {
    if ((layer.Data()[i / 32] >> i % 32 & 1) == 0) continue;
    // Each row fills whole words of 32 bits. With DataWidth 4, Width 100 and Height 80, bit 130 is
    // column 2 of row 1, so cell -48/-39.
    int rowBits = layer.DataWidth() * 32;
    estate.emplace(i % rowBits - layer.Width() / 2, i / rowBits - layer.Height() / 2);
  }
}

// How a piece of furniture rests, by its row's Placement. kCarries is the Placement of a table, on which small pieces
// can stand.
enum class Rests { AsCarpet, OnFloor, OnWall };
constexpr int kCarries = 2;

Rests HowItRests(const Json& row) {
  int placement = Number(row, "Placement");
  return placement == 0 ? Rests::AsCarpet : placement == 3 || placement == 6 ? Rests::OnWall : Rests::OnFloor;
}

}  // namespace

// The pointers lead into the town, so they hold only until its lists grow or shrink. The path is
// tested first because [] would add what is missing.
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

Cells::Cells(Design& design, Json& town, const Json* except) : design_(design), town_(town) {
  for (const Sort& sort : kSorts) {
    for (const Json* thing : sort.All(town)) {
      // The comparison is by address, so the exception has to point into this very town, not to a
      // copy.
      if (thing == except) continue;
      auto cells = Under(sort, *thing);
      taken_.insert(cells.begin(), cells.end());
    }
  }
}

void Cells::MindTheLand(const Archives& archives, int land) {
  int kind = 0;
  for (const Json& one : List(town_, "TownRefList")) {
    if (Number(one, "TownRef") == land) kind = Number(one, "TownCfgRef");
  }
  int map = Number(design_.Row("Town", design_.Find("Town", kind) ? kind : 1), "MapNo");
  // From here on, estate_ limits Take. It starts empty, so only cells set in one of the three
  // layers can be built on.
  estate_.emplace();
  for (const char* layer : {"Estate", "Estate2", "Estate3"}) {
    AddEstate(*estate_, archives.Read("gamedata", fmt::format("Maps/Map{:02}.{}.bytes", map, layer)));
  }

  const Json opened = town_.value(Json::json_pointer(fmt::format("/SiteDic/{}/FieldSlotRefs", land)), Json::array());
  pugi::xml_document slots;
  slots.load_string(archives.Read("world", fmt::format("FieldSlot_nft{:02}", map)).c_str());
  for (pugi::xml_node marker : slots.child("object").find_child_by_attribute("name", "Site").children("object")) {
    int slot = marker.child("FieldSlot").attribute("slotIndex").as_int(), x = 0, y = 0;
    if (std::ranges::count(opened, Json(slot))) continue;
    // The middle number of the position is skipped: 12 0 -7 gives x = 12 and y = -7.
    std::sscanf(marker.attribute("position").value(), "%d %*f %d", &x, &y);
    const Json& site = design_.Row("Site", design_.Row("FieldSlot", slot).at("ReferenceID"));
    for (Spot spot : Covered(site, {{"Pos", {{"X", x}, {"Y", y}}}})) estate_->erase(spot);
  }
}

bool Cells::Take(const Sort& sort, const Json& thing) {
  auto cells = Under(sort, thing);
  // All cells are checked before one is taken, so a failed try leaves nothing behind and the
  // caller can go on with the next place.
  for (const Cell& cell : cells) {
    auto [land, isFloor, x, y] = cell;
    if (taken_.contains(cell) || (estate_ && !estate_->contains({x, y}))) return false;
  }
  taken_.insert(cells.begin(), cells.end());
  return true;
}

std::vector<Cells::Cell> Cells::Under(const Sort& sort, const Json& thing) const {
  const Json& shape = ShapeOf(design_, sort, thing);
  // Floor tiles get cells of their own, so a tile and a building can share the same x and y.
  bool isFloor = shape.value("Type", "") == "FloorTile";
  int land = Number(thing, "TownRef");
  std::vector<Cell> cells;
  for (auto [x, y] : Covered(shape, thing)) cells.emplace_back(land, isFloor, x, y);
  return cells;
}

Room::Room(Design& design, int house) {
  // The name of the interior ends in its size.
  std::string name = design.Row("House", house).at("InteriorName");
  int width = 0, depth = 0;
  std::sscanf(name.c_str() + name.rfind('_') + 1, "%dx%d", &width, &depth);
  // Right is the lower x and Left the higher one. A width of 10 gives -5 to 4, a width of 9 gives
  // -4 to 4.
  Right = -(width / 2), Left = Right + width - 1;
  Far = -(depth / 2), Near = Far + depth - 1;
}

bool StandsInDoor(Design& design, const Json& house, const Json& piece) {
  const Json& row = design.Row("Furniture", piece.at("ItemRef"));
  const Spot doormat(0, Room(design, house.at("HouseRef")).Near + 1);
  return HowItRests(row) == Rests::OnFloor && std::ranges::count(Covered(row, piece), doormat) > 0;
}

bool FitsIntoRoom(Design& design, const Json& house, const Json& piece) {
  const Room room(design, house.at("HouseRef"));
  const Json& row = design.Row("Furniture", piece.at("ItemRef"));
  const auto own = Covered(row, piece);
  for (auto [x, y] : own) {
    if (x < room.Right || x > room.Left || y < room.Far || y > room.Near) return false;
  }

  bool isCarried = false, meetsSmallPiece = false;
  for (const Json& other : List(house, "DecoItemList")) {
    const Json& otherRow = design.Row("Furniture", other.at("ItemRef"));
    // The piece is told from the others by its address, so a copy of it would be in its own way.
    // Carpets, floor pieces and wall pieces do not hinder each other.
    if (&other == &piece || HowItRests(otherRow) != HowItRests(row)) continue;
    if (HowItRests(row) == Rests::OnWall && Number(other.at("Pos"), "Z") != Number(piece.at("Pos"), "Z")) continue;
    const auto theirs = Covered(otherRow, other);
    if (std::ranges::find_first_of(own, theirs) == own.end()) continue;
    // When a table is moved, its small pieces follow one by one. Until then they may be in the way of the table or of
    // each other.
    if (own.size() == 1 && Number(otherRow, "Placement") == kCarries) {
      isCarried = true;
    } else if (theirs.size() > 1) {
      return false;
    } else if (Number(row, "Placement") != kCarries) {
      meetsSmallPiece = true;
    }
  }
  // A small piece on a table passes even if it meets another small one there. Without a table
  // under it, that meeting refuses it.
  return isCarried || !meetsSmallPiece;
}

void Scatter(Design& design, Json& town, const Json& crowd) {
  constexpr int kLeft = -36, kTop = -24, kWidth = 73, kHeight = 60;
  const Sort& sort = SortNamed(crowd.at("Sort").get<std::string>());
  Cells cells(design, town);
  Json thing = crowd.at("Thing");
  int no = NextNumber(sort.In(town), sort.No()), layers = crowd.value("Layers", 1);
  for (int i = 0, end = no + Number(crowd, "Count") * layers; no < end; i++) {
    // Here i counts the places tried, and no moves on with the things added. All 73 * 60 = 4380
    // places are tried once before this gives up, and what was added until then stays in the town.
    if (i == kWidth * kHeight) throw std::runtime_error(std::string("The town has no room for another ") + sort.Name);
    thing["Pos"] = {{"X", kLeft + i % kWidth}, {"Y", kTop + i / kWidth}};
    if (!cells.Take(sort, thing)) continue;
    // The layers share the cells taken above: Count 200 with 2 layers adds 400 things in 200
    // places.
    for (int layer = 0; layer < layers; layer++) {
      thing[sort.No()] = no++;
      if (thing.contains("LivestockList")) {
        for (Json& animal : thing["LivestockList"]) animal["RanchNo"] = thing["RanchNo"];
      }
      sort.In(town).push_back(thing);
    }
  }
}

}  // namespace sandbox
