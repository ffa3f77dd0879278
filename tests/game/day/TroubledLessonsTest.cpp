#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/UIJobs.h"
#include "tests/game/day/Pupil.h"
#include "tests/game/interaction/RefuseEverything.h"
#include "tests/support/AllActive.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <set>

namespace {

// Every lesson meets the same three troubles, again and again: each list is pulled to its end when something new is
// shown, a new level is celebrated, and whatever the player does is refused once. A new lesson is one more row.
class TroubledLessons : public Pupil {
 protected:
  enum class Trouble { PulledLists, Celebrations, Refusals };

  TroubledLessons() { situation = "Newcomer"; }

  void Take(int lesson, int before, int level, const std::string& player, const std::string& town, Trouble trouble) {
    trouble_ = trouble;
    EnterAfter(static_cast<Lesson>(before),
               fmt::format(R"("AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}},
                              "AvatarMoney": {{"Coin": 2000, "Crystal": 100, "FreeCrystal": 100}}{1}{2})",
                           level, player.empty() ? "" : ", ", player),
               town);
    if (trouble == Trouble::Refusals) RefuseOnce();
    Follow(lesson);
    // Others tell of the refusals.
    for (const std::string& complaint : TakeComplaints()) {
      EXPECT_THAT(complaint, testing::Not(testing::HasSubstr("leaves the player nothing")));
    }
  }

  // The lessons' own progress is another matter.
  void RefuseOnce() {
    auto refused = std::make_shared<std::set<std::string_view>>();
    servers->Misbehave([refused](const engine::thrift::RecordType& answer) -> sandbox::Mischief {
      bool isProgress = answer.ShortName().starts_with("TutorialSave");
      return isProgress || !refused->insert(answer.ShortName()).second ? sandbox::Mischief() : RefuseEverything(answer);
    });
  }

  void Interfere() override {
    std::string shown = WhatIsShown();
    if (shown.empty() || !met_.insert(shown).second) return;
    if (trouble_ == Trouble::PulledLists) {
      for (auto* list : AllActive<engine::ScrollView>()) list->SetDragAmount(1, 1);
      Pass(0.1);
    } else if (trouble_ == Trouble::Celebrations) {
      JobHelper::PushUI(false, UIJobs::LevelUp(Me().Level, 0, 0, 0, {}, {}, {}));
      Pass(0.5);
    }
  }

 private:
  Trouble trouble_{};
  std::set<std::string> met_;
};

constexpr const char* kRanch = R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1,
    "Pos": {"X": 1, "Y": 13}, "Direction": "South", "State": "Normal", "LivestockList": [)";

std::string RanchWith(int cows, const std::string& producedAt) {
  std::string town = kRanch;
  for (int cow = 1; cow <= cows; cow++) {
    town += fmt::format(R"({}{{"LivestockNo": {}, "LivestockRef": 5955, "ProduceAt": "{}", "RanchNo": 1}})",
                        cow > 1 ? "," : "", cow, producedAt);
  }
  return town + "]}]";
}

constexpr const char* kBakery = R"("FactoryList": {"+": [{"FactoryNo": 2, "FactoryRef": 1012, "TownRef": 1,
    "Pos": {"X": -9, "Y": 6}, "Direction": "South", "Capacity": 2, "State": "Normal", "ProductList": []}]})";
constexpr const char* kFurniture = R"("Furniture": {"FurnitureItemList": [
    {"FurnitureRef": 40001, "ItemCount": 1}, {"FurnitureRef": 40002, "ItemCount": 1},
    {"FurnitureRef": 40003, "ItemCount": 1}, {"FurnitureRef": 40004, "ItemCount": 1},
    {"FurnitureRef": 40005, "ItemCount": 1}, {"FurnitureRef": 40006, "ItemCount": 1},
    {"FurnitureRef": 40007, "ItemCount": 1}, {"FurnitureRef": 40008, "ItemCount": 1},
    {"FurnitureRef": 40009, "ItemCount": 1}, {"FurnitureRef": 80002, "ItemCount": 1}]})";
constexpr const char* kBuildingGoods = R"("Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 4},
    {"BarnItemRef": 55002, "BarnItemCount": 4}, {"BarnItemRef": 55003, "BarnItemCount": 2}]})";
constexpr const char* kHiredHand = R"("AvatarMasterList": [
    {"MasterId": 1, "Name": "Hollis", "masterType": "MasterFree", "Rarity": 1, "Element": "Wood", "Level": 2,
     "Vit": 30, "LastRefreshVitAt": "now", "MountingsList": [100026, 2, 110001, 111001], "SkillList": [2001],
     "Attr_1": 9, "Attr_2": 7, "Attr_3": 8, "Attr_4": 10, "Attr_5": 6, "Attr_6": 5}])";

