/*
 * Checks how quest, order and mission data combine design rows with server records. The fixture
 * signs in a new avatar and loads a few small JSON design tables; a test then builds a data object
 * by hand, changes the record or the silo beneath it, and asks again. Answers are worked out at
 * the time of asking, so talk states and rewards follow those changes without a new data object.
 * The shared DataManager holds the avatar, which is why the fixture unloads the game at the end.
 */
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Quest.h"
#include "schema/design/Stuff.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Quest.h"
#include "schema/wire/Silo.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

namespace {

class QuestTest : public engine::EngineTest {
 protected:
  QuestTest() { data_.NewMyAvatar(7); }
  ~QuestTest() override { data_.UnloadGame(); }

  // Puts a new storage in place of the old one, so counts from earlier calls do not add up. The
  // stuff needs a row in the Stuff table, as the item is built from it.
  void HaveInSilo(std::int32_t stuff, std::int64_t count) {
    auto silo = std::make_shared<StorageStuffData>();
    silo->Items[stuff] = std::make_shared<StorageStuffItemData>(Designs().Stuff->Item(stuff), count);
    data_.MyAvatar->Seed = silo;
  }

  // Declared before the constructor body runs and destroyed after the destructor body, so the
  // tables are in place both when the avatar is made and when the game is unloaded.
  DesignTables tables_{{"Stuff", R"({"101": {"Type": "Silo", "NpcOrderCoin": 50, "NpcOrderExp": 4}})"},
                       {"MainQuest", R"({"1": {"OpenNpcID": 11, "Coin": 9, "Action1": "FixedNpcOrderSupply",
                         "Action1Param1": 101, "Action1Param2": 3, "Action1Param3": 12,
                         "Action2": "NpcTalk", "Action2Param1": 13}})"},
                       {"EventQuest", R"({"1": {"OpenNpcID": 11, "Coin": 9, "Exp": 8, "Action1": "NpcOrderSupply"}})"},
                       {"L10N.MainQuestString", R"({"1": {"Open": "hello", "Action1": "bring", "Action2": "talk",
                         "Action1Close": "thanks", "Action2Complete": "done"}})"},
                       {"TimeOrder", R"({"1": {"NpcID": 11}})"},
                       {"DailyMissionLine", R"({"1": {"Action": "FarmCropCollect", "ActionTarget": [50102]},
                         "2": {"Action": "FarmCropCollect", "ActionTarget": [1, 50101]}, "3": {}})"}};
  DataManager& data_ = DataManager::Instance();
};

TEST_F(QuestTest, TheRightNpcHasTheRightThingToSay) {
  MainQuestData quest;
  quest.refId = 1;
  quest.QuestRef = Designs().MainQuest->Item(1);
  quest.SetCurrentAction(1, 0, 0, 0);
  // Npc 11 opens the quest, action 1 wants 3 of stuff 101 brought to npc 12, and action 2 is a
  // talk with npc 13. A silo with 2 is therefore one short and 3 is just enough. Action 4 is not
  // in the row, so it gives nobody anything to say.
  struct {
    Kivra::MainQuestState state;
    int action, inSilo, npc;
    QuestTalkState talk;
    const char* text;
  } cases[] = {
      {Kivra::MainQuestState::Add, 1, 0, 11, QuestTalkState::Open, "hello"},
      {Kivra::MainQuestState::Add, 1, 0, 12, QuestTalkState::None, ""},
      {Kivra::MainQuestState::Opened, 1, 2, 12, QuestTalkState::ItemSupplyNotEnough, "bring"},
      {Kivra::MainQuestState::Opened, 1, 3, 12, QuestTalkState::ItemSupplyClose, "thanks"},
      {Kivra::MainQuestState::Opened, 1, 3, 11, QuestTalkState::None, ""},
      {Kivra::MainQuestState::Opened, 2, 3, 13, QuestTalkState::NpcTalk, "talk"},
      {Kivra::MainQuestState::Opened, 4, 3, 13, QuestTalkState::None, ""},
      {Kivra::MainQuestState::Closed, 2, 3, 13, QuestTalkState::None, ""},
  };
  for (auto& c : cases) {
    HaveInSilo(101, c.inSilo);
    quest.state = c.state;
    quest.currentActionId = c.action;
    EXPECT_EQ(quest.GetTalkState(c.npc), c.talk) << c.npc << " at action " << c.action;
    EXPECT_EQ(quest.GetTalkString(c.talk), c.text);
  }
  // An action number past the end yields empty action data instead of a failure. An event quest
  // answers "Undefined" in the same situation.
  EXPECT_EQ(quest.GetActionData(4).action, "");
}

