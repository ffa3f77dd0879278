#include "engine/platform/files/Files.h"
#include "sandbox/World.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>
#include <string>
#include <vector>

using sandbox::Json;

namespace {

// Tests that a newcomer can get everything in the tables, however long it takes. A failure lists what they cannot get.
//
// The test opens things until nothing new opens. Levels, money, crystals and prosperity come with time, so only things
// that need other things can be out of reach.
class WholeWorld : public testing::Test {
 protected:
  using Things = std::vector<std::string>;
  struct Way {
    std::string Thing;
    Things Needs;
  };

  static std::string Named(const std::string& kind, int ref) { return fmt::format("{} {}", kind, ref); }
  const std::map<int, Json>& Rows(const std::string& table) { return world_.Design.Rows(table); }

  void Open(const std::string& thing, const Things& needs = {}) { ways_.push_back({thing, needs}); }

  // Opens all presents in a row or an event: {"Stuff": {"ItemRef": 1}}, {"TicketReward": [...]}, {"RewardType":
  // "Stuff", "RewardID": 1}. The fields of prices have other names.
  void OpenPresents(const Json& json, const Things& needs) {
    static const std::set<std::string> kKinds = {"Stuff", "Ticket", "Furniture", "Artifact", "Equipment", "Specialty"};
    constexpr std::pair<const char*, const char*> kByType[] = {
        {"RewardType", "RewardID"},   {"RewardItemType", "RewardItemId"},
        {"ContentType", "ArticleID"}, {"RewardItemType", "RewardItemID"},
        {"Type", "StuffID"},          {"AdvType", "AdvStuffID"}};
    for (auto [type, ref] : kByType) {
      if (json.is_object() && json.contains(type) && json.contains(ref) && json[type].is_string()) {
        Open(Named(json[type], json[ref]), needs);
      }
    }
    for (auto& [name, value] : json.items()) {
      if (!value.is_structured()) continue;
      std::string kind = name.substr(0, name.find("Reward"));
      if (name == "OwnerReward" || name == "HanderReward" || name == "RewardTicket") kind = "Ticket";
      OpenPresents(value, needs);
      if (!kKinds.contains(kind)) continue;
      for (const Json& item : value.is_array() ? value : Json::array({value})) {
        if (item.is_object() && item.contains("ItemRef")) Open(Named(kind, item["ItemRef"]), needs);
      }
    }
  }

  // Opens the presents for things that have to open first, such as quests, and the presents that everybody gets in
  // time.
  void OpenAllPresents() {
    for (const char* table :
         {"MainQuest", "SideQuest", "EventQuest", "DailyMissionLine", "WillowOrder", "TimeOrder", "Specialty"}) {
      for (auto& [key, row] : Rows(table)) OpenPresents(row, {Named(table, key)});
    }
    for (const char* table : {"Achievement",      "Advert",         "AttendanceStarterDay",
                              "BoatOrderReward",  "CardBagContent", "ChanceShop",
                              "ClothCollection",  "FishGrade",      "FurnitureCollection",
                              "InvitationReward", "Fame",           "IndividualRankingReward",
                              "LevelChanceShop",  "LevelGuide",     "LemurScoreReward",
                              "LadderGameReward", "TicketShopItem", "TreasureBoxReward",
                              "Tutorial",         "UserLevel"}) {
      for (auto& [key, row] : Rows(table)) OpenPresents(row, {});
    }
    OpenPresents(world_.State["Player"], {});
  }

  Things Materials(const Json& row) {
    Things needs;
    for (int i = 1; i <= 5; i++) {
      if (auto item = row.find("Material" + std::to_string(i)); item != row.end()) {
        needs.push_back(Named("Stuff", item->at("ItemRef")));
      }
    }
    return needs;
  }

  void OpenBuildings() {
    for (const char* table : {"Shop", "BeautyShop"}) {
      for (auto& [key, row] : Rows(table)) {
        if (row["Dummy"]) continue;
        Things needs = Materials(row);
        if (int quest = sandbox::Number(row, "QuestLimit")) needs.push_back(Named("After", quest));
        for (auto& [lower, other] : Rows(table)) {
          bool isBefore = other["GroupID"] == row["GroupID"] &&
                          sandbox::Number(other, "Grade") == sandbox::Number(row, "Grade") - 1;
          if (isBefore && !other["Dummy"]) needs.push_back(Named(table, lower));
        }
        Open(Named(table, key), needs);
      }
    }
  }

  // Returns what has to open before the player can meet this person: the shop in which they live, or an empty list.
  Things Meet(int npc) {
    int home = sandbox::Number(world_.Design.Row("Npc", npc), "BuildingID");
    for (const char* table : {"Shop", "BeautyShop"}) {
      for (auto& [key, row] : Rows(table)) {
        if (home != 0 && sandbox::Number(row, "Npc") == npc && sandbox::Number(row, "Grade") == 1)
          return {Named(table, key)};
      }
    }
    return {};
  }

