#include "engine/platform/files/Files.h"
#include "sandbox/World.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

using Json = nlohmann::json;
using testing::HasSubstr;

namespace {

constexpr int kLevel = 10;

// The table that a field's number belongs to. Where it depends, the list that the record stands in decides.
const std::map<std::string, std::string> kTables = {
    {"AchivementRef", "Achievement"},
    {"AnimalRef", "Animal"},
    {"AquariumRef", "Aquarium"},
    {"ArtifactRef", "Artifact"},
    {"BarnItemRef", "Stuff"},
    {"BarnWareHouseRef", "WareHouse"},
    {"BeautyShopRef", "BeautyShop"},
    {"BoatRef", "Boat"},
    {"ClothBagRef", "ClothBag"},
    {"CropRef", "Crop"},
    {"DailyMissionLineRef", "DailyMissionLine"},
    {"EquipmentRef", "Equipment"},
    {"FacilityRef", "Facility"},
    {"FactoryRef", "Factory"},
    {"FameRef", "Fame"},
    {"FarmRef", "Farm"},
    {"FieldSlotRef", "FieldSlot"},
    {"FishRef", "Fish"},
    {"FurnitureRef", "Furniture"},
    {"HairColorRef", "HairColor"},
    {"HouseRef", "House"},
    {"LandmarkRef", "Landmark"},
    {"LivestockRef", "Livestock"},
    {"MailRef", "Mail"},
    {"MainQuestRef", "MainQuest"},
    {"PetRef", "Pet"},
    {"RanchRef", "Ranch"},
    {"ShopRef", "Shop"},
    {"SiloItemRef", "Stuff"},
    {"SiloWareHouseRef", "WareHouse"},
    {"SkinColorRef", "SkinColor"},
    {"SkinRef", "FactorySkin"},
    {"SocialMailRef", "SocialMail"},
    {"StuffRef", "Stuff"},
    {"TicketRef", "Ticket"},
    {"TownRef", "Town"},
    {"TreasureBoxRef", "TreasureBox"},
    {"TreeRef", "Tree"},
    {"WareHouseRef", "WareHouse"},
    {"Artifact.ItemRef", "Artifact"},
    {"BoxList.ItemRef", "Stuff"},
    {"DecoItemList.ItemRef", "Furniture"},
    {"Furniture.ItemRef", "Furniture"},
    {"MaterialList.ItemRef", "Stuff"},
    {"ProductList.ItemRef", "FactoryRecipe"},
    {"Stuff.ItemRef", "Stuff"},
    {"Ticket.ItemRef", "Ticket"},
};

Json Parse(const std::string& file) { return Json::parse(engine::Files::Read(file).value(), nullptr, true, true); }

class SandboxWorld : public testing::Test {
 protected:
  // The row of the table, or null.
  const Json* Find(const std::string& table, int key) {
    auto [rows, isNew] = tables_.try_emplace(table);
    if (isNew) rows->second = Parse("assets/data/" + table + ".json");
    auto row = rows->second.find(std::to_string(key));
    return row == rows->second.end() ? nullptr : &*row;
  }

  void CheckNumbers(const Json& json, const std::string& list = "") {
    for (auto& [name, value] : json.items()) {
      if (value.is_structured()) CheckNumbers(value, json.is_array() ? list : name);
      auto table = kTables.find(name);
      if (table == kTables.end()) table = kTables.find(list + "." + name);
      if (table == kTables.end() || !value.is_number() || value == 0) continue;
      const Json* row = Find(table->second, value);
      EXPECT_TRUE(row) << list << " " << name << " " << value;
      if (!row || !row->is_object() || name == "DailyMissionLineRef") continue;  // missions wait for their level
      for (const char* limit : {"LevLimit", "LevLimit1", "Lv"}) {
        EXPECT_LE(row->value(limit, 0), kLevel) << list << " " << name << " " << value;
      }
    }
  }

