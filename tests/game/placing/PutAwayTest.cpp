/*
 * Checks the way into the bag and back again for whatever the game lets the player put away.
 * KeepOneOfEach builds a village and stores it in the folder that the member `kept` names, and
 * this has to happen before Enter starts the game. The test then walks over the things that stand.
 * For each new kind, Store puts it away, its cell must be empty, and TakeOut must bring it back to
 * the same cell. In the end, as many kinds must have made the trip as KeepOneOfEach laid out.
 */
#include "game/data/pets/FieldPetData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/placement/OutdoorKind.h"
#include "game/world/helpers/Identity.h"
#include "sandbox/Archives.h"
#include "sandbox/World.h"
#include "sandbox/rules/Cells.h"
#include "schema/design/Pet.h"
#include "tests/game/placing/EditedTown.h"
#include "tests/support/AllActive.h"
#include "tests/support/TemporaryFolder.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <utility>
#include <vector>

namespace {

using sandbox::Json;

class PutAway : public EditedTown {
 protected:
  // Writes a stored village with one thing of each kind that can be put away, whose owner has nothing in the bag.
  // Returns the number of kinds.
  int KeepOneOfEach() {
    const std::pair<const char*, Json> sorts[] = {{"FieldDeco", Json::object()},
                                                  {"SpecialtyMaker", {{"FinishAt", sandbox::Now().AddHours(3)}}},
                                                  {"Facility", {{"State", "Normal"}}},
                                                  {"FieldPet", Json::object()},
                                                  {"ActBuilding", Json::object()}};
    situation = "Village";
    kept = folder_.Path() + "/kept";
    sandbox::World world({"sandbox/world", "assets/data", situation, "", kept});
    Json &player = world.State["Player"], &town = world.State["Town"];
    player["PetItemList"] = player["SpecialtyItemList"] = player["Artifact"]["ArtifactItemList"] = Json::array();
    town["FarmList"] = town["ActBuildingList"] = town["FacilityInvenList"] = Json::array();
    // Replaces the whole object, so pets that the situation brought along are gone as well.
    town["FieldPet"] = {{"Capacity", 9}, {"FieldPetList", Json::array()}};

    sandbox::Cells cells(world.Design, town);
    cells.MindTheLand(sandbox::Archives(Sandbox::ArchivesFolder()), 1);
    int kinds = 0;
    for (const auto& [name, fields] : sorts) {
      for (const auto& [ref, row] : world.Design.Rows(sandbox::SortNamed(name).Table)) {
        // A row of type NamePlate is a sort of its own, with its own fields and list, although it
        // comes from the table of another sort.
        const sandbox::Sort& sort = sandbox::SortNamed(row.value("Type", "") == "NamePlate" ? "NamePlate" : name);
        Json thing = fields;
        // The counter runs on across all sorts, so the first thing gets number 100, the next 101,
        // and no number occurs twice.
        thing.update({{sort.No(), 100 + kinds++}, {sort.Ref(), ref}, {"TownRef", 1}, {"Direction", "South"}});
        PutDown(cells, sort, thing);
        // The list receives a copy, so PutDown must have filled in the position before.
        sort.In(town).push_back(thing);
      }
    }
    world.Keep();
    return kinds;
  }

  static void PutDown(sandbox::Cells& cells, const sandbox::Sort& sort, Json& thing) {
    // Tries 16 rows of 15 places, from (30, 24) to (-26, -21), until one is accepted. That place
    // stays in the thing.
    for (int y = 24; y > -24; y -= 3) {
      for (int x = 30; x > -30; x -= 4) {
        thing["Pos"] = {{"X", x}, {"Y", y}};
        if (cells.Take(sort, thing)) return;
      }
    }
    // FAIL leaves only this function, which is why it returns nothing. KeepOneOfEach goes on, but
    // the test counts as failed.
    FAIL() << "The village is full";
  }