  void OpenQuests() {
    Open(Named("After", 0));
    for (auto& [key, row] : Rows("MainQuest")) {
      Things needs = Meet(row["OpenNpcID"]);
      for (int before : sandbox::List(row, "PreQuest")) {
        needs.push_back(Named("MainQuest", before));
        // A shop that waits for a quest opens with the quest after it.
        Open(Named("After", before), {Named("MainQuest", before)});
      }
      for (std::string step : {"Action1", "Action2", "Action3"}) {
        std::string action = row.value(step, "");
        int wanted = sandbox::Number(row, step + "Param1");
        if (wanted == 0) continue;
        if (action == "NpcTalk") std::ranges::copy(Meet(wanted), std::back_inserter(needs));
        if (action == "FixedNpcOrderSupply" || action == "FactoryProductCollect" || action == "FarmCropCollect") {
          needs.push_back(Named("Stuff", wanted));
        }
      }
      Open(Named("MainQuest", key), needs);
    }
    for (auto& [key, row] : Rows("SideQuest")) Open(Named("SideQuest", key), Meet(row["OpenNpcID"]));
    for (auto& [key, row] : Rows("EventQuest")) Open(Named("EventQuest", key), Meet(row["OpenNpcID"]));
  }

  // Returns the code of the servers. A mission can only be done if this code names its action, because the servers have
  // to count it.
  static std::string ServersCode() {
    std::string code;
    for (const char* folder : {"sandbox/answers", "sandbox/rules"}) {
      for (const auto& file : std::filesystem::directory_iterator(folder)) {
        code += engine::Files::Read(file.path()).value();
      }
    }
    return code;
  }

  void OpenOrders() {
    const std::string code = ServersCode();
    for (const Json& mission : world_.State["Player"]["DailyMission"]) {
      for (const Json& line : mission["LineList"]) {
        int ref = line["DailyMissionLineRef"];
        const Json& row = world_.Design.Row("DailyMissionLine", ref);
        if (code.find("\"" + row.value("Action", "") + "\"") == std::string::npos) continue;
        // Any one of these goods is enough for the mission.
        for (const Json& target : sandbox::List(row, "ActionTarget")) {
          Open(Named("DailyMissionLine", ref), {Named("Stuff", target)});
        }
        if (sandbox::List(row, "ActionTarget").empty()) Open(Named("DailyMissionLine", ref));
      }
    }
    for (const char* table : {"WillowOrder", "TimeOrder"}) {
      for (auto& [key, row] : Rows(table)) {
        Things needs = Meet(row["NpcID"]);
        if (row.contains("CostTicket")) needs.push_back(Named("Ticket", row["CostTicket"]["ItemRef"]));
        Open(Named(table, key), needs);
      }
    }
  }

  void OpenGoods() {
    for (auto& [key, row] : Rows("Crop")) Open(Named("Stuff", key), {Named("Stuff", key)});  // a crop is its own seed
    for (auto& [key, row] : Rows("Tree")) Open(Named("Stuff", row["FruitID"]));
    for (auto& [key, row] : Rows("Shellfish")) Open(Named("Stuff", row["Reward"]));
    for (auto& [key, row] : Rows("Livestock")) {
      Open(Named("Stuff", row["Product"]["ItemRef"]), {Named("Stuff", row["Feed"])});
    }
    for (auto& [key, row] : Rows("FactoryRecipe")) Open(Named("Stuff", key), Materials(row));
    for (auto& [key, row] : Rows("AnimalRewardSeq")) {
      Open(Named("Stuff", row["NormalReward"]), {Named("Animal", row["AnimalId"])});
    }
    for (auto& [key, row] : Rows("AnimalQty")) Open(Named("Animal", row["AnimalId"]));
    for (auto& [key, row] : Rows("Stuff")) {
      if (row.value("PetItemCollect", false)) Open(Named("Stuff", key));
    }
    for (auto& [key, row] : Rows("Artifact")) {
      if (row.value("Shop", false)) Open(Named("Artifact", key));
    }
    for (auto& [key, row] : Rows("CraftDesign")) Open(Named("Ticket", key));
    // Pets' owners get this ticket when another player has cared for their pet.
    for (auto& [key, row] : Rows("Pet")) Open(Named("Ticket", row["LevUpTicket"]["ItemRef"]));
  }

  // Opens the specialties. Each grade needs the one before it.
  void OpenSpecialties() {
    for (auto& [key, row] : Rows("Specialty")) {
      Things needs = Materials(row);
      if (row.contains("MaterialTicket")) needs.push_back(Named("Ticket", row["MaterialTicket"]["ItemRef"]));
      auto before = Rows("Specialty").find(key);
      if (needs.empty() || before == Rows("Specialty").begin()) continue;
      needs.push_back(Named("Specialty", std::prev(before)->first));
      Open(Named("Specialty", key), needs);
    }
  }

