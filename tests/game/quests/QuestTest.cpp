/*
 * Takes main, side and event quests through their states, from the offer and the talk to the
 * reward and the removal. Some steps go through the screens and others call the quest service
 * directly, where a test needs a request at an exact moment. The quest data, the cues over people
 * and the slots in the list must agree after each change. Refusals are staged with Misbehave, and
 * signing in again shows what the servers have kept.
 */
#include "game/data/player/StorageStuffData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "schema/wire/Quest.h"
#include "tests/game/quests/QuestTown.h"

namespace {

using Quests = QuestTown;

// kBread is an item, while kOda and kRunner are the people whose cues are checked: kOda for the
// main quest and kRunner for event quest 40001.
constexpr int kBread = 20120, kOda = 5000, kRunner = 2010;

TEST_F(Quests, AMainQuestIsAcceptedTalkedOverAndRewardedWithALevel) {
  // The experience is set just high enough for this quest's reward to lift the player to level 11.
  Arrive(
      R"({"Player": {"AvatarLevel": {"Exp": 1000}, "MainQuest": {"MainQuestRef": 20001, "State": "Add", "Value1": 0}}})");
  EXPECT_TRUE(Find("Slots/Main/New"));
  EXPECT_TRUE(HasCue(kOda));
  Picture("quest-list");
  Touch("Slots/Main/Icon");
  Talk("QuestTalk");
  ReadUntil("QuestButtons/0_Quest");
  Picture("quest-offer");
  EXPECT_TRUE(HasCue(kOda)) << "nothing has been accepted yet";
  Touch("QuestButtons/0_Quest");

  WaitForScreen("Quest Info Widget");
  Picture("quest-info");
  EXPECT_FALSE(HasCue(kOda));
  EXPECT_EQ(TextOf("Grid/1/Count"), "Talk");
  EXPECT_EQ(TextOf("Grid/2/Count"), "1/1") << "the oven stands already";
  // A condition that is met needs no way to it, so its row has neither a shortcut nor an arrow. A
  // main quest cannot be dropped either.
  EXPECT_FALSE(Find("Grid/2/ShortCut") || Find("Grid/2/Arrow") || Find("Actions/Grid/3") || Find("Buttons/Drop"));
  Touch("Grid/1/ShortCut");
  Talk("QuestTalk");
  ReadUntil("QuestButtons/0_Quest");
  Touch("QuestButtons/0_Quest");

  WaitForScreen("Quest Reward Widget");
  Picture("quest-reward");
  EXPECT_EQ(TextOf("Quest Reward Widget/Text1"), "Rewards : The first fire");
  Touch("Quest Reward Widget/Close");
  WaitUntilFree();
  EXPECT_TRUE(Find("Slots/Main/Complete")) << "the cross leaves the reward for later";
  Touch("Slots/Main/Icon");
  WaitForScreen("Quest Reward Widget");
  // Unlike the cross, the back key takes the reward here: the level screen follows without a touch
  // on Take.
  PressBack();

  WaitForScreen("Level Up Widget");
  EXPECT_EQ(TextOf("Star/LV"), "11");
  Touch("Level Up Widget/Okay");
  WaitUntilFree();
  EXPECT_EQ(quests.MainQuestData->refId, 20002);
  EXPECT_TRUE(Find("Slots/Main/New") && Find("Slots/Side/New")) << "the level has brought a side quest";

  Pass(3);
  Touch("Slots/Side/Icon");
  ReadUntil("QuestButtons/0_Quest");
  EXPECT_TRUE(Find("Face/Phone"));
  Picture("quest-phone");
  // For this quest a touch on the frame of the dialog is enough to accept it, whereas the same
  // touch must not hand over goods in the event quest below.
  Touch("Dialog Widget/Frame");
  WaitForAnswer("SideQuestAcceptReq");
  EXPECT_FALSE(quests.SideQuestData->IsOpenable());
}

TEST_F(Quests, WhatLiesBesideTheListMakesRoomForAReward) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 17, "RewardLevel": 17}, "MainQuest": {"MainQuestRef": 20001,
      "State": "WaitForClose"}, "SideQuest": {"SideQuestRef": 30002, "State": "WaitForClose"}}})");
  Touch("ForeFrame");
  WaitForScreen("MySocialInfoWidget");
  for (auto [face, title] :
       {std::pair("Slots/Main/Icon", "The first fire"), {"Slots/Side/Icon", "An egg for every cake"}}) {
    // Two touches in a row must still end with the reward open. Nothing closes it between the
    // rounds, so the second quest's title has to take the place of the first.
    Touch(face);
    Touch(face);
    Pass(1);
    Picture("quest-beside");
    EXPECT_EQ(TextOf("Quest Reward Widget/Text1"), std::string("Rewards : ") + title);
  }
}