std::string FullStall() {
  std::string wares;
  for (int slot = 1; slot <= 15; slot++) {
    wares += fmt::format(R"({}{{"SlotNo": {}, "StuffRef": 20101, "Count": 1, "Price": 7, "SellingState": "Selling",
                            "AdvertState": "None"}})",
                         slot > 1 ? "," : "", slot);
  }
  return R"("RoadShop": {"Capacity": 16, "RoadShopItemList": [)" + wares + "]}";
}

struct TroubledLesson {
  const char* Name;
  int Number, Level;
  std::string Player, Town;
};

const TroubledLesson kLessons[] = {
    {"GreetJames", 3010, 1},
    {"MeetWiz", 3020, 1},
    {"HarvestCrop", 3030, 1},
    {"SeedCrop", 3040, 1},
    {"BuyFarm", 3050, 1},
    {"ChangeName", 3060, 1, R"("NicknameChangeCount": 0)"},
    {"Quest", 3070, 1},
    {"BuyBakery", 3080, 2},
    {"ProduceBread", 3090, 2, "", kBakery},
    {"OrderBoard", 3100, 2, R"("BoardOrderItemList": [
        {"SlotNo": 1, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 52001, "Count": 9}]},
        {"SlotNo": 2, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 20101, "Count": 2}]}])"},
    {"FieldDeco", 3110, 4, kBuildingGoods},
    {"House", 3120, 4, kFurniture},
    {"WildObject", 3130, 5},
    {"Equipment", 3140, 5},
    {"RoadShop", 3150, 5, "", FullStall()},
    {"OpenInvitationCodeWidget", 3160, 5},
    {"BuyRanch", 3200, 6},
    {"BuyLivestock", 3210, 6, "", RanchWith(0, "")},
    {"ProduceFeed", 3220, 6, R"("Silo": {"SiloItemList": [{"SiloItemRef": 50003, "SiloItemCount": 4},
                                                          {"SiloItemRef": 20101, "SiloItemCount": 3}]})"},
    {"FeedLivestock", 3230, 6, R"("Barn": {"BarnItemList": [{"BarnItemRef": 20122, "BarnItemCount": 3}]})",
     RanchWith(3, "0001-01-01")},
    {"ProduceMilk", 3240, 6, "", RanchWith(3, "now+00:25:00")},
    {"GatherMilk", 3250, 6, "", RanchWith(3, "now-00:05:00")},
    {"Fishing", 3300, 7},
    {"SiteOpen", 3310, 8, std::string(R"("FieldPoint": 40, )") + kBuildingGoods},
    {"Boat", 3320, 9},
    {"PondFishing", 3330, 10},
    {"Animal", 3350, 10},
    {"RailroadCrossing", 3400, 12},
    {"Guild", 3410, 12},
    {"Puzzle", 3420, 14},
    {"PetReal", 3425, 15},
    {"Elf", 3430, 15},
    {"Master", 3440, 15, kHiredHand},
    {"MultiTown", 3450, 15},
    {"Packing", 4011, 15},
    {"GardenPartyInfo", 4102, 16},
    {"StarSeedCrop", 4104, 16, R"("TicketList": [{"TicketRef": 7000, "Count": 3, "CreatedAt": "now"}],
        "Silo": {"SiloItemList": [{"SiloItemRef": 50100, "SiloItemCount": 1}, {"SiloItemRef": 20101, "SiloItemCount": 5},
                                  {"SiloItemRef": 50001, "SiloItemCount": 5}, {"SiloItemRef": 50003, "SiloItemCount": 5}]})"},
};

class EachLesson : public TroubledLessons, public testing::WithParamInterface<TroubledLesson> {
 protected:
  void Take(Trouble trouble) {
    const TroubledLesson& lesson = GetParam();
    auto place = std::ranges::find(kLessons, lesson.Number, &TroubledLesson::Number);
    int before = place == kLessons ? 0 : std::prev(place)->Number;
    TroubledLessons::Take(lesson.Number, before, lesson.Level, lesson.Player, lesson.Town, trouble);
  }
};

TEST_P(EachLesson, IsLearntWithPulledLists) { Take(Trouble::PulledLists); }
TEST_P(EachLesson, IsLearntAmongCelebrations) { Take(Trouble::Celebrations); }
TEST_P(EachLesson, IsLearntAfterRefusals) { Take(Trouble::Refusals); }

INSTANTIATE_TEST_SUITE_P(Troubled, EachLesson, testing::ValuesIn(kLessons),
                         [](const auto& lesson) { return std::string(lesson.param.Name); });

}  // namespace