  // Opens the clothes and the furniture that the shops sell, which are those with a price.
  void OpenDisplays() {
    for (auto [table, shop] : {std::pair{"Equipment", "Shop 302"}, {"Furniture", "Shop 312"}}) {
      for (auto& [key, row] : Rows(table)) {
        bool isForHairdresser = row.contains("BeautyShop");
        bool isSold = false;
        for (const char* money : {"Coin", "Heart", "Crystal"}) {
          isSold |= sandbox::Number(row, std::string("DisplayShop") + money) > 0;
        }
        if (isSold) Open(Named(table, key), {isForHairdresser ? "BeautyShop 332" : shop});
      }
    }
  }

  void OpenWhatThePlayerBeginsWith() {
    const Json& bag = world_.State["Player"];
    for (auto [list, field, kind] : {std::tuple{"/Silo/SiloItemList", "SiloItemRef", "Stuff"},
                                     {"/Barn/BarnItemList", "BarnItemRef", "Stuff"},
                                     {"/Furniture/FurnitureItemList", "FurnitureRef", "Furniture"},
                                     {"/SpecialtyItemList", "SpecialtyRef", "Specialty"}}) {
      for (const Json& item : bag.at(Json::json_pointer(list))) Open(Named(kind, item[field]));
    }
  }

  void Play() {
    for (bool isNews = true; isNews;) {
      isNews = false;
      for (const Way& way : ways_) {
        if (had_.contains(way.Thing)) continue;
        if (!std::ranges::all_of(way.Needs, [this](auto& need) { return had_.contains(need); })) continue;
        had_.insert(way.Thing);
        isNews = true;
      }
    }
  }

  // Returns whether the row is something that a player can get. Hair, tools and what everybody wears from the start do
  // not count.
  bool IsGoods(const std::string& table, const Json& row) {
    if (table == "Equipment") return row.value("Collect", false);
    // Tickets 20000 and 30000 are only sold for real money, and each has a twin that the game gives. The other three
    // may still be in older kept towns.
    for (int ticket : {20000, 30000, 106, 115, 116}) {
      if (&row == &Rows("Ticket").at(ticket)) return false;
    }
    return !row.value("Dummy", false) && row.value("Type", "") != "Nft";
  }

  sandbox::World world_{{"sandbox/world", "assets/data", "Newcomer"}};
  std::vector<Way> ways_;
  std::set<std::string> had_;
};

TEST_F(WholeWorld, IsOpenToANewcomer) {
  OpenAllPresents();
  OpenWhatThePlayerBeginsWith();
  OpenBuildings();
  OpenQuests();
  OpenOrders();
  OpenGoods();
  OpenSpecialties();
  OpenDisplays();
  Play();
  std::vector<std::string> missing;
  for (const char* table :
       {"MainQuest", "SideQuest", "EventQuest", "Shop", "BeautyShop", "DailyMissionLine", "WillowOrder", "TimeOrder",
        "Stuff", "Ticket", "Furniture", "Artifact", "Equipment", "Specialty", "Animal"}) {
    for (auto& [key, row] : Rows(table)) {
      std::string thing = Named(table, key);
      if (!IsGoods(table, row) || had_.contains(thing)) continue;
      missing.push_back(thing + " " + row.value("Name", row.value("Exterior", row.value("Action", ""))));
    }
  }
  EXPECT_EQ(fmt::format("{}", fmt::join(missing, "\n")), "") << "can never be had";
}

// An advanced player and the neighbour have no kind of data that a newcomer will never have, except for what comes of
// their own play.
TEST_F(WholeWorld, IsTheSameForWhoeverPlays) {
  const std::set<std::string> kStory = {
      // what comes from the tokens in a wallet, such as lands and patronage
      "BoxParseList", "MasterParseList", "ElfParseList", "LandParseList", "SBTParseList", "EquityChangeBase",
      // what is bought, hired, caught, built, sent, or comes with a level
      "MultiCollectList", "AvatarMasterList", "FishKeepnet", "SideQuest", "MyPet", "SpecialtyItemList", "TicketList",
      "PetItemList", "OutfitBeautyBoughtList", "Aquarium", "SiteDic", "ActBuildingList", "FactoryList",
      "FactorySkinList", "RanchList", "FacilityInvenList", "NamePlateList", "LetterList", "PackageList",
      "FriendGiftList", "BlockAvatarIdList",
      // what only players have who have been here for a while, and what visitors are told
      "TutorialFinishTime", "Relation", "AvatarRelation"};
  sandbox::World village{{"sandbox/world", "assets/data", "Village"}};
  auto expectAll = [&](const Json& has, const Json& lacks, const std::string& who) {
    for (auto& [field, value] : has.items()) {
      if (!kStory.contains(field)) EXPECT_TRUE(lacks.contains(field)) << who << " has no " << field;
    }
  };
  expectAll(village.State["Player"], world_.State["Player"], "a newcomer");
  expectAll(village.State["Town"], world_.State["Town"], "a newcomer's town");
  expectAll(village.State["Seasons"], world_.State["Seasons"], "a newcomer's world");
  expectAll(village.State["Player"], village.State["Neighbour"], "Marlow");
  expectAll(village.State["Town"], village.State["NeighbourTown"], "Marlow's town");
}

}  // namespace
