/*
 * Loads the tables in assets/data through TableText and checks rules that span several of them,
 * such as that goods can be had by the level at which somebody asks for them. Most tests walk the
 * rows as JSON from Records, which keeps each table after its first use, and a few take the typed
 * records from Load. LevelsOfGoods works out when goods become available, and the tests of orders
 * and of the story measure their demands against it. The paths are relative, so the tests must run
 * in the folder that contains assets.
 */
#include "engine/thrift/Json.h"
#include "engine/thrift/Record.h"
#include "engine/thrift/RecordType.h"
#include "game/design/Contents.h"
#include "schema/Registry.h"
#include "schema/design/Constant.h"
#include "schema/design/Factory.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "tools/table-compiler/TableText.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>

// Tests that the tables in assets/data fit together.
namespace {

using Json = nlohmann::ordered_json;

// A file that cannot be opened is not read, and the table is then compiled from nothing. The
// folder goes directly before the name, so it must end in a slash. Any folder selects the
// translated type: "Stuff" alone gives Kivra.Blueprint.StuffTable, with a folder it is
// Kivra.Blueprint.L10N.StuffTable.
std::shared_ptr<engine::thrift::Record> Load(const std::string& name, const std::string& folder = "") {
  std::string file = "assets/data/" + folder + name + ".json";
  std::ifstream stream(file);
  TableText text;
  if (stream) text.Read(file, std::string(std::istreambuf_iterator<char>(stream), {}));
  return text.Compile(
      *Kivra::FindRecordType("Kivra.Blueprint." + std::string(folder.empty() ? "" : "L10N.") + name + "Table"));
}

const Json& Records(const std::string& name, const std::string& folder = "") {
  // A map does not move its elements when it grows, so the references returned earlier stay valid
  // while further tables are loaded. The tests depend on this, since their nested loops hold rows
  // of several tables at once.
  static std::map<std::string, Json> tables;
  auto [found, isNew] = tables.try_emplace(folder + name);
  // An empty table may have no Records at all, so an empty object takes their place and loops over
  // it do nothing.
  if (isNew) found->second = engine::thrift::ToJson(*Load(name, folder)).value("Records", Json::object());
  return found->second;
}

// Returns the ids in a field, which is a number, an item or a list of items.
std::vector<std::string> IdsIn(const Json& value) {
  // Zero means no item. Other numbers become text, because the rows of a table are found by text
  // keys: 7 gives "7", and [{"ItemRef": 3}, {"ItemRef": 0}] gives just "3". An object without
  // ItemRef throws.
  if (value.is_number()) return value == 0 ? std::vector<std::string>() : std::vector{value.dump()};
  if (value.is_object()) return IdsIn(value.at("ItemRef"));
  std::vector<std::string> ids;
  for (const Json& item : value) {
    for (std::string& id : IdsIn(item)) ids.push_back(std::move(id));
  }
  return ids;
}

TEST(World, HasTheShellfishAndAsManyFishAsTheGameCountsOn) {
  EXPECT_TRUE(Records("Shellfish").contains(std::to_string(GameConfig::Contents::ShellfishRefID)));
  // Three kinds of fish gather around an angler's float.
  for (const char* habitat : {"River", "Sea"}) {
    int kinds = 0;
    for (const auto& fish : Records("Fish")) kinds += fish.at("Habitat") == habitat;
    EXPECT_GE(kinds, 3) << habitat;
  }
}

TEST(World, GivesEveryConstantAValue) {
  auto constants = std::static_pointer_cast<Kivra::Blueprint::ConstantTable>(Load("Constant"));
  // Goes through the members of the enum and not through the rows, because a constant that the
  // table lacks would otherwise go unnoticed.
  for (const auto& member : Kivra::Blueprint::kConstantTypeNames.members) {
    auto constant = constants->Item(static_cast<Kivra::Blueprint::ConstantType>(member.value));
    EXPECT_TRUE(constant && !constant->Value().empty()) << member.name;
  }
}

TEST(World, OffersARecipeOnlyWhenItsMaterialsAreThere) {
  auto goods = std::static_pointer_cast<Kivra::Blueprint::StuffTable>(Load("Stuff"));
  auto recipes = std::static_pointer_cast<Kivra::Blueprint::FactoryRecipeTable>(Load("FactoryRecipe"));
  auto factories = std::static_pointer_cast<Kivra::Blueprint::FactoryTable>(Load("Factory"));
  // Ids that do not exist at all are reported by the tables' compiler.
  for (const auto& [id, recipe] : recipes->Records()) {
    auto factory = factories->Item(recipe->Factory());
    // A recipe may not open before the first workshop that makes it, nor, below, before any of its
    // materials: a recipe for level 8 fails with a material for level 9.
    EXPECT_TRUE(factory && recipe->LevLimit() >= factory->LevLimit1()) << id;
    for (const auto& material : {recipe->Material1(), recipe->Material2(), recipe->Material3()}) {
      // A recipe can have fewer than three materials; the others are null.
      if (!material) continue;
      auto stuff = goods->Item(material->ItemRef());
      EXPECT_TRUE(stuff && recipe->LevLimit() >= stuff->LevLimit()) << id << " " << material->ItemRef();
    }
  }
}

// Without a plain look, the servers do not know how much room a workshop takes, and nobody can build it.
TEST(World, HasAPlainLookForEachWorkshop) {
  for (const auto& [id, workshop] : Records("Factory").items()) {
    // The field holds a number and the id is a key, so the number is written out for the
    // comparison: 12 becomes "12". A text would keep its quotation marks and never match.
    EXPECT_TRUE(std::ranges::any_of(Records("FactorySkin"), [&](const Json& look) {
      return look.at("Factory").dump() == id && look.value("Default", false);
    })) << id;
  }
}

// Returns the level from which on each kind of goods can be grown, made, caught or found.
std::map<std::string, int> LevelsOfGoods() {
  std::map<std::string, int> levels;
  // Goods can have several sources, and the earliest one counts. Since emplace leaves a known
  // entry alone, the lower level has to be stored by hand: 12 and then 8 gives 8.
  auto comeFrom = [&levels](const Json& goods, int level) {
    for (const std::string& id : IdsIn(goods)) {
      auto [known, isNew] = levels.emplace(id, level);
      if (!isNew) known->second = std::min(known->second, level);
    }
  };
  // Crops with other seeds are left out; a crop without a SeedType counts as Normal. The level is
  // not in the crop's row but in the goods with the same id.
  for (const auto& [id, crop] : Records("Crop").items()) {
    if (crop.value("SeedType", "Normal") == "Normal") levels[id] = Records("Stuff").at(id).at("LevLimit");
  }
  // This assigns and so replaces what is there. It has to come before the calls of comeFrom, or it
  // could overwrite a lower level that they found.
  for (const auto& [id, recipe] : Records("FactoryRecipe").items()) levels[id] = recipe.at("LevLimit");
  for (const Json& tree : Records("Tree")) comeFrom(tree.at("FruitID"), tree.at("LevLimit"));
  for (const Json& animal : Records("Livestock")) comeFrom(animal.at("Product"), animal.at("LevLimit"));
  for (const Json& shellfish : Records("Shellfish")) comeFrom(shellfish.at("Reward"), 1);
  // Each permit to fish is paired with each grade of fish, so the lowest permit decides for all of
  // them: permits at levels 10 and 20 give 10.
  for (const Json& permit : Records("ActionPermit")) {
    if (permit.at("Action") != "Fishing") continue;
    for (const Json& fish : Records("FishGrade")) comeFrom(fish.at("StuffReward"), permit.at("Level"));
  }
  // A visiting animal's level is in one table and its gifts are in another; AnimalId joins them.
  // Only the normal reward counts.
  for (const Json& visit : Records("AnimalQty")) {
    for (const Json& gift : Records("AnimalRewardSeq")) {
      if (gift.at("AnimalId") == visit.at("AnimalId")) comeFrom(gift.at("NormalReward"), visit.at("Lv"));
    }
  }
  return levels;
}

TEST(World, AsksOnlyForGoodsThatThereAreByThenAndPaysForThem) {
  const auto levels = LevelsOfGoods();
  struct {
    const char *order, *pay;
  } orders[] = {{"BoardOrder", "BoardOrderCoin"},
                {"BoatOrder", "BoardOrderCoin"},  // the reward of a boat is calculated from it
                {"TimeOrder", "TimeOrderCoin"},
                {"NpcOrder", "NpcOrderCoin"},
                {"WillowOrder", "WillowOrderCoin"}};
  for (const auto& [id, goods] : Records("Stuff").items()) {
    for (auto [order, pay] : orders) {
      if (!goods.value(order, false)) continue;
      // Goods without an entry have no known source, so an order for them fails just like one that
      // comes too early. Goods that can be had from level 12 on fail with an OrderLevLimit of 10.
      auto level = levels.find(id);
      EXPECT_TRUE(level != levels.end() && level->second <= goods.at("OrderLevLimit")) << order << " " << goods;
      EXPECT_GT(goods.value(pay, 0), 0) << order << " " << goods;
    }
  }
  for (const auto& [id, quest] : Records("MainQuest").items()) {
    for (std::string action : {"Action1", "Action2", "Action3"}) {
      std::string kind = quest.value(action, "");
      // In these three kinds of action, the first parameter is the id of goods. Other kinds are
      // skipped, since their parameter would be looked up among goods wrongly.
      if (kind != "FactoryProductCollect" && kind != "FixedNpcOrderSupply" && kind != "FarmCropCollect") continue;
      // Goods without a source make at() throw, which fails the test as well.
      EXPECT_LE(levels.at(quest.at(action + "Param1").dump()), quest.at("LevLimit")) << id;
    }
  }
}

// Quests do not begin with somebody in a building, nor lead to a shop that is still closed. The player does not wait
// for a level between two quests, unless the next one asks for goods that come later.
TEST(World, TellsAStoryThatGoesOn) {
  const auto levels = LevelsOfGoods();
  for (const auto& [id, quest] : Records("MainQuest").items()) {
    EXPECT_EQ(Records("Npc").at(quest.at("OpenNpcID").dump()).value("BuildingID", 0), 0) << id;
    for (const char* table : {"Shop", "BeautyShop"}) {
      for (const Json& house : Records(table)) {
        // Only houses of grade 1 count. The third parameter of the quest's first action is
        // compared with the house's Npc, and a missing parameter counts as 0.
        bool isVisited = house.at("Npc") == quest.value("Action1Param3", 0) && house.at("Grade") == 1;
        if (isVisited) EXPECT_LE(house.at("LevLimit"), quest.at("LevLimit")) << id << " leads to a closed door";
      }
    }
    // A quest without a predecessor has nothing to follow on from, so its level is not checked.
    // For the others, only the first predecessor is looked at.
    if (quest.value("PreQuest", Json::array()).empty()) continue;
    const Json& last = Records("MainQuest").at(quest.at("PreQuest").at(0).dump());
    // The estimate is cautious: the player has just reached the level of the last quest, owns no
    // experience towards the next one, and gains only what that quest gives.
    int level = last.at("LevLimit"), exp = last.at("Exp");
    for (std::string action : {"Action1", "Action2", "Action3"}) {
      std::string kind = last.value(action, "");
      if (kind != "FactoryCompletePossess" && kind != "RanchCompletePossess") continue;
      // The beginning of the action's name is also the table's: FactoryCompletePossess leads to
      // Factory, RanchCompletePossess to Ranch. Whoever finished such a quest has the building,
      // and so has at least the level at which it opens.
      const Json& built = Records(kind.substr(0, kind.find("Complete"))).at(last.at(action + "Param1").dump());
      level = std::max(level, built.at("LevLimit1").get<int>());
    }
    // Spends the experience level by level. From level 5 with 250, where levels 5, 6 and 7 ask for
    // 100, 120 and 140, it leaves 150 at level 6 and 30 at level 7, and stops there. The table
    // needs a row for each level reached, or at() throws.
    for (int needed; exp >= (needed = Records("UserLevel").at(std::to_string(level)).at("Exp")); level++) exp -= needed;
    // This is the permitted wait: if the next quest asks for a product, the player may first rise
    // to the level at which it can be made.
    if (quest.at("Action1") == "FactoryProductCollect") {
      level = std::max(level, levels.at(quest.at("Action1Param1").dump()));
    }
    EXPECT_GE(level, quest.at("LevLimit")) << id;
  }
}

TEST(World, WantsOnTheSideWhatNobodyCanHaveBefore) {
  for (const auto& [id, quest] : Records("SideQuest").items()) {
    std::string thing = quest.at("Action1Param1").dump(), count = quest.at("Action1Param2").dump();
    // For buildings, the count selects the column: a quest for the second workshop compares itself
    // with LevLimit2 of that factory. Livestock has one level whatever the count. For the
    // remaining quests the comparison is with their own level and always holds.
    int opensAt = quest.at("Action1") == "LivestockPossess"       ? Records("Livestock").at(thing).at("LevLimit")
                  : quest.at("Action1") == "RanchCompletePossess" ? Records("Ranch").at(thing).at("LevLimit" + count)
                  : quest.at("Action1") == "FactoryCompletePossess"
                      ? Records("Factory").at(thing).at("LevLimit" + count)
                      : quest.at("LevLimit");  // other quests ask for no thing that opens at a level
    EXPECT_EQ(opensAt, quest.at("LevLimit")) << id;
  }
}

// Side quests are the only way in which players hear of further boats.
TEST(World, CallsWhoeverMayHaveAnotherBoat) {
  for (const auto& [id, boat] : Records("Boat").items()) {
    // Stays 0 if no quest mentions the boat, and then fails unless the boat's level makes 0 fit.
    // If several quests mention it, the last one counts. The quest may open with the boat or one
    // level later; boat 1 needs none.
    int callsAt = 0;
    for (const Json& quest : Records("SideQuest")) {
      if (quest.at("Action1") == "BoatOrderSupplyDone" && quest.at("Action1Param1").dump() == id) {
        callsAt = quest.at("LevLimit");
      }
    }
    int level = boat.at("Lv");
    if (id != "1") EXPECT_TRUE(callsAt == level || callsAt == level + 1) << id;
  }
}

// Players earn coins every day but have few crystals, so second workshops cost coins.
TEST(World, SellsSecondWorkshopsForCoinsAndSomebodyWantsThem) {
  // The highest level at which a side quest opens. A second workshop that opened later would have
  // no side quest after it. A missing Price2 counts as 0 and fails, while a missing LevLimit2
  // counts as 0 and passes.
  int lastWish = 0;
  for (const Json& quest : Records("SideQuest")) lastWish = std::max(lastWish, quest.value("LevLimit", 0));
  for (const auto& [id, factory] : Records("Factory").items()) {
    EXPECT_GT(factory.value("Price2", 0), 0) << id;
    EXPECT_LE(factory.value("LevLimit2", 0), lastWish) << id;
  }
}

// Checks that a player reaches the prosperity that a building asks for by buying one of each thing that is sold for
// coins by then. No single decoration brings as much as the highest demand.
TEST(World, WantsTheProsperityThatALivedInTownHas) {
  int most = 0;
  const struct {
    const char *table, *level, *points;
  } wants[] = {{"Factory", "LevLimit1", "FieldPointLimit1"},
               {"Factory", "LevLimit2", "FieldPointLimit2"},
               {"Site", "LevLimit", "FieldPointLimit"},
               {"Aquarium", "LevLimit", "FieldPointLimit"},
               {"CraftShop", "LevLimit", "FieldPointLimit"}};
  for (auto [table, level, points] : wants) {
    for (const auto& [id, built] : Records(table).items()) {
      // Each thing is counted once, and only if it costs coins and opens no later than the
      // building. If a building for level 8 asks for 50, and things with 20 and 25 points open by
      // then but one with 30 opens at level 9, the sum is 45 and the test fails.
      int wanted = built.value(points, 0), brought = 0;
      for (const char* things : {"Artifact", "Facility"}) {
        for (const Json& thing : Records(things)) {
          bool isSold = thing.value("PriceCoin", 0) > 0 && thing.at("LevLimit") <= built.at(level);
          if (isSold) brought += thing.value("FieldPoint", 0);
        }
      }
      EXPECT_LE(wanted, brought) << table << " " << id;
      most = std::max(most, wanted);
    }
  }
  // This has to follow the loops above, because the highest demand is known only after all the
  // tables have been seen.
  for (const auto& [id, thing] : Records("Artifact").items()) EXPECT_LT(thing.value("FieldPoint", 0), most) << id;
}

TEST(World, SellsCoinsAtEveryLevel) {
  // Both tables have the level as their key, so each level needs a pack of its own.
  for (const auto& [level, row] : Records("UserLevel").items()) {
    EXPECT_TRUE(Records("CoinPack").contains(level)) << level;
  }
}

TEST(World, SellsNothingDearerThanElsewhere) {
  for (const Json& offer : Records("CurrencyShop")) {
    const Json& goods = Records("Stuff").at(offer.at("StuffId").dump());
    // The offer must be truly cheaper: five pieces at 3 crystals each make 15, so the bundle may
    // cost 14 at most. The tickets below may also cost the same as singly. The numbers are taken
    // out as int because JSON values cannot be multiplied.
    EXPECT_LT(offer.at("Crystal"), offer.at("Count").get<int>() * goods.at("CrystalCost").get<int>()) << goods;
  }
  for (const Json& offer : Records("TicketShopItem")) {
    const Json& item = offer.at("Ticket");
    int singly = Records("Ticket").at(item.at("ItemRef").dump()).at("Crystal").get<int>() * item.at("Count").get<int>();
    EXPECT_LE(offer.value("CostCrystal", 0), singly) << offer;
  }
}

}  // namespace
