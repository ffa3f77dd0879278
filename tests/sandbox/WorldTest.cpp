/*
 * Loads sandbox worlds from the JSON files in sandbox/world and the tables in assets/data, and
 * checks both their content and what becomes of a world that is saved and loaded again. The
 * content tests look up table rows by the numbers in the files, compare level limits and lay the
 * buildings of a town on a grid of cells. Several of the saving tests build a World with a Kept
 * path in a temporary folder, call Keep, edit the kept JSON and build a second World from it. The
 * paths are relative, so the tests depend on the working directory.
 */
#include "engine/platform/files/Files.h"
#include "sandbox/Archives.h"
#include "sandbox/Sandbox.h"
#include "sandbox/World.h"
#include "sandbox/rules/Cells.h"
#include "tests/support/TemporaryFolder.h"
#include "tools/table-compiler/References.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <nlohmann/json.hpp>

using Json = nlohmann::json;
using testing::HasSubstr;

namespace {

// Is a constant, not read from the world, so it has to follow when the player's level in the files
// changes.
constexpr int kLevel = 10;

// The last two arguments make the parser throw on malformed text and skip comments in the files.
// value() throws if there is no content, so a wrong path fails the test instead of giving an empty
// document.
Json Parse(const std::string& file) { return Json::parse(engine::Files::Read(file).value(), nullptr, true, true); }

// Googletest builds a new fixture for each test, so neither the tables read by Find nor the cells
// filled by CheckPlace are carried from one test to the next.
class SandboxWorld : public testing::Test {
 protected:
  // Returns the row of the table, or nullptr if there is none.
  const Json* Find(const std::string& table, int key) {
    // Only a new name gets an entry here, so a table is parsed once per test however many rows are
    // looked up. The returned pointer leads into tables_ and stays valid as long as the fixture,
    // because std::map does not move its entries and a parsed table is not changed again.
    auto [rows, isNew] = tables_.try_emplace(table);
    if (isNew) rows->second = Parse("assets/data/" + table + ".json");
    auto row = rows->second.find(std::to_string(key));
    return row == rows->second.end() ? nullptr : &*row;
  }

  // Checks that the player's level allows everything that the file names. Rows that do not exist are reported by the
  // tables' compiler.
  void CheckLevels(const std::string& name) {
    // Is read as LinedJson rather than by Parse, because PlaceOf has to tell where in the file an
    // offending number stands.
    LinedJson file("sandbox/world/" + name + ".json", engine::Files::Read("sandbox/world/" + name + ".json").value());
    references::Visit(name, file.Root(), [&](const auto& number, const std::string& field, std::string_view table) {
      const Json* row = Find(std::string(table), number);
      if (!row || !row->is_object() || field.ends_with("DailyMissionLineRef")) return;  // missions wait for their level
      // A limit that the row lacks counts as 0 and passes. With kLevel at 10, a row with LevLimit
      // 10 is allowed and one with LevLimit 11 is reported.
      for (const char* limit : {"LevLimit", "LevLimit1", "Lv"}) {
        EXPECT_LE(row->value(limit, 0), kLevel) << file.PlaceOf(number) << " " << field;
      }
    });
  }

  // Things with a place come in two forms: a field that is itself an object with a Pos, and a
  // field that is an array of such objects. contains is false for values that are not objects, so
  // lists of plain numbers are passed over.
  void CheckPlaces(const Json& town) {
    // Two towns may use the same coordinates, so the cells of the town checked before have to go.
    // The new ones remain after the call, and LeavesRoomForEverything counts them.
    taken_.clear();
    for (auto& [name, value] : town.items()) {
      if (value.is_object() && value.contains("Pos")) CheckPlace(value);
      if (!value.is_array()) continue;
      for (const Json& thing : value) {
        if (thing.contains("Pos")) CheckPlace(thing);
      }
    }
  }

