/*
 * Flattens the JSON description of a town into one list of things, and works out from a thing's
 * cell, direction and table row which cells it covers and where its model stands. Things() joins
 * each record to its table row, follows a few links between tables for skins and pets, and
 * finishes with the field slots that are not yet cleared. Footprint(), Place() and Show() then
 * need just the thing itself.
 */
#include "tests/assets/TownPlan.h"

#include "game/data/town/FieldSlot.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <map>

using Kivra::Blueprint::Direction;
using nlohmann::json;

namespace {

// The lists of the town. For each: the column with the number of a thing's row, the table with that row, the table's
// column with the model's name, and the model's archive.
constexpr struct {
  const char *list, *number, *table, *name, *archive;
} kKinds[] = {
    {"House", "HouseRef", "House", "Name", "buildingexterior"},
    {"ShopList", "ShopRef", "Shop", "Exterior", "buildingexterior"},
    {"BeautyShop", "BeautyShopRef", "BeautyShop", "Exterior", "buildingexterior"},
    {"Aquarium", "AquariumRef", "Aquarium", "Exterior", "buildingexterior"},
    {"WareHouseList", "WareHouseRef", "WareHouse", "Exterior", "buildingexterior"},
    {"LandmarkList", "LandmarkRef", "Landmark", "Exterior", "buildingexterior"},
    {"FarmList", "FarmRef", "Farm", "Exterior", "prop"},
    {"TreeList", "TreeRef", "Tree", "Name", "prop"},
    {"RanchList", "RanchRef", "Ranch", "Exterior", "prop"},
    {"FacilityList", "FacilityRef", "Facility", "Exterior", "fielddeco"},
    {"SpecialtyMakerList", "SpecialtyRef", "Specialty", "Exterior", "fielddeco"},
    {"FieldDecoList", "ArtifactRef", "Artifact", "Exterior", "fielddeco"},
    {"NamePlateList", "ArtifactRef", "Artifact", "Exterior", "fielddeco"},
};
// These things have no table, so the list comes straight with the model's name.
constexpr std::pair<const char*, const char*> kDropped[] = {
    {"LetterList", "MessageA01"}, {"PackageList", "ParcelPostA01"}, {"FriendGiftList", "DailyGiftBoxA01"}};

const std::map<std::string, Direction> kDirections = {
    {"South", Direction::South}, {"East", Direction::East}, {"North", Direction::North}, {"West", Direction::West}};

// A row without the offset, or with one axis missing, gets 0 there.
engine::Vector2 PivotOf(const json& row) {
  json pivot = row.value("PivotOffset", json::object());
  return {pivot.value("X", 0.0f), pivot.value("Y", 0.0f)};
}

}  // namespace

// The update replaces whole top-level keys and does not merge inside them. A list that stands in
// both files therefore comes entirely from Town.json.
json TownPlan::ReadTown() {
  json read = ReadJson("sandbox/world/EveryTown.json");
  read.update(ReadJson("sandbox/world/Town.json"));
  return read;
}

// Rows give their area as Width and Height or as X and Y, and a missing side counts as 1. An area
// of X 3 and Y 2 makes 3 by 2 cells, and an empty row makes one cell.
GridRect TownPlan::Thing::Footprint() const {
  json area = row.value("Area", json::object());
  Kivra::GrSize size;
  size.SetWidth(area.value<std::int16_t>("Width", area.value<std::int16_t>("X", 1)));
  size.SetHeight(area.value<std::int16_t>("Height", area.value<std::int16_t>("Y", 1)));
  return MathFunctions::GetGridRectBySize(cell, direction, size, PivotOf(row));
}

// The plan's second axis becomes the world's z, and the height is always 0.
engine::Vector3 TownPlan::Thing::Place() const {
  engine::Vector2 place =
      MathFunctions::GetPivotPos(MathFunctions::GetLogicPosByGridPos(cell), direction, PivotOf(row));
  return {place.x, 0, place.y};
}

// The tables are keyed by text, so the number 12 looks up "12". A JSON string would keep its
// quotes in dump() and miss the row. An unknown number throws.
json TownPlan::RowOf(const std::string& table, const json& number) { return Table(table).at(number.dump()); }

engine::SceneObject* TownPlan::Show(const Thing& thing, const std::string& switches) const {
  return showroom.Show(thing.archive + ":" + thing.name + switches, thing.Place(),
                       MathFunctions::GetAngleFromDirection(thing.direction));
}

std::vector<TownPlan::Thing> TownPlan::Things() const {
  std::vector<Thing> things;
  // The returned reference holds only until the next thing is added, because the vector may move
  // its elements.
  auto add = [&](const char* archive, const std::string& name, const json& row, const json& record) -> Thing& {
    GridPos cell(record.at("Pos").at("X").get<int>(), record.at("Pos").at("Y").get<int>());
    // A record without a direction faces South, and an unknown direction throws.
    things.push_back({archive, name, cell, kDirections.at(record.value("Direction", "South")), row, record});
    return things.back();
  };
  for (auto& kind : kKinds) {
    const json& list = town.at(kind.list);
    // A list may also be a single record, which is wrapped so that the loop treats both alike.
    for (const json& record : list.is_array() ? list : json::array({list})) {
      json row = RowOf(kind.table, record.at(kind.number));
      add(kind.archive, row.at(kind.name), row, record);
    }
  }
  // The cell comes from the factory's record and the model from the skin. An applied skin yields
  // one thing for each factory of its type, and a factory without one yields nothing here.
  for (const json& owned : town.at("FactorySkinList")) {
    json skin = RowOf("FactorySkin", owned.at("SkinRef"));
    for (const json& factory : town.at("FactoryList")) {
      if (owned.at("Apply") && skin.at("Factory") == factory.at("FactoryRef"))
        add("factory", skin.at("Name"), skin, factory);
    }
  }
  // The pet's own row only names its group, and the group's number picks the house.
  for (const json& pet : town.at("FieldPet").at("FieldPetList")) {
    json house = RowOf("PetHouse", RowOf("Pet", pet.at("PetRef")).at("Group"));
    add("prop", house.at("Exterior"), house, pet);
  }
  // The empty row leaves these with a footprint of one cell and no pivot offset.
  for (auto [list, name] : kDropped) {
    for (const json& record : town.at(list)) add("prop", name, json::object(), record).isDropped = true;
  }

  // The slots' cells are known only to the world model, so it is shown for a moment to read them.
  // A slot listed as cleared is skipped, and the others hold the site that their row refers to.
  const json& cleared = town.at("SiteDic").at("1").at("FieldSlotRefs");
  engine::SceneObject* slots = showroom.Show("world:FieldSlot_nft01");
  for (FieldSlot* slot : slots->Find("Site")->GetComponentsInChildren<FieldSlot>()) {
    if (std::ranges::count(cleared, json(slot->slotIndex)) > 0) continue;
    json site = RowOf("Site", RowOf("FieldSlot", slot->slotIndex).at("ReferenceID"));
    things.push_back({"prop", site.at("Name"), slot->GetGridPos(), Direction::South, site, json::object()});
  }
  // This has to wait until the loop is done with the slots, which belong to this object. It also
  // keeps the helper model out of the caller's scene.
  slots->DestroyNow();
  return things;
}
