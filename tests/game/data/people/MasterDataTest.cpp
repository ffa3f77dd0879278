/*
 * Checks how the player's masters recover at rest, take over a new list, lose their work when the
 * garden changes and fill the storage. The fixture puts a player and a town into the DataManager
 * singleton; the tests then build MasterData or MasterInfo from JSON records and compare IDs or
 * counts. Farms reach the tested code through the FarmManager singleton, so they must be placed
 * before the query.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/net/NetworkManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/wire/Master.h"
#include "schema/wire/TownBag.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

namespace {

using Changed = MasterData::TargetChangedType;
using Kivra::WorkKind;

class MasterDataTest : public engine::EngineTest {
 protected:
  MasterDataTest() {
    // HomeTownID and the town's ID are both 7, so a test starts in the player's own town. The
    // garden test relies on this: with the town's ID set to 8, the same query finds nobody.
    auto& data = DataManager::Instance();
    data.MyAvatar = std::make_shared<MyAvatarData>(7);
    data.MyAvatar->HomeTownID = 7;
    data.Town = std::make_shared<TownData>(7, *RecordOf<Kivra::TownBag>(), 1);
  }
  ~MasterDataTest() override {
    // The singletons outlive the test, so a farm or town left in them would show up in the next
    // one.
    FarmManager::Instance().Ctrls.Clear();
    DataManager::Instance().MyAvatar = nullptr;
    DataManager::Instance().Town = nullptr;
  }
  static void PlaceFarm(std::int64_t id, GridPos pos) {
    auto farm = std::make_shared<FarmController>(std::make_shared<FarmData>());
    farm->Data->GridPos = pos;
    FarmManager::Instance().Ctrls.Add(id, farm);
  }
  static std::vector<std::int64_t> Ids(const MasterData::Masters& masters) {
    std::vector<std::int64_t> ids;
    for (auto& master : masters) ids.push_back(master->MasterID());
    return ids;
  }
  using IdList = std::vector<std::int64_t>;

  DesignTables tables_{{"Constant", R"({"MasterIntervalUpdateVit": "600"})"},
                       {"MasterRarity", R"({"1": {"MaxVit": 10}})"},
                       {"Equipment", R"({"31": {"Sockets": [1]}})"}};
};

TEST_F(MasterDataTest, RecoversAtRestUpToTheLimit) {
  // Each full 600 seconds bring back one Vit: 1900 seconds give 3, so 3 becomes 6, while 36000
  // would give 60 but stop at MaxVit 10. A refresh time that lies ahead takes nothing away.
  // Statuses 1 and 4 gain nothing in the same 1900 seconds.
  struct {
    int secondsAgo, workStatus, supply;
  } cases[] = {{1900, 0, 6}, {36000, 0, 10}, {-60, 0, 3}, {1900, 1, 3}, {1900, 4, 3}, {1900, 5, 6}};
  for (auto& c : cases) {
    auto record = RecordOf<Kivra::MasterInfo>(R"({"Vit": 3, "Rarity": 1, "WorkInfo": {}})");
    record->SetLastRefreshVitAt(NetworkManager::Instance().Now().AddSeconds(-c.secondsAgo));
    record->WorkInfo()->SetWorkStatus(static_cast<Kivra::WorkStatus>(c.workStatus));
    MasterInfo master(record);
    EXPECT_EQ(master.Supply(), c.supply) << c.secondsAgo << " seconds, status " << c.workStatus;
    EXPECT_EQ(master.IsMaxSupply(), c.supply == 10);
  }
}

TEST_F(MasterDataTest, TakesOverTheServersList) {
  MasterData masters(RecordsOf<Kivra::MasterInfo>(R"([{"MasterId": 1}, {"MasterId": 2}, {"MasterId": 3}])"));
  auto second = masters.Find(2);
  // Masters 1 and 3 go, 4 comes, and 2 gets a new object, so a result of an earlier Find is out of
  // date after this call.
  masters.UpdateList(RecordsOf<Kivra::MasterInfo>(R"([{"MasterId": 4}, {"MasterId": 2, "Exp": 5,
                                                       "MountingsList": [31]}])"));
  EXPECT_EQ(Ids(masters.List), (IdList{2, 4}));
  EXPECT_NE(masters.Find(2), second);
  EXPECT_EQ(masters.Find(2)->Exp(), 5);
  EXPECT_TRUE(masters.Find(2)->Appearence->IsEquipped(31)) << "it comes dressed";
  masters.UpdateList({});
  EXPECT_TRUE(masters.List.empty());
}

TEST_F(MasterDataTest, KnowsWhoseWorkAChangeOfTheGardenStops) {
  MasterData masters(RecordsOf<Kivra::MasterInfo>(R"([
      {"MasterId": 1, "ReadyForWork": true, "WorkInfo": {"WorkKind": 1, "WorkStatus": 1, "ManPosNoList": [11, 12]}},
      {"MasterId": 2, "ReadyForWork": true, "WorkInfo": {"WorkKind": 1, "WorkStatus": 4, "ManPosNoList": [13]}},
      {"MasterId": 3, "ReadyForWork": true, "WorkInfo": {"WorkKind": 1, "WorkStatus": 2, "ManPosNoList": [11]}},
      {"MasterId": 4, "ReadyForWork": true, "WorkInfo": {"WorkKind": 2, "WorkStatus": 1, "ManPosNoList": [11]}}])"));
  PlaceFarm(11, {10, 10});
  PlaceFarm(13, {30, 10});
  // {12, 10} is two cells from plot 11 and stops master 1; {12, 12} is a corner of that square and
  // stops nobody. Moving 13 also stops master 2, who works on it, and removing it stops just him.
  // Status 2 and kind 2 keep masters 3 and 4 out, though they have plot 11 too.
  struct {
    WorkKind kind;
    Changed change;
    GridPos pos;
    std::int64_t no;
    IdList stopped;
  } cases[] = {
      {WorkKind::Farm, Changed::Add, {12, 10}, 0, {1}},      {WorkKind::Farm, Changed::Add, {12, 12}, 0, {}},
      {WorkKind::Farm, Changed::Move, {12, 10}, 13, {1, 2}}, {WorkKind::Farm, Changed::Remove, {12, 10}, 13, {2}},
      {WorkKind::Farm, Changed::Remove, {0, 0}, 12, {}},  // the plot 12 is in another town
      {WorkKind::Ranch, Changed::Add, {12, 10}, 11, {}},     {WorkKind::Tree, Changed::Add, {12, 10}, 11, {}},
  };
  for (auto& c : cases) {
    EXPECT_EQ(Ids(masters.TryGetMastersByTargetChangedLeadToMasterWorkStop(c.kind, c.change, c.pos, c.no)), c.stopped)
        << &c - cases;
  }
  EXPECT_EQ(masters.FindMasterByCtrl(WorkKind::Farm, 13)->MasterID(), 2);
  EXPECT_EQ(Ids(masters.FindAllWorkMasters()), (IdList{1, 2, 4}));

  DataManager::Instance().Town->ID = 8;
  EXPECT_TRUE(
      masters.TryGetMastersByTargetChangedLeadToMasterWorkStop(WorkKind::Farm, Changed::Add, {12, 10}, 0).empty());
}

TEST_F(MasterDataTest, KnowsTheCellsAround) {
  // The cells form a square without its centre and four corners: 9 - 5 = 4 cells at distance 1,
  // and 25 - 5 = 20 at distance 2.
  EXPECT_EQ(MasterData::CreateAroundGridPos({10, 10}, 1), (std::vector<GridPos>{{9, 10}, {10, 9}, {10, 11}, {11, 10}}));
  EXPECT_EQ(MasterData::CreateAroundGridPos({10, 10}, 2).size(), 20u);
}

TEST_F(MasterDataTest, PutsIntoTheStorageWhatFits) {
  // At a capacity of 100, a total of 90 takes 10 of the 50 and leaves 40. A total of 130 counts as
  // no room, not as -30.
  struct {
    int total;
    bool isFull;
    int insertable, remaining;
  } cases[] = {{90, false, 10, 40}, {20, false, 50, 0}, {100, true, 0, 50}, {130, true, 0, 50}};
  StorageStuffData storage;
  storage.SetCapacity(100);
  for (auto& c : cases) {
    storage.SetTotalCount(c.total);
    auto room = MasterData::CanInsertToStorage(50, storage);
    EXPECT_EQ(room.isFull, c.isFull) << c.total;
    EXPECT_EQ(room.insertable, c.insertable) << c.total;
    EXPECT_EQ(room.remaining, c.remaining) << c.total;
  }

  MasterInfo master(RecordOf<Kivra::MasterInfo>(
      R"({"WorkInfo": {"WorkKind": 4, "WorkStore": {"ReapItemDic": {"50001": 30, "50002": 0}}}})"));
  EXPECT_EQ(master.WorkBag().size(), 1u);
  auto seed = Me().Seed = std::make_shared<StorageStuffData>();
  seed->SetCapacity(100);
  // The bag brings 30 pieces: 70 + 30 just fills the 100 and is allowed, 71 + 30 is one too many.
  seed->SetTotalCount(70);
  EXPECT_FALSE(master.IsStorgeFullIfGetWorkBag());
  seed->SetTotalCount(71);
  EXPECT_TRUE(master.IsStorgeFullIfGetWorkBag());
}

}  // namespace