TEST_F(QuestTest, GoodsDecideWhatAnEventQuestBrings) {
  EventQuestData quest;
  quest.QuestRef = Designs().EventQuest->Item(1);
  quest.npcOrder = RecordOf<Kivra::NpcOrder>(R"({"ItemRef": 101, "Count": 3})");
  // The ordered goods set the reward: 3 x 50 = 150 coins and 3 x 4 = 12 experience. The 9 and 8 in
  // the quest's own row are not used.
  EXPECT_EQ(quest.Coin(), 150);
  EXPECT_EQ(quest.Exp(), 12);
  quest.npcOrder->SetCount(1000);
  EXPECT_EQ(quest.Coin(), 50000);
  EXPECT_EQ(quest.GetActionData(1).refId, 101);
  EXPECT_EQ(quest.GetActionData(1).npcId, 11);
  EXPECT_EQ(quest.GetActionData(2).action, "Undefined");
  // Stuff 999 has no row and so no price. The reward drops to 0 and does not fall back to the
  // row's 9 coins.
  quest.npcOrder->SetItemRef(999);
  EXPECT_EQ(quest.Coin(), 0);
}

TEST_F(QuestTest, AnOrderIsToldOfWhileItIsNewAndInTime) {
  auto order = RecordOf<Kivra::TimeOrder>(R"({"TimeOrderRef": 1, "ExpireAt": "2026-01-01T12:00:01"})");
  TimeOrderData data(order);
  EXPECT_TRUE(data.HasTalk(11));
  EXPECT_FALSE(data.HasTalk(12));
  // The data shares the record with the test, so the new time counts at once. It now equals the
  // present moment, and that is already too late.
  order->SetExpireAt(order->ExpireAt().AddSeconds(-1));
  EXPECT_FALSE(data.HasTalk(11)) << "out of time";
  // Four seconds are left again, so it is the accepted state alone that ends the talk. The order
  // is still shown as a quest.
  order->SetExpireAt(order->ExpireAt().AddSeconds(5));
  order->SetTimeOrderState(Kivra::TimeOrderState::Accepted);
  EXPECT_FALSE(data.HasTalk(11));
  EXPECT_TRUE(data.IsShowQuest());

  EXPECT_FALSE(WillowOrderData::GetWillowOrderData(nullptr));
  EXPECT_FALSE(WillowOrderData::GetWillowOrderData(RecordOf<Kivra::WillowOrder>(R"({"WillowOrderRef": 5})")));
  EXPECT_FALSE(TakeComplaints().empty());
}

TEST_F(QuestTest, MissionsTakeEachLineOnce) {
  MissionCenterData center({});
  ASSERT_EQ(center.Missions.size(), 3u);
  auto line = RecordOf<Kivra::DailyMissionLine>(R"({"DailyMissionLineRef": 5})");
  center.AddLine(line, "WeekMission");
  center.AddLine(RecordOf<Kivra::DailyMissionLine>(R"({"DailyMissionLineRef": 5})"), "WeekMission");
  center.AddLine(line, "Unknown");
  center.SetLineValue(5, 8, "WeekMission");
  center.SetLineValue(6, 9, "WeekMission");
  center.SetMissionPoint(3, "Unknown");
  EXPECT_EQ(center.Missions.At("WeekMission")->LineList().size(), 1u);
  EXPECT_EQ(line->LineValue(), 8);

  for (auto [id, isStar] : {std::pair{1, false}, {2, true}, {3, false}, {4, false}}) {
    EXPECT_EQ(MissionCenterData::IsStarMission(id), isStar) << id;
  }
}

}  // namespace
