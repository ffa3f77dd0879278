/*
 * Opens the small tips of the HUD in a played town and checks what each one shows and allows. A
 * tip is opened by touching its slot or through WidgetManager, and is closed again before the next
 * is opened from another place. The test runs as one journey: the player's own town first, then
 * the neighbour's, where crystals are spent and a gift is left, so later steps build on the state
 * of earlier ones.
 */
#include "engine/widgets/controls/Button.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/grid/GridSystem.h"
#include "schema/wire/Letter.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Tips : public PlayedTown {
 protected:
  void Open(const std::string& slot) {
    Touch(slot);
    Pass(0.5);
  }
  // The tap at this point dismisses the tip, and the check makes sure that none stays active to
  // disturb the next step.
  void Close() {
    finger.Tap({900, 200});
    Pass(0.2);
    EXPECT_FALSE(UIManager::Instance().IsActiveHudTips());
  }
  bool IsUsable(const std::string& button) { return WaitFor(button)->GetComponent<engine::Button>()->IsEnabled(); }
};

TEST_F(Tips, AtANeighboursCountDownSkipAWaitAndLeaveAGift) {
  Enter(R"({"Player": {"LetterPaperInfo": {"LetterPaperCount": 0, "LetterPaperLastUpdateAt": "now"}}})");
  WaitForAnswer("TownLoadFinishedReq");
  Open("ProsperityPoint");
  Picture("tip-prosperity");
  EXPECT_TRUE(Find("Hudtip Prosperity Point"));
  Close();
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The count includes the load of the player's own town, so the second answer is the arrival at
  // the neighbour's.
  WaitForAnswer("TownLoadFinishedReq", 2);
  Open("Social/Button");

  Open("3-Water");
  Picture("tip-water");
  std::string time = TextOf("Inner1/Button");
  Pass(1);
  EXPECT_NE(TextOf("Inner1/Button"), time);
  Close();
  WidgetManager::Instance().Show("Hudtip Pet Care");  // the HUD has no slot for this tip at present
  Pass(0.4);
  EXPECT_EQ(TextOf("Inner1/Button"), "Full");
  Close();

  Open("4-Letter");
  Picture("tip-letter");
  EXPECT_FALSE(IsUsable("WriteButton"));
  // The price is read before spending because its label is gone once the paper has been bought.
  int crystals = Me().Money->Crystal(), price = std::stoi(TextOf("Inner1/Crystal/Value"));
  Spend("Inner1/Crystal");
  WaitForAnswer("LetterPaperAddNowReq");
  EXPECT_GT(price, 0);
  EXPECT_EQ(Me().Money->Crystal(), crystals - price);
  EXPECT_EQ(Me().LetterPaper->LetterPaperCount(), 1);
  EXPECT_TRUE(IsUsable("WriteButton"));
  EXPECT_FALSE(Find("Inner1/Crystal"));
  Close();

  PlayerCharacter& player = *AvatarManager::Instance().GetPlayerCharacter();
  GridPos here = player.CurrentGridPos();
  const Grid* free = GridSystem::Instance().SearchLetterDroppableGrid(true, here.gridX, here.gridY);
  ASSERT_TRUE(free);
  player.WarpTo(engine::Vector2(static_cast<float>(free->GridX()), static_cast<float>(free->GridY())));
  Pass(0.3);
  // Counted beforehand, so gifts that already lie in the town do not matter.
  int gifts = DailyGiftManager::Instance().Ctrls.Count();
  Open("9-DailyGift");
  Touch("Hudtip Daily Gift/Button");
  WaitForAnswer("FriendGiftAddReq");
  WaitUntil([&] { return DailyGiftManager::Instance().Ctrls.Count() == gifts + 1; });
  Open("9-DailyGift");
  Picture("tip-gift");
  EXPECT_FALSE(IsUsable("Hudtip Daily Gift/Button")) << "one a day";
  // 24 * 3600 seconds are one whole day, after which the button must work again.
  Skip(24 * 3600);
  Pass(1);
  EXPECT_TRUE(IsUsable("Hudtip Daily Gift/Button"));
  Close();

  for (std::string tip : {"DayBox", "Emerald", "Heart", "Field Point", "Interior Point", "Artifact Mixer",
                          "Tree Fertilize", "Fish Feed", "Package", "Lemur Game"}) {
    WidgetManager::Instance().Show("Hudtip " + tip);
    Pass(0.4);
    Picture("tip-" + tip);
    EXPECT_TRUE(UIManager::Instance().IsActiveHudTips()) << tip;
    // The text must appear for the last tip and be absent for the nine others.
    EXPECT_EQ(IsWritten("every 4 h, up to 3"), tip == "Lemur Game");
    Close();
  }
}

}  // namespace