  // Enters each cell under the thing in taken_ and reports the first one that is occupied. The
  // size is not in the thing itself: it comes from the first of its references, in alphabetical
  // order of the fields, whose row has an Area. A thing without such a row takes no cells.
  void CheckPlace(const Json& thing) {
    for (auto& [name, value] : thing.items()) {
      std::string table(references::TableOf(name));
      if (table.empty()) continue;
      // The size of a factory is in FactorySkin, under ten times the factory's number plus one:
      // FactoryRef 3 is looked up as row 31.
      const Json* row = Find(name == "FactoryRef" ? "FactorySkin" : table,
                             name == "FactoryRef" ? value.get<int>() * 10 + 1 : value.get<int>());
      if (!row || !row->contains("Area")) continue;
      const Json& area = row->at("Area");
      // Some areas have Width and Height, others X and Y. A missing side counts as 0, and then the
      // loops below take no cell.
      int width = area.value("Width", area.value("X", 0)), height = area.value("Height", area.value("Y", 0));
      std::string direction = thing.value("Direction", "South");
      // Facing east or west means a quarter turn, so the sides change places: an area of 4 by 2
      // covers 2 by 4 cells.
      if (direction == "East" || direction == "West") std::swap(width, height);
      // The halves are rounded down. At X = 6, a width of 3 gives left = 6 - 1 = 5 and the cells 5
      // to 7, and a width of 4 gives left = 6 - 2 = 4 and the cells 4 to 7.
      int left = thing["Pos"]["X"].get<int>() - width / 2, bottom = thing["Pos"]["Y"].get<int>() - height / 2;
      for (int x = left; x < left + width; x++) {
        for (int y = bottom; y < bottom + height; y++) {
          // An occupied cell keeps the text of its first owner, so the message can show both
          // things.
          auto [other, isFree] = taken_.try_emplace({x, y}, thing.dump());
          EXPECT_TRUE(isFree) << thing.dump() << "\nstands on " << other->second;
          // One message per thing is enough. Without the return, two buildings of 4 by 4 on the
          // same spot would give 16.
          if (!isFree) return;
        }
      }
      // A second reference with an Area must not be placed as well, or the thing would collide
      // with its own cells.
      return;
    }
  }

  std::map<std::string, Json> tables_;
  // Leads from the X and Y of a cell to the JSON text of what stands there. The land is not part
  // of the key, so all lands of a town share one grid.
  std::map<std::pair<int, int>, std::string> taken_;
};

}  // namespace

TEST_F(SandboxWorld, HasOnlyWhatItsLevelAllows) {
  for (const char* name :
       {"Player", "Events", "Town", "NpcTown", "Neighbour", "NeighbourTown", "EveryPlayer", "EveryTown"}) {
    CheckLevels(name);
  }
}

TEST_F(SandboxWorld, LeavesRoomForEverything) {
  sandbox::World world({"sandbox/world", "assets/data"});
  for (const char* town : {"Town", "NeighbourTown"}) {
    CheckPlaces(world.State[town]);
    // Guards against a check that passes because it found nothing to place, for instance after a
    // field was renamed.
    EXPECT_GT(taken_.size(), 200u) << town;
  }
}

// Nothing may stand on roads or water, because a player who picks it up could not put it back.
TEST_F(SandboxWorld, LeavesRoadsAndWaterFree) {
  std::string archives = Sandbox::ArchivesFolder();
  for (const char* situation : {"", "Newcomer", "Village"}) {
    sandbox::World world({"sandbox/world", "assets/data", situation});
    for (const char* town : {"Town", "NeighbourTown"}) {
      Json& state = world.State[town];
      for (const Json& land : state["TownRefList"]) {
        // Holds only the lands and the sites. The buildings are left out because they are offered
        // to Take one by one below.
        Json bare = {{"TownRefList", state["TownRefList"]}, {"SiteDic", state.value("SiteDic", Json::object())}};
        sandbox::Cells cells(world.Design, bare);
        cells.MindTheLand(sandbox::Archives(archives), land["TownRef"]);
        for (const sandbox::Sort& sort : sandbox::kSorts) {
          for (const Json* thing : sort.All(state)) {
            // A thing without a TownRef counts as standing on land 1. Things on other lands are
            // skipped, as the cells were prepared for this land alone, and get their turn with
            // their own land.
            if (thing->value("TownRef", 1) != land["TownRef"]) continue;
            EXPECT_TRUE(cells.Take(sort, *thing)) << situation << " " << town << ": " << sort.Name << " " << *thing;
          }
        }
      }
    }
  }
}

