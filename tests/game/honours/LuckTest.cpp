/*
 * Plays the screens that explain a star crop's lucky points and a patron's rank, from the touch
 * that opens them to the text on their labels. Both tests enter with a JSON patch for the state
 * they need, then touch widgets by name and let time pass between steps. The second also skips
 * past the end of the patronage and counts the requests.
 */
#include "game/core/GameManager.h"
#include "game/data/avatar/VipData.h"
#include "schema/wire/Equipment.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

using Luck = PlayedFields;

TEST_F(Luck, OfAStarCropIsExplainedAndLeadsToItsSources) {
  EnterAt({8.5f, 12.5f}, R"({"Player": {"AvatarLuckySystemPowderCount": 40}, "Town": {"FarmList": {"FarmNo=11": {
      "CropRef": 50100, "GrowAt": "now+00:30:00", "LuckyPowder": 20, "HelperId": 1000000000077770000}}}})");
  auto openPoints = [&] {
    Tap(Soil(11));
    Pass(1.5);
    Touch("LuckyValue/Help");
    WaitFor("Lucky Point Widget");
    Pass(0.6);
  };
  openPoints();
  Picture("points");
  // The patch's LuckyPowder of 20 and the 10 for the helper add up to 30.
  EXPECT_EQ(TextOf("Total/Count"), "30");
  EXPECT_EQ(TextOf("3-Help/Count"), "10");

  for (auto [line, screen] : {std::pair{"4-Vip/Go", "InterstellarWidget"}, {"1-Rank/Go", "Ranking Widget"}}) {
    Touch(line);
    WaitFor(screen);
    Pass(1.5);
    Touch(std::string(screen) + "/Close");
    WaitFor("Lucky Point Widget");
    Pass(0.6);
    EXPECT_EQ(TextOf("Total/Count"), "30") << "after " << screen;
  }
  Touch("Lucky Point Widget/Close");
  Pass(1);

  // Letting go of the plot first allows the tap below to select it afresh.
  UIManager::Instance().DeselectObject();
  Pass(1);
  Tap(Soil(11));
  Pass(1.5);
  Touch("LuckyProbView/Levels");
  WaitFor("LuckyLvWidget");
  WaitForAnswer("GetLuckyLevelReq");
  Pass(0.6);
  Picture("levels");
  // The 40 is the AvatarLuckySystemPowderCount from the patch.
  EXPECT_EQ(TextOf("LuckyLvWidget/Gauge"), "40 / 100");
}

TEST_F(Luck, PatronsSeeTheirBenefitsAndAskOnceWhenTheyEnd) {
  Enter(R"({"Player": {"EquityChangeBase": {"Ranking": 5, "ExpireAt": "now+00:01:00", "EquityID": 5}}})");
  Pass(1);
  Touch("Vip");
  WaitForAnswer("EquityRecordReq");
  Pass(1);
  Picture("patron");
  EXPECT_EQ(TextOf("InterstellarWidget/Ranking"), "Your rank: 5");
  Touch("All");
  WaitFor("InterstellarPerveiwWidget");
  Pass(1);
  Picture("ranks");
  Touch("Right");
  Touch("Right");
  Pass(0.3);
  EXPECT_EQ(TextOf("Frame1/Ranking"), "Rank 5");
  EXPECT_FALSE(Find("Frame2/CurrRankingTip1"));
  Picture("last-rank");
  Touch("InterstellarPerveiwWidget/Close");

  // The client asks the servers once when the patronage ends. The player then stays without a rank.
  Skip(60);
  Pass(5);
  // One request belongs to opening the screen and one to the end of the patronage. The seconds
  // passed above would reveal a client that keeps asking.
  EXPECT_EQ(servers->CountOf("EquityRecordReq"), 2);
  EXPECT_EQ(TextOf("InterstellarWidget/Ranking"), "You are no patron yet");
  Picture("no-patron");
  SignInAgain();
  Pass(1);
  EXPECT_FALSE(Find("Vip/effect"));
}

}  // namespace
