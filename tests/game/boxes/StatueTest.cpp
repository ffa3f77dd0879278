/*
 * Leads the player to the statue and checks the chances it shows, the three prayers of a day and
 * the wait between them. The rest is about timing: the player opens another screen on the way, or
 * goes into a house before the servers have answered, and the statue's screen must then stay away.
 */
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

class Statue : public PropsInTown {
 protected:
  void GoThere() {
    WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; });
    InstanceID statue{IdentifierType::WorShipStatue, 1};
    GoTo(Find(statue));
    Tap(statue);
    WaitFor("WorShipStatue Widget/WorShipBtn");
    Pass(1);
  }
  bool CanPray() { return WaitFor("WorShipBtn")->GetComponent<TButtonEnabler>()->enableButton; }
};

TEST_F(Statue, HearsThePlayerAFewTimesADay) {
  Arrive(R"({"Town": {"ActBuildingList": [
      {"BuildingNo": 1, "BuildingRef": 1, "TownRef": 1, "Pos": {"X": 3, "Y": 6}, "Direction": "South"}]}})");
  GoThere();
  Picture("statue");
  EXPECT_EQ(TextOf("TimeTips"), "Prayers left today: [c][57C24E]3/3[-][/c]");
  Touch("ProbablyBtn");
  WaitForAnswer("WorshipStatueRewardQueryReq");
  Pass(1);
  Picture("statue-chances");
  for (const char* chance : {"12.5%", "3.33%", "0.17%"}) EXPECT_TRUE(IsWritten(chance)) << chance;
  Tap(Find("WorShipStatueProbaWidget/Rows")->Children()[6]);
  Pass(0.5);
  EXPECT_TRUE(Find("Tooltip Furniture Item"));
  Picture("statue-furniture");
  PressBack();
  Pass(1);

  for (int prayer = 1; prayer <= 3; prayer++) {
    EXPECT_TRUE(CanPray());
    Touch("WorShipBtn");
    WaitForAnswer("AvatarWorshipStatueReq", prayer);
    Pass(1);
    EXPECT_FALSE(Find("WorShipStatue Widget"));
    Pass(4);
    GoThere();
    // The button is off after each prayer, at first because of the wait and after the third
    // because none is left for the day. That is why the loop ends before the wait is checked.
    EXPECT_FALSE(CanPray());
    if (prayer == 3) break;
    Picture("statue-waits");
    EXPECT_TRUE(IsWritten("00:00:"));
    // The wait is under a minute, as its text shows, so it runs out with the screen open. The next
    // round finds the button on without another walk.
    Skip(60);
    Pass(1.5);
  }
  EXPECT_EQ(TextOf("TimeTips"), "Prayers left today: [c][FF0000]0/3[-][/c]");
  EXPECT_EQ(TextOf("WorShipBtn/Label"), "Pray");
  Picture("statue-sleeps");
  PressBack();
  Pass(1);

  // When the player opens another screen on the way to the statue, that screen stays.
  InstanceID statue{IdentifierType::WorShipStatue, 1};
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // Moves the player away from the statue, so that the tap starts a walk and there is time to
  // touch "Rose" before it ends.
  player->WarpTo(player->currentPosition + engine::Vector2(5, 5));
  Pass(3);
  Tap(statue);
  Pass(0.5);
  Touch("Rose");
  Pass(4);
  EXPECT_TRUE(Find("Rose Info Widget"));
  PressBack();
  Pass(1);
  ExpectSameAfterSignIn();

  // The statue's screen does not open either if the player has gone through a door before the answer came.
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; });
  GoTo(Find(statue));
  // The player already stands at the statue, so the tap asks the servers at once. The door is
  // taken after 0.2, and the pause of 5 in the house outlasts the delay of 3.
  servers->Misbehave("AvatarWorshipStatueQueryReq", {.Delay = 3});
  Tap(statue);
  Pass(0.2);
  SceneHelper::VisitHouse(nullptr);
  WaitUntil([] { return !DataManager::Instance().IsOutdoor(); });
  Pass(5);
  EXPECT_FALSE(Find("WorShipStatue Widget"));
}

}  // namespace