TEST_F(SandboxWorld, CountsItsDatesFromTheStart) {
  sandbox::World world({"sandbox/world", "assets/data"});
  // Now is asked after the world was built. The time that passes in between only lowers the
  // result, so a crop set to ripen one minute after the start gives slightly less than 1.
  double minutes = (sandbox::Date(world.State["Town"]["FarmList"][2], "GrowAt") - sandbox::Now()).TotalMinutes();
  EXPECT_GT(minutes, 0);
  EXPECT_LE(minutes, 1);
}

// A player who plays on two days of three has to reach the last level.
TEST_F(SandboxWorld, HasAPassWhoseLastLevelCanBeReached) {
  sandbox::World world({"sandbox/world", "assets/data"});
  const Json& bag = world.State["Player"];
  double days =
      (sandbox::Date(bag["BattleTicketInfo"], "EndAt") - sandbox::Date(bag["BattleTicketInfo"], "StarAt")).TotalDays();
  double needed = 0;
  for (const Json& level : bag["BattleTicketCfg"]) {
    // Adds up the days that a player needs at the daily maximum: 250 Exp at 100 a day are 2.5
    // days, which is why both are read as double. The last level is left out, because it only has
    // to be reached, not completed.
    if (level != bag["BattleTicketCfg"].back()) needed += level["Exp"].get<double>() / level["DayMaxExp"].get<double>();
  }
  // Two days of three: a pass of 30 days leaves 20 for all levels together.
  EXPECT_LE(needed, days * 2 / 3);
  // The first pass may have begun before the world did, so only the days left until its end count,
  // here without an allowance for missed days.
  EXPECT_LE(needed, (sandbox::Date(bag["BattleTicketInfo"], "EndAt") - sandbox::Now()).TotalDays()) << "the first one";
}