  static OutdoorKind::Thing Standing(const InstanceID& id) {
    auto find = OutdoorKind::Of(id.Type()).Find;
    return find ? find(id) : OutdoorKind::Thing();
  }
  // Works only for a thing that stands, as it reads through the controller. Stands therefore asks
  // for the object first.
  static GridPos CellOf(const InstanceID& id) { return Standing(id).Ctrl->Placement.GridPos; }
  static bool Stands(IdentifierType type, GridPos cell) {
    return std::ranges::any_of(AllActive<Identity>(), [&](Identity* shown) {
      return shown->ID().Type() == type && Standing(shown->ID()).Object && CellOf(shown->ID()) == cell;
    });
  }

  // Returns the things of the town, each with the number by which the catalogue lists it. Leaves out the pets' houses,
  // because they are put away with the pets.
  static std::vector<std::pair<InstanceID, std::int32_t>> ThingsOfTheTown() {
    // The list holds copies of the IDs, since the test removes and recreates the things while it
    // walks over them.
    std::vector<std::pair<InstanceID, std::int32_t>> things;
    for (Identity* shown : AllActive<Identity>()) {
      const InstanceID& id = shown->ID();
      if (!Standing(id).Object || id.Type() == IdentifierType::PetHouse) continue;
      bool isPet = id.Type() == IdentifierType::FieldPet;
      things.emplace_back(id, isPet ? GetOrNull(Data().FieldPets, id.No())->PetRef->ID() : shown->refID);
    }
    return things;
  }

  // Puts the thing into the bag after a long press. Returns false if the game does not offer that.
  bool Store(const InstanceID& id) {
    auto& touch = *UIManager::Instance().ActionCtrl;
    if (!touch.CanHandleLongPress(Find(id))) return false;
    touch.HandleLongPress(Find(id));
    UIManager::Instance().GetUIStateBase()->OnTouchEnd({}, {});
    Pass(0.5);
    bool isOffered = Find("Store") != nullptr;
    Touch(isOffered ? "Store" : "Cancel");
    // The thing is away only when its controller has gone. Without an offer there is nothing to
    // wait for.
    WaitUntil([&] { return !isOffered || !Standing(id).Ctrl; });
    Pass(0.5);
    return isOffered;
  }

  void TakeOut(std::int32_t design, GridPos to) {
    using enum PropCatalogue::Tab;
    // The caller does not know the tab, so they are tried in turn until one has the card. If none
    // has it, nothing is placed and the caller's look at the cell fails.
    for (int tab : {TabFacilityBag, TabArtifactBag, TabWorshipStatue}) {
      OpenCatalogue(tab);
      if (!Card(design)) continue;
      DragCard(design, to);
      Touch("00_Place");
      WaitUntil([] { return State() != UIState::PlaceOutdoor; });
      break;
    }
    Pass(1);
    if (State() == UIState::PlaceOutdoorReady) Touch("PropSelect Widget/Close");
    Pass(1);
  }

  TemporaryFolder folder_;
};

TEST_F(PutAway, WhateverGoesIntoTheBagComesOutAgain) {
  int kinds = KeepOneOfEach();
  Enter(R"({"Operators": {"Visitors": 0, "Guests": []}})");
  WaitForAnswer("TownLoadFinishedReq");
  std::set<std::pair<IdentifierType, std::int32_t>> seen;
  for (auto [id, design] : ThingsOfTheTown()) {
    SCOPED_TRACE(fmt::format("{} of kind {}", design, static_cast<int>(id.Type())));
    GridPos cell = CellOf(id);
    // A kind that has made the trip is not put away again, and one that Store refuses is not
    // counted.
    if (seen.contains({id.Type(), design}) || !Store(id)) continue;
    seen.emplace(id.Type(), design);
    EXPECT_FALSE(Stands(id.Type(), cell));
    GoTo({cell.gridX + 4, cell.gridY});
    TakeOut(design, cell);
    EXPECT_TRUE(Stands(id.Type(), cell));
  }
  EXPECT_EQ(std::ssize(seen), kinds);
}

}  // namespace
