#include "game/data/DataManager.h"
#include "game/data/town/production/FarmData.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/services/quests/ShortCutHelper.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Guide.h"
#include "tests/game/quests/QuestTown.h"

namespace {

using Guidance = QuestTown;
using Way = Kivra::Blueprint::QuestShortCutType;

InstanceID Selected() {
  engine::SceneObject* thing = UIManager::Instance().GetSelectedTarget();
  auto* identity = thing ? thing->GetComponentInParent<Identity>() : nullptr;
  return identity ? identity->ID() : InstanceID();
}

TEST_F(Guidance, GoThereSelectsTheRipeFieldBeforeTheGrowingOne) {
  Arrive(R"({"Player": {"MainQuest": {"MainQuestRef": 20000, "State": "Opened", "Value1": 1}},
      "Town": {"FarmList": {"0": {"CropRef": 50001, "GrowAt": "now+01:00:00"}, "1": {"CropRef": 50001, "GrowAt": "now-00:01:00"}}}})");
  Touch("Slots/Main/Icon");
  WaitForScreen("Quest Info Widget");
  EXPECT_EQ(TextOf("Grid/1/Count"), "1/4");
  Touch("Grid/1/ShortCut");
  Pass(2);
  Picture("guide-field");
  EXPECT_EQ(Selected().Type(), IdentifierType::Farm);
  EXPECT_EQ(Selected().No(), std::next(DataManager::Instance().Farms.begin())->first);
}

TEST_F(Guidance, WithoutTheFactoryTheCatalogueOpensAtIt) {
  Arrive(R"({"Town": {"FactoryList": [], "FactoryProductList": null}})");
  EXPECT_TRUE(ShortCutHelper::Stuff(20120, true));
  Pass(1);
  EXPECT_FALSE(Find("PropSelect Widget")) << "a dry run only answers";
  EXPECT_TRUE(ShortCutHelper::DoShortCut(Way::Stuff, 20120));
  WaitFor("Touch Arrow Surface Widget");
  Pass(1);
  Picture("guide-catalogue");
  WaitUntil([] { return !Find("Touch Arrow Surface Widget"); });
}

TEST_F(Guidance, EachKindOfGoodsLeadsToItsSource) {
  Arrive();
  struct {
    int stuff;
    IdentifierType source;
  } cases[] = {{52001, IdentifierType::Ranch}, {51001, IdentifierType::Tree}};
  for (auto& c : cases) {
    UIManager::Instance().ChangeToBasicState();
    Pass(1);
    EXPECT_TRUE(ShortCutHelper::Stuff(c.stuff, false)) << c.stuff;
    EXPECT_EQ(Selected().Type(), c.source) << c.stuff;
  }
  EXPECT_FALSE(ShortCutHelper::Stuff(999999, false));
}

// Whatever is there or not, none of them may throw or leave the player stuck.
TEST_F(Guidance, EveryWayCanBeTaken) {
  Arrive();
  for (int way = 0; way <= 55; way++) {
    SCOPED_TRACE(way);
    ShortCutHelper::DoShortCut(static_cast<Way>(way), 0);
    Pass(0.5);
    UIManager::Instance().ChangeToBasicState();
    Pass(0.5);
  }
  WaitUntilFree();
}

}  // namespace