TEST_F(SandboxWorld, IsReadBackWhole) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "Village", "", folder.Path() + "/kept"};
  sandbox::World world(sources);
  for (auto& [name, state] : world.State) {
    // Marks the states with something that is not in the files. A state lost in saving could
    // otherwise be filled again from sandbox/world and look equal.
    if (state.is_object() && name != "Player" && name != "Neighbour" && !name.ends_with("Town")) state["Noted"] = name;
  }
  world.State["Tokens"] = {{"Count", 100'007}};
  // An arbitrary name and a list of mixed types, since keeping must not be limited to states known
  // by name.
  world.State["Whatever comes next"] = {1, 2.5, "three"};
  world.Keep();
  EXPECT_EQ(sandbox::World(sources).State, world.State);
}

// An older version has saved the neighbour, without the data that every player and every town has now. His house stands
// where the tailor's shop would be.
TEST_F(SandboxWorld, GivesWhoWasKeptWhatEverybodyHas) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "Newcomer", "", folder.Path() + "/kept"};
  sources.Archives = Sandbox::ArchivesFolder();
  const Json everyPlayer = Parse("sandbox/world/EveryPlayer.json"), everyTown = Parse("sandbox/world/EveryTown.json");
  const Json house = {{{"HouseRef", 1}, {"TownRef", 1}, {"Pos", {{"X", 6}, {"Y", -8}}}, {"Direction", "South"}}};
  // Saves a fresh world, so that the steps below only have to remove or change what differs in an
  // older file.
  sandbox::World(sources).Keep();
  Json kept = Parse(sources.Kept);
  for (auto& [field, value] : everyPlayer.items()) kept["Neighbour"].erase(field);
  for (auto& [field, value] : everyTown.items()) {
    // The fields that begin with TownRef, among them TownRefList, and WareHouseList stay, so the
    // old town still has its lands.
    if (!field.starts_with("TownRef") && field != "WareHouseList") kept["NeighbourTown"].erase(field);
  }
  kept["Neighbour"]["DailyMission"] = nullptr;  // as a look-up of a missing field leaves it
  kept["Neighbour"]["MainQuest"] = {{"MainQuestRef", 20003}, {"State", "Opened"}};
  kept["Player"]["MainQuest"] = {{"MainQuestRef", 20006}, {"State", "Add"}};
  kept["NeighbourTown"]["House"] = house;
  kept["Seasons"].erase("IndividualRanking");
  // Without a version the file counts as an old one and is repaired when it is loaded.
  kept.erase("Version");
  engine::Files::Write(sources.Kept, kept.dump());

  sandbox::World world(sources);
  EXPECT_FALSE(world.HasBegunAnew());
  EXPECT_TRUE(world.State["Seasons"].contains("IndividualRanking"));
  const Json &marlow = world.State["Neighbour"], &town = world.State["NeighbourTown"];
  // The default makes a missing field null too, so this covers both the erased fields and
  // DailyMission, which was there but null.
  for (auto& [field, value] : everyPlayer.items()) EXPECT_FALSE(marlow.value(field, Json()).is_null()) << field;
  for (auto& [field, value] : everyTown.items()) EXPECT_FALSE(town.value(field, Json()).is_null()) << field;
  EXPECT_EQ(marlow["MainQuest"]["MainQuestRef"], 20003);
  EXPECT_EQ(world.State["Player"]["MainQuest"]["MainQuestRef"], 20005) << "the next one comes with its level";
  EXPECT_EQ(marlow["EquipInfo"]["equipList"].size(), 3u) << "what he wears";
  EXPECT_EQ(town["House"], house);
  CheckPlaces(town);
  // Leaves out what stands in the town, so that the shops can be offered to Take in turn.
  // CheckPlaces has already compared them with the house.
  Json land = {{"TownRefList", town["TownRefList"]}};
  sandbox::Cells cells(world.Design, land);
  cells.MindTheLand(sandbox::Archives(sources.Archives), 1);
  for (const Json& shop : town["ShopList"]) EXPECT_TRUE(cells.Take(sandbox::SortNamed("Shop"), shop)) << shop;
  EXPECT_TRUE(cells.Take(sandbox::SortNamed("BeautyShop"), town["BeautyShop"])) << town["BeautyShop"];

  // A saved world is repaired only once, so it is read back unchanged.
  world.State["Player"]["MainQuest"] = {{"MainQuestRef", 20006}, {"State", "Add"}};
  // This is the quest that became 20005 above. Now it has to stay 20006, because Keep has written
  // a file that needs no repair.
  world.Keep();
  EXPECT_EQ(sandbox::World(sources).State, world.State);
}