TEST_F(Quests, AListThatIsPutAwayCanBeBroughtBack) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 4, "RewardLevel": 4}}})");
  const char* guide = "Touch Arrow Surface Widget";
  WaitFor(guide);
  Touch("Quest Widget/PutAway");
  Pass(12);
  Picture("quests-put-away");
  EXPECT_FALSE(Find("Slots/Main") || Find(guide)) << "nothing points at a face that is not there";
  // Another screen is opened while the list is away, to see that the button for bringing it back
  // does not follow the player there.
  UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
  Pass(1);
  EXPECT_FALSE(Find("Quest Widget/BringBack")) << "it belongs to the town";
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  Touch("Quest Widget/PutAway");
  Pass(1);
  Touch("Quest Widget/BringBack");
  Pass(1);
  EXPECT_TRUE(Find("Slots/Main/Icon"));
  EXPECT_FALSE(Find("Quest Widget/BringBack"));
}

TEST_F(Quests, NobodyIsPutAwayWhileThereIsNoQuest) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 4, "RewardLevel": 4}, "MainQuest": {"State": "Closed"}}})");
  Pass(1);
  EXPECT_FALSE(Find("Slots/Main") || Find("Quest Widget/PutAway"));
}

TEST_F(Quests, AMatchOfDeliveriesIsListedWhileItIsOn) {
  // The match runs from minute 10 to minute 50, and the loop looks at minutes 0, 30 and 60:
  // before, during and after it.
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 18, "RewardLevel": 18}}, "Operators": {"IndividualRanking": {
      "StartTime": "now+00:10:00", "EndTime": "now+00:50:00"}}})");
  for (bool isOn : {false, true, false}) {
    EXPECT_EQ(Find("Slots/Ranking") != nullptr, isOn);
    Skip(30 * 60);
  }
}

TEST_F(Quests, SomebodyComesForGoodsAndLeavesWithThem) {
  Arrive(R"({"Player": {"EventQuestList": [
      {"EventQuestRef": 40001, "State": "Add", "AddAt": "now", "NpcOrder": {"ItemRef": 20120, "Count": 3}}]}})");
  WaitUntil([] { return HasCue(kRunner); });
  Pass(5);
  Touch("Events/40001/Icon");
  Talk("QuestTalk");
  ReadUntil("Views/Quest");
  Picture("quest-goods");
  EXPECT_TRUE(TextOf("Content/Label").ends_with(" X3"));
  Touch("Views/Quest/0_Quest");
  WaitForScreen("Quest Info Widget");
  Picture("quest-event");
  // The player has 4 loaves and 3 are wanted; the count shows the whole stock and is not cut off
  // at 3.
  EXPECT_EQ(TextOf("Grid/1/Count"), "4/3");
  EXPECT_TRUE(TextOf("Grid/1/Text").starts_with("Bring 3 of "));

  Touch("Grid/1/ShortCut");
  Talk("QuestTalk");
  ReadUntil("0_Supply");
  Picture("quest-supply");
  Touch("Dialog Widget/Frame");
  Pass(1);
  EXPECT_EQ(Me().GetStuffCount(kBread), 4) << "a touch on the box gives nothing away";
  Touch("0_Supply");
  WaitForScreen("Quest Reward Widget");
  // Handing over the goods takes 3 of the 4 loaves at once, before the reward is collected.
  EXPECT_EQ(Me().GetStuffCount(kBread), 1);
  // The sum is worked out before Take, because the quest is gone from the list once it is closed.
  int coins = Me().Money->Coin() + quests.FindQuestById(40001)->Coin();
  Touch("Take");
  WaitForAnswer("EventQuestCloseReq");
  WaitUntilFree();
  EXPECT_EQ(Me().Money->Coin(), coins);
  EXPECT_FALSE(Find("Events/40001") || HasCue(kRunner));
}

