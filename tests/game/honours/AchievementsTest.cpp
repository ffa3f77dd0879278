/*
 * Claims rewards for achievements at the statue and checks the coins, the gauges and the sign that
 * calls the player there. The fixture opens the screen by walking to the statue. Both tests start
 * from patched progress and end by comparing the state with that after a new sign-in, so changes
 * made only in the client must be undone first.
 */
#include "engine/widgets/controls/Button.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/world/props/AchievementProps.h"
#include "schema/wire/Achievement.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

class Achievements : public PropsInTown {
 protected:
  void OpenAtTheStatue() {
    GoTo(Prop<AchievementStatue>().object);
    Tap(&Prop<AchievementStatue>());
    WaitFor("Achieve Widget");
    Pass(1.2);
  }
};

TEST_F(Achievements, AreClaimedAtTheStatueUntilTheSignIsSilent) {
  Arrive(R"({"Player": {"AchievementList": {"GroupRef=6": {"AchivementRef": 63, "Value": 3, "State": "Closed"}}}})");
  WaitFor("ChallengeTipsWidget/Acceptable");
  OpenAtTheStatue();
  EXPECT_FALSE(Find("ChallengeTipsWidget/Acceptable")) << "it does not call to what is open";
  Picture("achievements");
  EXPECT_EQ(TextOf("Result"), "5 / 18");

  int coins = Me().Money->Coin();
  // The slow answer lets the screen be closed and opened again in between. The reward must still
  // be paid once: 100 coins.
  servers->Misbehave("AchievementRewardCollectReq", {.Delay = 9});
  Touch("003/BG");
  PressBack();
  Pass(0.5);
  OpenAtTheStatue();  // before the answer, when the reward could still be offered
  Pass(6);
  EXPECT_EQ(Me().Money->Coin(), coins + 100);
  EXPECT_EQ(TextOf("003/Gage"), "10 / 50");
  Picture("next-achievement");

  // The list has scrolled to the last achievement with a reward. Collecting that reward completes another achievement.
  Kivra::Achievement& fishing = *Me().Achievements[4];
  // Changes the client's data directly, so that another reward is ready when the answer for this
  // one arrives.
  fishing.SetState(Kivra::AchievementState::Closed);
  Touch("006/BG");
  WaitForAnswer("AchievementRewardCollectReq", 2);
  Pass(1);
  EXPECT_TRUE(Find("005/BG")->GetComponent<engine::Button>()->IsEnabled());
  // Takes the change back. The new state alone is not announced, so the time stamp is touched to
  // make the screen update.
  fishing.SetState(Kivra::AchievementState::Opened);
  Me().AchievementUpdatedAt.Touch();
  WaitFor("006/Complete");
  EXPECT_FALSE(Find("006/BG"));
  Picture("complete");
  Touch("Tabs/Equipment");
  Pass(0.5);
  Picture("outfits");
  Touch("Achieve Widget/Close");
  Pass(1);
  EXPECT_FALSE(Find("ChallengeTipsWidget"));
  Touch("MenuBar");
  Pass(1);
  Touch("Grid/Achieve");
  WaitFor("006/Complete");
  Pass(1);
  PressBack();
  Pass(1);
  ExpectSameAfterSignIn();
}

TEST_F(Achievements, WhatWasDoneMeanwhileCountsForTheNextStep) {
  Arrive(R"({"Player": {"AchievementList": {"GroupRef=3": {"Value": 57}}}})");
  OpenAtTheStatue();
  // Progress carries over: 57 fills the steps of 10 and 50, and at 200 the button must be off.
  // `taken` counts the answers across both rounds.
  for (int taken = 1; std::string gage : {"57 / 10", "57 / 50"}) {
    EXPECT_EQ(TextOf("003/Gage"), gage);
    Picture("full-step");
    Touch("003/BG");
    WaitForAnswer("AchievementRewardCollectReq", taken++);
    Pass(1);
  }
  EXPECT_EQ(TextOf("003/Gage"), "57 / 200");
  EXPECT_FALSE(Find("003/BG")->GetComponent<engine::Button>()->IsEnabled());
  Touch("Achieve Widget/Close");
  Pass(3);
  ExpectSameAfterSignIn();
}

}  // namespace