// Each player has a chair in the store. In each house there are a bed, which stays, and the piece of furniture that the
// case names.
TEST_F(SandboxWorld, TakesKeptFurnitureOffTheDoormat) {
  constexpr int kBed = 40001, kChair = 40003, kShelf = 40005, kRug = 40008, kPiano = 40009, kPicture = 40201;
  constexpr int kNoMore = 49999;  // is no longer in the tables
  // Whether a piece is in the door depends on the house's grade, on the cell and on the direction:
  // in house 3 the chair at 0/3 facing south stays, but the one at 0/4 facing north goes. The rug,
  // the picture and the piece without a row stay even on a cell where a chair is taken away.
  const struct {
    int grade, piece, x, y;
    const char* facing;
    bool isInDoor;
  } cases[] = {
      {1, kChair, 0, 3, "South", true},    {2, kChair, 0, 3, "East", true},   {3, kChair, 0, 3, "South", false},
      {3, kChair, 0, 4, "North", true},    {4, kShelf, 0, 4, "West", true},   {4, kShelf, 0, 3, "West", false},
      {5, kPiano, 0, 4, "East", true},     {5, kPiano, 0, 3, "East", false},  {2, kRug, 0, 3, "South", false},
      {1, kPicture, 0, 3, "South", false}, {1, kNoMore, 0, 3, "South", false}};
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "", "", folder.Path() + "/kept"};
  sandbox::World(sources).Keep();
  const Json fresh = Parse(sources.Kept);
  for (auto& c : cases) {
    SCOPED_TRACE(fmt::format("{} at {}/{} of house {}", c.piece, c.x, c.y, c.grade));
    // Each case changes its own copy, so nothing is left over from the case before.
    Json kept = fresh;
    // Presents the file as one from an older version, whose houses are put right on loading.
    kept["Version"] = 1;
    for (auto [player, town] : {std::pair("Player", "Town"), {"Neighbour", "NeighbourTown"}}) {
      kept[player]["FieldPoint"] = 50;
      kept[player]["Furniture"]["FurnitureItemList"] = {{{"FurnitureRef", kChair}, {"ItemCount", 1}}};
      Json& house = kept[town]["House"][0];
      house.update({{"HouseRef", c.grade}, {"InteriorPoint", 6}});
      house["DecoItemList"] = Json::array();
      for (auto [no, ref, x, y] : {std::tuple(1, kBed, 2, 0), {2, c.piece, c.x, c.y}}) {
        house["DecoItemList"].push_back({{"ItemNo", no},
                                         {"ItemRef", ref},
                                         {"Pos", {{"X", x}, {"Y", y}, {"Z", 0}}},
                                         {"Direction", no == 1 ? "South" : c.facing},
                                         {"TownRef", 1}});
      }
    }
    engine::Files::Write(sources.Kept, kept.dump());
    sandbox::World world(sources);
    // A world that has begun anew would not contain the furniture set up above, so the checks
    // below would say nothing about it.
    ASSERT_FALSE(world.HasBegunAnew());
    for (sandbox::Player& player : world.Players) {
      const Json &house = player.Town["House"][0], &store = player.Bag["Furniture"]["FurnitureItemList"];
      EXPECT_EQ(house["DecoItemList"].size(), c.isInDoor ? 1u : 2u);
      // Makes sure that the bed is still there and that it was not taken in place of the other
      // piece.
      EXPECT_EQ(house["DecoItemList"][0]["ItemRef"], kBed);
      // A piece that is taken away costs the house and its owner the same 3 points: 6 becomes 3,
      // and 50 becomes 47.
      EXPECT_EQ(house["InteriorPoint"], c.isInDoor ? 3 : 6);
      EXPECT_EQ(player.Bag["FieldPoint"], c.isInDoor ? 47 : 50);
      int stored = 0;
      // Sums over all entries, so it does not matter whether a returned piece raises the count of
      // an entry or gets one of its own.
      for (const Json& item : store) stored += item["ItemCount"].get<int>() * (item["FurnitureRef"] == c.piece);
      // The bools count as 0 or 1. A chair taken from the door gives 1 + 1 = 2 with the one
      // already in the store, a shelf 1 + 0 = 1, and the rug 0.
      EXPECT_EQ(stored, c.isInDoor + (c.piece == kChair));
    }
  }
}

TEST_F(SandboxWorld, WhatWasKeptWhileTheClockWasAheadGoesOn) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "", "", folder.Path() + "/kept"};
  sandbox::World(sources).Keep();
  Json kept = Parse(sources.Kept);
  // The file claims to be from 5000 hours ahead, and the crop ripens at 5001. What counts is the
  // hour between them, so 60 minutes have to remain after loading.
  kept["KeptAt"] = sandbox::Now().AddHours(5000);
  kept.erase("Version");
  kept["Town"]["FarmList"][2]["GrowAt"] = sandbox::Now().AddHours(5001);
  // The form in which older versions noted the month.
  kept["Account"]["MonthOfAttendance"] = engine::DateTime(2031, 5, 1);
  engine::Files::Write(sources.Kept, kept.dump());
  sandbox::World world(sources);
  EXPECT_NEAR((sandbox::Date(world.State["Town"]["FarmList"][2], "GrowAt") - sandbox::Now()).TotalMinutes(), 60, 1);
  EXPECT_EQ(world.State["Account"]["MonthOfAttendance"], "2031-05");
  // Keep is not called in this test after the file was changed: loading alone has to write the
  // shifted dates back.
  EXPECT_EQ(Parse(sources.Kept)["Town"], world.State["Town"]) << "or time would stand still until somebody comes in";
}

