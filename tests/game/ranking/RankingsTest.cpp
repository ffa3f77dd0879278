#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/social/RankingListData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {

// Who is the best at something, seen in the client.
class Rankings : public PlayedTown {
 protected:
  void EnterWithTurnEnding(const std::string& moment) {
    Enter(R"({"Operators": {"RankingTurnEndAt": ")" + moment + R"("}})");
  }
  void OpenPage(const std::string& title) {
    Touch("Header/Ranking");
    Pass(1);
    for (auto* card : Find("FirstOrdSelec Widget/Slots")->Children()) {
      auto* label = card->GetComponentInChildren<engine::Label>();
      if (label && *label->text == title) Tap(card);
    }
    WaitFor("Ranking Widget/Inner");
    Pass(1);
  }
};

TEST_F(Rankings, LeadFromTheHubToTheTownOfTheBest) {
  EnterWithTurnEnding("today+1.00:00:00");
  OpenPage("Fame");
  Picture("ranking-fame");
  Touch("Tabs/2");
  Pass(1);
  Picture("ranking-day");
  Touch("Tabs/3");
  Pass(1);
  Picture("ranking-parcels");
  Touch("TopTabs/1");
  Pass(1);
  Picture("ranking-parcels-all");
  Touch("Tabs/5");
  Pass(1);
  Picture("ranking-towns");
}

}  // namespace