  void CheckPlaces(const Json& thing) {
    for (auto& [name, value] : thing.items()) {
      auto table = kTables.find(name);
      if (table == kTables.end() || name == "TownRef") continue;
      const Json* row = Find(name == "FactoryRef" ? "FactorySkin" : table->second,
                             name == "FactoryRef" ? value.get<int>() * 10 + 1 : value.get<int>());
      if (!row || !row->contains("Area")) continue;
      const Json& area = row->at("Area");
      int width = area.value("Width", area.value("X", 0)), height = area.value("Height", area.value("Y", 0));
      std::string direction = thing.value("Direction", "South");
      if (direction == "East" || direction == "West") std::swap(width, height);
      int left = thing["Pos"]["X"].get<int>() - width / 2, bottom = thing["Pos"]["Y"].get<int>() - height / 2;
      for (int x = left; x < left + width; x++) {
        for (int y = bottom; y < bottom + height; y++) {
          auto [other, isFree] = taken_.try_emplace({x, y}, thing.dump());
          EXPECT_TRUE(isFree) << thing.dump() << "\nstands on " << other->second;
          if (!isFree) return;
        }
      }
      return;
    }
  }

  std::map<std::string, Json> tables_;
  std::map<std::pair<int, int>, std::string> taken_;
};

}  // namespace

TEST_F(SandboxWorld, HoldsOnlyWhatTheTablesKnow) {
  for (const char* file :
       {"Player.json", "Events.json", "Town.json", "NpcTown.json", "Neighbour.json", "NeighbourTown.json"}) {
    CheckNumbers(Parse(std::string("sandbox/world/") + file));
  }
}

TEST_F(SandboxWorld, LeavesRoomForEverything) {
  Json town = Parse("sandbox/world/Town.json");
  for (auto& [name, value] : town.items()) {
    if (value.is_object() && value.contains("Pos")) CheckPlaces(value);
    if (!value.is_array()) continue;
    for (const Json& thing : value) {
      if (thing.contains("Pos")) CheckPlaces(thing);
    }
  }
  EXPECT_GT(taken_.size(), 400u);
}

TEST_F(SandboxWorld, CountsItsDatesFromTheStart) {
  sandbox::World world({"sandbox/world", "assets/data"});
  double minutes = (sandbox::Date(world.State["Town"]["FarmList"][2], "GrowAt") - sandbox::Now()).TotalMinutes();
  EXPECT_GT(minutes, 0);
  EXPECT_LE(minutes, 1);
}

TEST_F(SandboxWorld, IsReadBackWhole) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "Village", "", folder.Path() + "/kept"};
  sandbox::World world(sources);
  for (auto& [name, state] : world.State) {
    if (state.is_object() && name != "Player" && name != "Neighbour" && !name.ends_with("Town")) state["Noted"] = name;
  }
  world.State["Tokens"] = {{"Count", 100'007}};
  world.State["Whatever comes next"] = {1, 2.5, "three"};
  world.Keep();
  EXPECT_EQ(sandbox::World(sources).State, world.State);
}

TEST_F(SandboxWorld, WhatWasKeptWhileTheClockWasAheadGoesOn) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "", "", folder.Path() + "/kept"};
  sandbox::World(sources).Keep();
  Json kept = Parse(sources.Kept);
  kept["KeptAt"] = sandbox::Now().AddHours(5000);
  kept["Town"]["FarmList"][2]["GrowAt"] = sandbox::Now().AddHours(5001);
  engine::Files::Write(sources.Kept, kept.dump());
  sandbox::World world(sources);
  EXPECT_NEAR((sandbox::Date(world.State["Town"]["FarmList"][2], "GrowAt") - sandbox::Now()).TotalMinutes(), 60, 1);
}

// Whatever fails here would have a kept town set aside at every start.
TEST_F(SandboxWorld, FitsTheTablesInEverySituation) {
  for (const std::string& file : engine::Files::List("sandbox/world/situations")) {
    sandbox::World world({"sandbox/world", "assets/data", file.substr(0, file.find('.'))});
    for (auto& [name, state] : world.State) EXPECT_NO_THROW(world.Design.CheckNumbers(state)) << file << " " << name;
  }
}

TEST_F(SandboxWorld, TellsWhereAFileIsWrong) {
  TemporaryFolder folder;
  for (const std::string& file : engine::Files::List("sandbox/world")) {
    engine::Files::Write(folder.Path() + "/" + file, engine::Files::Read("sandbox/world/" + file).value());
  }
  engine::Files::Write(folder.Path() + "/Town.json", R"({"FarmList": [{"FarmNo": 1, "CropRef": "carrot"}]})");
  try {
    sandbox::World world({folder.Path(), "assets/data"});
    FAIL();
  } catch (const std::exception& error) {
    EXPECT_THAT(error.what(), HasSubstr("Town.json: FarmList.0.CropRef"));
  }
}