TEST_F(SandboxWorld, AKeptPetGrowsByWhatItHadEaten) {
  TemporaryFolder folder;
  sandbox::World::Sources sources{"sandbox/world", "assets/data", "Village", "", folder.Path() + "/kept"};
  // Growing does not use up Exp: 101 with 180 becomes 102 and keeps the 180. Several steps can
  // come at once, as from 201 to 203, and a pet that stays at 103 has its 1000 cut to 899.
  const struct {
    int ref, exp, grown, left;
  } cases[] = {{101, 99, 101, 99}, {101, 180, 102, 180}, {201, 500, 203, 500}, {103, 1000, 103, 899}};
  for (auto& c : cases) {
    // From the second case on, this loads the pet of the case before. That does no harm, because
    // the update replaces both PetRef and Exp.
    sandbox::World world(sources);
    world.State["Player"]["MyPet"].update({{"PetRef", c.ref}, {"Exp", c.exp}});
    world.Keep();
    Json pet = sandbox::World(sources).State["Player"]["MyPet"];
    EXPECT_EQ(std::pair(pet["PetRef"].get<int>(), pet["Exp"].get<int>()), std::pair(c.grown, c.left)) << c.exp;
  }
}

// A player who has finished all lessons does not get those that are added later.
TEST_F(SandboxWorld, KnowsForWhomLessonsAreOver) {
  TemporaryFolder folder;
  const std::string later = folder.Path() + "/data";
  for (const std::string& file : engine::Files::List("assets/data")) {
    if (file.ends_with(".json")) engine::Files::Write(later + "/" + file, *engine::Files::Read("assets/data/" + file));
  }
  Json lessons = Parse("assets/data/Tutorial.json"), all = Json::array();
  for (auto& [key, row] : lessons.items()) all.push_back({{"TutorialRef", std::stoi(key)}, {"State", "Closed"}});
  Json behind = all;
  // The rows are visited in the order of their keys as text, so this reopens the lesson whose key
  // comes first.
  behind[0]["State"] = "Add";
  lessons["5000"] = {{"Name", "Quest"}, {"Activation", true}, {"LevLimit", 1}, {"TutorialType", 1}};
  engine::Files::Write(later + "/Tutorial.json", lessons.dump());

  // Earlier lessons may be missing from the list if 4102 to 4104 are closed, but a lesson that is
  // listed and still open counts as left. With 4102 alone the player is not through either.
  const struct {
    const char* who;
    Json lessons;
    bool isOver;
  } cases[] = {
      {"has had them all", all, true},
      {"came in after them, before some had left the main line",
       Json::parse(R"([{"TutorialRef": 4102, "State": "Closed"},
          {"TutorialRef": 4103, "State": "Closed"}, {"TutorialRef": 4104, "State": "Closed"}])"),
       true},
      {"is at the last",
       Json::parse(R"([{"TutorialRef": 4102, "State": "Add"}, {"TutorialRef": 4103, "State": "Closed"},
          {"TutorialRef": 4104, "State": "Closed"}])"),
       false},
      {"has left the first behind", behind, false},
      {"has one left beside the main line", Json::parse(R"([{"TutorialRef": 4102, "State": "Closed"}])"), false},
      {"has just arrived", Json::array(), false},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.who);
    sandbox::World::Sources sources{"sandbox/world", "assets/data", "", "", folder.Path() + "/kept"};
    sandbox::World(sources).Keep();
    Json kept = Parse(sources.Kept);
    kept["Player"]["Tutorials"] = c.lessons;
    engine::Files::Write(sources.Kept, kept.dump());
    // Loads and saves once with the present tables, before lesson 5000 exists. Seen only with the
    // later tables, a player who had finished everything would look like one with a lesson left.
    sandbox::World(sources).Keep();
    sources.Tables = later;
    sandbox::World world(sources);
    Json& now = world.State["Player"]["Tutorials"];
    EXPECT_EQ(sandbox::Find(now, "TutorialRef", 5000) != nullptr, c.isOver);
    if (!c.isOver) EXPECT_EQ(now, c.lessons);
    // The next case has to start from a fresh world, not from the lessons of this one.
    engine::Files::Remove(sources.Kept);
  }
}