TEST_F(Quests, EventQuestsComeWithTimeAndGoWhenItIsUpOrThePlayerGivesUp) {
  Arrive();
  EXPECT_TRUE(quests.EventQuestDataList.empty());
  // New event quests come with time, and half an hour and a little more brings the first one.
  Skip(31 * 60);
  WaitFor("Events/40001");
  // When the servers answer that the time is up, the client must remove the quest itself, which is
  // the first EventQuestRemoveReq. The refusal holds for one request, so the later accept
  // succeeds.
  servers->Misbehave("EventQuestAcceptReq", {.Result = static_cast<int>(Kivra::EventQuestResult::EventQuestTimeUp)});
  quests.AcceptQuest(quests.FindQuestById(40001));
  WaitForAnswer("EventQuestRemoveReq");
  EXPECT_FALSE(Find("Events/40001"));

  Skip(31 * 60);
  WaitFor("Events/40001");
  quests.AcceptQuest(quests.FindQuestById(40001));
  WaitForScreen("Quest Info Widget");
  Touch("Buttons/Drop");
  Touch("Question Widget/Yes");
  // The count is 2 because the quest that timed out above was removed with the same request.
  WaitForAnswer("EventQuestRemoveReq", 2);
  SignInAgain();
  EXPECT_TRUE(quests.EventQuestDataList.empty());
}

TEST_F(Quests, ARewardThatIsTakenTooLateIsNotOfferedAgain) {
  Arrive(R"({"Player": {"EventQuestList": [
      {"EventQuestRef": 40001, "State": "WaitForClose", "AddAt": "now", "NpcOrder": {"ItemRef": 20120, "Count": 3}}]}})");
  // This refusal comes at the very end, when the quest is waiting to be closed. The quest must
  // leave the list and not go back to offering its reward.
  servers->Misbehave("EventQuestCloseReq", {.Result = static_cast<int>(Kivra::EventQuestResult::EventQuestTimeUp)});
  Touch("Events/40001/Icon");
  WaitForScreen("Quest Reward Widget");
  Touch("Take");
  WaitForAnswer("EventQuestCloseReq");
  WaitUntilFree();
  EXPECT_FALSE(Find("Events/40001"));
}

TEST_F(Quests, ARefusalLeavesTheQuestFreeAndOneRequestIsSentAtATime) {
  Arrive(R"({"Player": {"MainQuest": {"MainQuestRef": 20001, "State": "Add", "Value1": 0}}})");
  servers->Misbehave("MainQuestAcceptReq", {.Result = static_cast<int>(Kivra::MainQuestResult::BadMainQuestState)});
  quests.AcceptQuest(quests.MainQuestData);
  // While the request is under way the quest is not offered in a talk, so the player cannot accept
  // it twice. After the refusal it must be offered again, with its state unchanged.
  EXPECT_FALSE(quests.GetQuestTalk(kOda));
  WaitForAnswer("MainQuestAcceptReq");
  TakeComplaints();
  EXPECT_EQ(quests.GetQuestTalk(kOda), quests.MainQuestData);
  EXPECT_TRUE(quests.MainQuestData->IsOpenable());

  // Only the first call may send a request, because the servers refuse a second one.
  quests.AcceptQuest(quests.MainQuestData);
  quests.AcceptQuest(quests.MainQuestData);
  WaitForScreen("Quest Info Widget");
}

TEST_F(Quests, ThePlayerMayKeepTheLastSeeds) {
  // The order wants 3 seeds, which is all that the player has, and there is no field from which
  // more could come.
  Arrive(R"({"Player": {"EventQuestList": [
      {"EventQuestRef": 40001, "State": "Opened", "AddAt": "now", "NpcOrder": {"ItemRef": 50007, "Count": 3}}]},
      "Town": {"FarmList": []}})");
  // Each call of the callback adds one entry, so the list tells apart a question still open
  // (empty), a refusal (one false) and a callback that runs twice.
  std::vector<bool> decisions;
  quests.NpcOrderSupply(kRunner, quests.FindQuestById(40001), [&](bool wasSent) { decisions.push_back(wasSent); });
  Pass(1);
  EXPECT_TRUE(decisions.empty()) << "these are the last seeds";
  // Going back counts as a no: the callback gets false and the 3 seeds stay in store.
  PressBack();
  Pass(1);
  EXPECT_EQ(decisions, std::vector{false});
  EXPECT_EQ(Me().GetStuffCount(50007), 3);
}

}  // namespace
