/*
 * Plays the mixer as its owner and as a visitor. One tap on the kettle leads to different screens
 * depending on the mixer's state: the filling screen when idle, the state screen during a mix and
 * the reward screen once it is done. The tests drive the mixer through these states by skipping
 * server time, paying to finish or acting as the neighbour, and check the tip icon and the
 * player's items along the way.
 */
#include "game/core/GameManager.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/foundation/ServerTime.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/ArtifactMixer.h"
#include "schema/wire/ArtifactMixer.h"
#include "tests/game/makers/AtTheMakers.h"

namespace {

class Mixing : public AtTheMakers {
 protected:
  static constexpr GridPos kBeforeMixer{6, 30};
  static constexpr const char* kScreen = "ArtifactMixer Widget";
  static constexpr std::int32_t kLantern = 41001;

  // Looks the kettle up at each call, so during a visit it is the one on the ground that is loaded
  // then.
  static engine::SceneObject* Kettle() { return GameManager::Scene->GetGround()->artifactMixer->object; }
  // Dereferences the result unchecked, so a town with a mixer must be loaded.
  static ArtifactMixerData& Mixer() { return *ArtifactMixer::FindData(); }
};

TEST_F(Mixing, TwoDecorationsAreMixedWithHelpAndCollected) {
  EnterAt(kBeforeMixer, R"({"Player": {"AvatarMoney": {"Crystal": 500, "FreeCrystal": 500}}})");
  Open(Kettle(), kScreen);
  EXPECT_EQ(TextOf("Probability/1/Ratio"), "0%");
  // The third tap does nothing, as there are only two lanterns.
  for (int tap = 0; tap < 3; tap++) Tap(Cell(kScreen, 0));
  Tap(Cell(kScreen, 1));
  Tap(Cell(kScreen, 2));  // does not fit, as there are only three slots
  // The two ratios add up to 100%: 5.5 and 94.5 with three pieces in.
  EXPECT_EQ(TextOf("Probability/0/Ratio"), "5.5%");
  EXPECT_EQ(TextOf("Probability/1/Ratio"), "94.5%");
  Picture("mixer-filled");
  // Touching a filled slot takes its piece out again, which lowers the first chance from 5.5% to
  // 3% and leaves the two lanterns.
  Touch("Slots/2/Open");
  EXPECT_EQ(TextOf("Probability/0/Ratio"), "3%");
  Spend("Slots/3/Lock");
  WaitForAnswer("ArtifactMixerSlotAddReq");
  EXPECT_TRUE(Find("Slots/3/Open"));
  // The answer is held back for 3 seconds so that the kettle can be tapped while the request is
  // still on its way.
  servers->Misbehave("ArtifactMixerItemAddReq", {.Delay = 3});
  Touch("MixerView/Button");
  Pass(1);
  // This tap falls one second into the wait. The filling screen must not open again, since the
  // pieces have already been sent.
  Tap(Kettle());
  Pass(3);
  EXPECT_FALSE(Find(kScreen)) << "it is full";
  EXPECT_EQ(Me().Artifact->GetCount(kLantern), 0);

  Pass(1);
  // The kettle now opens the state screen, which is included in the check for objects left behind.
  EXPECT_EQ(GrowthOf([&] { Tap(Kettle()); }), "");
  Open(Kettle(), "ArtifactMixer State Widget");
  EXPECT_TRUE(Find("Helper/Empty"));
  // The helper comes from the server some time after the mix has started, hence the skip and then
  // the wait.
  Skip(25);
  WaitFor("Helper/Slots/0");
  EXPECT_FALSE(Find("Helper/Empty"));
  // Measured against server time, because skipping moves that clock.
  EXPECT_LT((Mixer().FinishAt.Value() - ServerNow()).TotalMinutes(), 100);
  Picture("mixer-helped");
  Spend("Child/Crystal");
  WaitForAnswer("ArtifactMixerItemFinishNowReq");
  WaitFor("ArtifactMixer Complete/Child");
  Pass(1);

  Open(Kettle(), "ArtifactMixer Reward Widget");
  // The sign over the kettle is gone as soon as the reward screen is open, before anything is
  // collected.
  EXPECT_FALSE(Find("ArtifactMixer Complete/Child"));
  Picture("mixer-reward");
  Touch("Ok");
  WaitForAnswer("ArtifactMixerItemRewardCollectReq");
  // The player starts with four marbles and the mix brings one.
  EXPECT_EQ(Me().Ticket->GetCount(kMarble), 4 + 1);
  EXPECT_EQ(Mixer().State, Kivra::ArtifactMixerState::Idle);
  EXPECT_TRUE(Mixer().HelperIdList.empty());
  EXPECT_FALSE(IsTipShown(TipIconType::ArtifactMixer));
  Pass(3);
  ExpectSameAfterSignIn();
}

TEST_F(Mixing, AnEventThatHasEndedMakesWayForTheNext) {
  // Both events are running. The one with the nearer end is shown first, although it stands second
  // in the list.
  EnterAt(kBeforeMixer, R"({"Player": {"Artifact": {"ArtifactItemList": []}}, "Events": {"ArtifactMixerEventList": [
      {"ArtifactMixerEventRef": 2, "EndAt": "now+200.00:00:00", "Title": "Lasting"},
      {"ArtifactMixerEventRef": 3, "EndAt": "now+00:10:00", "Title": "Short"}]}})");
  Open(Kettle(), kScreen);
  EXPECT_TRUE(Find("ArtifactMixer Widget/Empty"));
  EXPECT_EQ(TextOf("Probability/0/Title"), "Short");
  Picture("mixer-empty");
  // 600 seconds are exactly the ten minutes that the short event has left; the screen stays open
  // and has to change by itself.
  Skip(600);
  WaitUntil([] { return IsWritten("Lasting"); });
  // The event with 200 days to go shows no remaining time.
  EXPECT_FALSE(Find("Probability/0/Time"));
}