// The client only offers stardust that has rules.
TEST_F(SandboxWorld, KnowsTheRulesOfEachStardust) {
  Json rules = Parse("assets/data/LuckyPowder.json"), tickets = Parse("assets/data/Ticket.json");
  for (auto& [number, ticket] : tickets.items()) {
    if (ticket.value("Type", "") != "LuckyPowder") continue;
    EXPECT_TRUE(sandbox::Find(rules, "TicketID", std::stoi(number))) << ticket.at("Name");
  }
}

// If a situation fails here, its kept towns would be set aside at every start.
TEST_F(SandboxWorld, FitsTheTablesInEverySituation) {
  TemporaryFolder folder;
  for (const std::string& file : engine::Files::List("sandbox/world/situations")) {
    // The situation is the file's name up to the first dot. Each one has its own kept file, so
    // none of them reads the world of another.
    sandbox::World::Sources sources{"sandbox/world", "assets/data", file.substr(0, file.find('.')), "",
                                    folder.Path() + "/" + file};
    sandbox::World world(sources);
    for (auto& [name, state] : world.State) EXPECT_NO_THROW(world.Design.CheckNumbers(state)) << file << " " << name;
    world.Keep();
    // Loads the file that was just kept. Beginning anew would mean that its content was refused.
    EXPECT_FALSE(sandbox::World(sources).HasBegunAnew()) << file;
  }
}

TEST_F(SandboxWorld, TellsWhereAFileIsWrong) {
  const struct {
    const char *file, *json, *message;
  } cases[] = {
      {"Town", R"({"FarmList": [{"FarmNo": 1, "CropRef": "carrot"}]})", "Town.json: FarmList.0.CropRef"},
      {"Player", R"({"Silo": {"SiloItemList": [{"SiloItemRef": 50001, "SiloItemCount": "many"}]}})",
       "Player.json: Silo.SiloItemList.0.SiloItemCount"},
      {"Events", R"({"AttendanceBasic": {"Month": "May"}})", "Events.json: AttendanceBasic.Month"},
      {"Association", R"({"AssociationId": "one"})", "AssociationId: \"one\" is no number"},
  };
  for (auto& c : cases) {
    // Each case gets a new copy of the world's files with one of them replaced, so the message can
    // only come from that file.
    TemporaryFolder folder;
    for (const std::string& file : engine::Files::List("sandbox/world")) {
      if (file.ends_with(".json")) {
        engine::Files::Write(folder.Path() + "/" + file, engine::Files::Read("sandbox/world/" + file).value());
      }
    }
    engine::Files::Write(folder.Path() + "/" + c.file + ".json", c.json);
    EXPECT_THAT([&] { sandbox::World({folder.Path(), "assets/data"}); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr(c.message)));
  }
}

// A patch may only touch what exists. FarmNo=99 picks the element of a list by the value of a
// field, and null removes a field; if there is no such element or field, the constructor throws
// instead of ignoring the patch.
TEST_F(SandboxWorld, TellsWhatAPatchDoesNotFind) {
  for (auto [patch, message] : {std::pair{R"({"Village": {}})", "no file Village"},
                                {R"({"Town": {"FarmList": {"FarmNo=99": {}}}})", "FarmNo=99"},
                                {R"({"Town": {"FactoryProductList": null}})", "no FactoryProductList to remove"}}) {
    EXPECT_THAT([&] { sandbox::World({.Folder = "sandbox/world", .Tables = "assets/data", .Patch = patch}); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr(message)));
  }
}
