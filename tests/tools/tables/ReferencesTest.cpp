/*
 * Checks which references from one table to the rows of others are reported as broken, and with
 * what words. Each test gives a table's name and text to Faults, which runs both checks of the
 * references namespace against a few tables held in memory and splits their joined text into
 * lines. The expected lines are compared in order, so the order of the reports is tested too.
 */
#include "tools/table-compiler/References.h"

#include <gmock/gmock.h>

#include <map>

namespace {

using Json = nlohmann::ordered_json;
using testing::ElementsAre;

// Returns the faults that are found in a file if the tables have only these rows. Each fault is a line.
std::vector<std::string> Faults(const std::string& name, const std::string& json) {
  static const std::map<std::string, Json> tables = {
      {"Stuff", {{"1", {}}, {"2", {}}}}, {"Furniture", {{"3", {}}}}, {"Crop", {{"1", {}}}},
      {"en/Crop", {{"1", "Carrot"}}},    {"Npc", {{"4", {}}}},       {"en/QuestGuide", {{"1", {}}, {"2", {}}}},
  };
  // Null says that the table itself is unknown, which differs from a table without the row. That
  // is why the quest below may name 7 in PreQuest without a fault: there is no MainQuest here. The
  // tables are static, so the lambda needs no capture and its pointers stay valid.
  auto rows = [](const std::string& table) {
    auto found = tables.find(table);
    return found == tables.end() ? nullptr : &found->second;
  };
  LinedJson file(name + ".json", json);
  // The faults of FaultsOf come before those of MissingBeside, and the expectations below rely on
  // that order.
  std::istringstream faults(references::FaultsOf(name, file, rows) + references::MissingBeside(name, file, rows));
  std::vector<std::string> lines;
  for (std::string line; std::getline(faults, line);) lines.push_back(line);
  return lines;
}

// Item 2 exists and ItemRef 0 is not reported, so only 8 remains. Its line is that of the number
// itself, the fifth, and not the third, where the recipe begins.
TEST(References, ARowThatIsNotThereIsToldWithItsLine) {
  EXPECT_THAT(Faults("FactoryRecipe", R"({
    "1": {"Material1": {"ItemRef": 2, "Count": 7}, "Material2": {"ItemRef": 0}},
    "2": {
      "Material1": {"Count": 7,
        "ItemRef": 8
      }
    }})"),
              ElementsAre("FactoryRecipe.json:5: Stuff.json has no 8, which Material1.ItemRef names"));
  EXPECT_THAT(Faults("MainQuest", "{\"1\": {\"OpenNpcID\": 4,\n\"PreQuest\": [7]}, \"2\": {\"OpenNpcID\": 5}}"),
              ElementsAre("MainQuest.json:2: Npc.json has no 5, which OpenNpcID names"))
      << "nothing is said of rows in a table that cannot be read";
}

// With the type Furniture, product 3 is found among the furniture, and material 1 is missed there
// although Stuff has a 1. Product 9 of the type Sock is in no table, yet nothing is told of it.
TEST(References, AWordBesideANumberCanDecideWhatItNames) {
  EXPECT_THAT(Faults("CraftDesign", R"({
    "1": {"Type": "Furniture", "Product": 3, "Material1": {"ItemRef": 1}},
    "2": {"Type": "Sock", "Product": 9}})"),
              ElementsAre("CraftDesign.json:2: Furniture.json has no 1, which Material1.ItemRef names"));
}

// Here a row's own id is looked up in other tables. Crop 2 has goods but no name and gives one
// fault; crop 3 lacks both and gives two. The faults are grouped by the table that lacks the row,
// not by crop.
TEST(References, ACropNeedsItsGoodsAndItsName) {
  EXPECT_THAT(Faults("Crop", "{\"1\": {},\n\"2\": {},\n\"3\": {}}"),
              ElementsAre("Crop.json:3: Stuff.json has no 3, which Crop 3 needs",
                          "Crop.json:2: en/Crop.json has no 2, which Crop 2 needs",
                          "Crop.json:3: en/Crop.json has no 3, which Crop 3 needs"));
}

TEST(References, AQuestNeedsItsSheet) {
  EXPECT_THAT(Faults("MainQuest", "{\"2\": {},\n\"3\": {}}"),
              ElementsAre("MainQuest.json:2: en/QuestGuide.json has no 3, which MainQuest 3 needs"));
}

// In the patch, the keys "FarmNo=1" and "+" are left out of the reported path, so both faults name
// Town.FarmList.CropRef.
TEST(References, TheWorldAndItsPatchesNameRowsToo) {
  EXPECT_THAT(Faults("Town", "{\"FarmList\": [{\"CropRef\": 1},\n{\"CropRef\": 6}]}"),
              ElementsAre("Town.json:2: Crop.json has no 6, which FarmList.CropRef names"));
  EXPECT_THAT(Faults("Village", R"({"Town": {"FarmList": {"FarmNo=1": {"CropRef": 5}, "+": [{"CropRef": 7}]}}})"),
              ElementsAre("Village.json:1: Crop.json has no 5, which Town.FarmList.CropRef names",
                          "Village.json:1: Crop.json has no 7, which Town.FarmList.CropRef names"));
}

}  // namespace
