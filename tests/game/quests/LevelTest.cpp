/*
 * Checks the level screen in its two uses: celebrating levels whose rewards are still due, and
 * showing the next level beforehand. The gap between Level and RewardLevel in the patch decides
 * what is due, and the coins tell whether a reward was really given.
 */
#include "engine/scene/SceneObject.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/quests/LevelUpWidget.h"
#include "tests/support/game/PlayedTown.h"

#include <algorithm>

namespace {

using Levels = PlayedTown;

// The widget is looked up anew at each call and may be null, so callers test it before reading
// from it.
LevelUpWidget* LevelScreen() { return WidgetManager::Instance().Get<LevelUpWidget>("Level Up Widget"); }

TEST_F(Levels, ThreeAtOnceAreCelebratedInTurn) {
  // Level 7 with rewards taken up to level 4 leaves 5, 6 and 7 to celebrate.
  Enter(R"({"Player": {"AvatarLevel": {"Level": 7, "Exp": 0, "RewardLevel": 4}}})");
  for (int level : {5, 6, 7}) {
    // Comparing the level keeps the wait from accepting the previous screen.
    WaitUntil([=] { return LevelScreen() && LevelScreen()->level == level && LevelScreen()->IsExpanded(); }, 60);
    Pass(1);
    EXPECT_EQ(TextOf("Star/LV"), std::to_string(level));
    EXPECT_EQ(Me().RewardLevel, level) << "the next one waits for this screen";
    EXPECT_FALSE(LevelScreen()->newItemSlots.empty());
    if (level == 5) {
      std::vector<std::string> gifts;
      for (auto& slot : LevelScreen()->rewardItemSlots) gifts.push_back(slot.resourceName + std::to_string(slot.count));
      EXPECT_EQ(gifts,
                (std::vector<std::string>{"Crystal2", "Coin100", "Heart2", "Stuff_Strawberry2", "Ticket_Lightning2"}))
          << "the first seeds of a new crop come with it";
      EXPECT_EQ(Me().Money->Coin(), 2480 + 100);
      Touch("Reward/03");
      WaitFor("Tooltip Storage Item");
      Pass(0.5);
    }
    Picture("level-" + std::to_string(level));
    Touch("Level Up Widget/Okay");
  }
  // Levels 5, 6 and 7 bring 100, 120 and 140 coins.
  EXPECT_EQ(Me().Money->Coin(), 2480 + 100 + 120 + 140);
  Pass(3);
  EXPECT_EQ(servers->CountOf("LevelRewardCollectReq"), 3);
  SignInAgain();
  EXPECT_EQ(Me().RewardLevel, 7);
}

TEST_F(Levels, TheNextOneCanBeLookedAt) {
  Enter(R"({"Player": {"AvatarLevel": {"Level": 4, "Exp": 0, "RewardLevel": 4}}})");
  WaitForAnswer("TownLoadFinishedReq");
  Touch("Gauge");
  WaitUntil([] { return LevelScreen() && LevelScreen()->IsExpanded(); });
  Pass(1);
  Picture("level-preview");
  EXPECT_FALSE(Find("Level Up Widget/Deco"));
  EXPECT_EQ(TextOf("Reward/01/Count"), "+ 100");
  EXPECT_EQ(TextOf("Reward/03/Count"), "+ 2");
  PressBack();
  WaitUntil([] { return !LevelScreen(); });
  // The preview names 100 coins but must not pay them.
  EXPECT_EQ(Me().Money->Coin(), 2480);
}

}  // namespace