TEST_F(Mixing, AVisitorStirsEachMixOnce) {
  // The first mix is done, and waits for its owner.
  EnterAt(kBeforeMixer,
          R"({"Neighbour": {"Artifact": {"ArtifactItemList": [{"ArtifactRef": 41001, "ItemCount": 2}]}},
              "NeighbourTown": {"ArtifactMixerList": {"ArtifactMixerNo=1": {"FinishAt": "now"}}}})");
  VisitNeighbourAt(kBeforeMixer);
  EXPECT_TRUE(IsTipShown(TipIconType::ArtifactMixer));
  // The visitor stirs by tapping the marker over the kettle, not the kettle itself.
  Tap(Find("FieldDeco_BoxCell_SocialClick01"));
  WaitForAnswer("ArtifactMixerHelpReq");
  // Helping pays the visitor one marble on top of the four at the start.
  EXPECT_EQ(Me().Ticket->GetCount(kMarble), 4 + 1);
  EXPECT_FALSE(IsTipShown(TipIconType::ArtifactMixer));
  Pass(1);
  // With the help given, the kettle only answers with a message.
  Tap(Kettle());
  Pass(0.5);
  EXPECT_TRUE(IsWritten("needs no help"));

  Skip(2 * 3600);
  // The owner has to empty the mixer before filling it again. The new mix takes exactly the two
  // lanterns that the neighbour was given above.
  servers->AskAsNeighbour("ArtifactMixerItemRewardCollectReq", R"({"ArtifactMixerNo": 1})");
  servers->AskAsNeighbour("ArtifactMixerItemAddReq", R"({"ArtifactMixerNo": 1, "ItemRefList": [41001, 41001]})");
  // A new mix may be helped again, so the tip returns without the visitor leaving the town.
  WaitUntil([] { return IsTipShown(TipIconType::ArtifactMixer); });
}

}  // namespace
