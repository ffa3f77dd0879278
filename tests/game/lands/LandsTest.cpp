/*
 * Plays the choice, visit and giving up of towns through the game's screens, then checks what is
 * shown and which requests reached the test's servers. The fixture's steps build on each other:
 * OpenChoice goes through OpenTowns, and ArriveOn ends a journey that a tap has begun. Items are
 * addressed by their place in the open list, so the same number can mean another land after
 * filtering or saving. The last test checks only how a town's name is cut.
 */
#include "engine/render/light/Surroundings.h"
#include "engine/render/text/TextMesh.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/LandMetaData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/lands/TownNameWidget.h"
#include "game/ui/screens/lands/TownWidget.h"
#include "game/world/buildings/LandmarkController.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/TownNameSign.h"
#include "schema/design/Building.h"
#include "schema/design/Town.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Town.h"
#include "tests/game/lands/PlayedLands.h"
#include "tests/support/game/Openings.h"

#include <gmock/gmock.h>

namespace {

class Lands : public PlayedLands {
 protected:
  void OpenTowns() {
    Touch("MultiTown");
    WaitFor("TownWidget/DRT");
    Pass(1);
  }
  void OpenChoice() {
    OpenTowns();
    Touch("btnSetting");
    Pass(1);
  }
  // There may be no town for a while during the journey, so the pointer is tested before Town() is
  // used.
  void ArriveOn(std::int32_t page) {
    WaitUntil([=] { return DataManager::Instance().Town && Town().TownRefID == page && IsFree(); }, 60);
    Pass(2);
  }
};

TEST_F(Lands, AreChosenVisitedAndGivenUp) {
  ArriveInVillage(R"({"Operators": {"Visitors": 1}})");
  OpenChoice();
  Picture("choice");
  EXPECT_THAT(TextsOfCells("Child/Name"),
              testing::ElementsAre("Cinder Heights ", "Storm Cove", "Willow Meadow", "Night Garden"));
  EXPECT_TRUE(Cell(1)->At("Child/lock")->IsActive());
  EXPECT_FALSE(Cell(0)->At("Child/lock")->IsActive());
  // With three of three chosen, this tap only brings a message. Storm Cove, land 4, has to be
  // given up first, which happens below.
  Tap(Cell(3));
  Pass(0.3);
  EXPECT_TRUE(IsWritten("all you can choose"));
  Hold(Cell(0));
  Picture("picture");
  EXPECT_TRUE(Find("ViewLandTextureWidget/Picture")->GetComponent<engine::TextureWidget>()->texture);
  PressBack();
  Pass(1);
  EXPECT_EQ(TextOf("TownSelectWidget/Count"), "3/3");

  Tap(Cell(1));
  Touch("Filter");
  Touch("Black_Stardust");
  Pass(0.3);
  Picture("filter");
  Tap(engine::Vector2(900, 500));
  Pass(0.2);
  EXPECT_THAT(TextsOfCells("Child/Name"), testing::ElementsAre("Night Garden"));
  // The filter leaves one item, so 0 is now Night Garden, land 5. The request then holds the kept
  // lands 3 and 2, with the new 5 at the end.
  Tap(Cell(0));
  Touch("Save");
  Agree();
  WaitForAnswer("TownSelectReq");
  EXPECT_THAT(servers->Last<Kivra::TownSelectReq>()->SelectTownRefList(), testing::ElementsAre(3, 2, 5));
  EXPECT_TRUE(LandMetaData::FindLand(4)->Lock());

  OpenTowns();
  Picture("towns");
  Touch("TownWidget/help");
  Pass(1);
  Picture("token");
  EXPECT_TRUE(IsWritten("between two brooks"));
  PressBack();
  Pass(1);
  Tap(Cell(2)->At("switch"));
  ArriveOn(3);
  Picture("cinder-heights");
  auto* sign = GameManager::Scene->GetGround()->GetComponentInChildren<TownNameSign>();
  EXPECT_EQ(sign->object->At<engine::TextMesh>("TownName")->text, "Lantern Lake");
  const engine::Color& tint = engine::Surroundings::Current().landTint;
  EXPECT_GT(tint.r, tint.b * 1.5f) << "a land of fire";
  TouchBuilding(IdentifierType::House);
  Touch("LandSkillSelect");
  Pass(1);
  Picture("skills");
  EXPECT_EQ(TextOf("Skill4"), "Rarity\u00A0bonus: Everything is done 7.5% sooner.");
  EXPECT_EQ(TextOf("Skill2"), "Ore: A workshop gives its materials back 7.5% of the time.");
  EXPECT_EQ(TextOf("ElementTitle"), "Fire is strong here.");
  PressBack();

  OpenChoice();
  // Item 1 is land 3 this time, the one the player stands on. Giving it up must lead back to land
  // 1, while 5 stays open.
  Tap(Cell(1));
  Touch("Save");
  Agree();
  ArriveOn(1);
  EXPECT_TRUE(LandMetaData::FindLand(3)->Lock());
  EXPECT_FALSE(LandMetaData::FindLand(5)->Lock());
}

TEST_F(Lands, OneWhoseRentIsDueIsEnteredAfterAReminderAndANeighbourMayCloseHis) {
  ArriveInVillage(R"({"Operators": {"Visitors": 0, "NeighbourLandSeconds": 100}})");
  OpenTowns();
  // Cell throws for an item out of view, so the list is scrolled before item 3 is used.
  Drag(Cell(2), Cell(0));
  Pass(1.5);
  Picture("towns-scrolled");
  Tap(Cell(3)->At("switch"));
  Pass(1);
  EXPECT_TRUE(IsWritten("StormCove: the rent is due"));
  Agree();
  ArriveOn(4);

  SceneHelper::LeaveTown(Sandbox::kNeighbour, 1);
  ArriveOn(1);
  OpenTowns();
  EXPECT_FALSE(Find("btnSetting"));
  Tap(Cell(1)->At("switch"));
  ArriveOn(2);
  // As long as NeighbourLandSeconds in the patch, after which the visit to land 2 has to end.
  Skip(100);
  servers->CatchUp();
  ArriveOn(1);
  // The player's own first town would satisfy ArriveOn(1) too, so the owner is checked as well.
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);
}

TEST_F(Lands, TheirScreensLeaveNothingBehind) {
  ArriveInVillage();
  auto look = [this] {
    OpenChoice();
    // Nothing was changed, so saving must not send a request, as the count below confirms.
    Touch("Save");
    Pass(1);
  };
  EXPECT_EQ(GrowthOverOpenings(look), "");
  EXPECT_EQ(servers->CountOf("TownSelectReq"), 0);

  OpenTowns();
  Find("TownWidget")->GetComponent<TownWidget>()->ShowTownAddedView(Designs().Town->Item(1));
  Pass(2);
  Picture("added");
  EXPECT_EQ(Find("view_for_add/DRT")->LocalPosition().y, 0);
}

TEST_F(Lands, TheTownIsNamedAndItsLandmarkBuiltWithBoughtMaterials) {
  Arrive(R"({"Player": {"AvatarMoney": {"Crystal": 900, "FreeCrystal": 900}, "Barn": {"BarnCapacity": 500}}})");
  StandBy(GameManager::Scene->GetGround()->GetComponentInChildren<TownNameSign>()->object);
  Tap(GameManager::Scene->GetGround()->GetComponentInChildren<TownNameSign>()->object);
  auto* input = WaitFor("TownName Widget/Input")->GetComponent<engine::InputField>();
  Pass(1);
  EXPECT_EQ(TextOf("Input/Count"), "12/45");
  Touch("Input");
  input->text = "";
  // Without the codes in brackets this reads "loser". No request may leave, so codes do not hide a
  // refused word.
  Type("lo[ff0000]s[b]er");
  Touch("OK");
  Pass(0.3);
  EXPECT_EQ(servers->CountOf("TownNameChangeReq"), 0);
  Touch("Input");
  input->text = "";
  // Each of the three lines sent has 15 letters: "Über den sieben", then " Bergen bei den" and "
  // sieben Zwergen" with their leading spaces. The rest is beyond 45 and is dropped.
  Type("Über den sieben Bergen bei den sieben Zwergen und weiter");
  Pass(0.2);
  Picture("name");
  Touch("OK");
  WaitForAnswer("TownNameChangeReq");
  EXPECT_EQ(Town().Name.Value(), "Über den sieben\n Bergen bei den\n sieben Zwergen");

  auto landmark = [] { return BuildingManager::Instance().FindLandmark(); };
  TouchBuilding(IdentifierType::Landmark);
  WaitFor("crystal_btn");
  Pass(1);
  Picture("landmark");
  int price = std::stoi(TextOf("crystal_btn/qty"));
  servers->Misbehave("BarnItemBuyNowReq", {.Delay = 2});
  servers->Misbehave("LandmarkUpgradeReq", {.Delay = 3});
  // The four taps take about 1.2 seconds, less than the Delay of 2, so they all come before the
  // first answer. Only one purchase may result.
  for (int time = 0; time < 4; time++) {
    Tap(Find("crystal_btn"));
    Pass(0.3);
  }
  WaitForAnswer("LandmarkUpgradeReq");
  Pass(1);
  Tap(landmark()->GetSceneObject());
  Pass(4);
  EXPECT_FALSE(Find("crystal_btn")) << "it would sell the same materials once more";
  EXPECT_EQ(servers->CountOf("BarnItemBuyNowReq"), 1);
  EXPECT_EQ(Me().Money->Crystal(), 900 - price);
  EXPECT_EQ(landmark()->Data->LandmarkRef->ID(), 2);
  Picture("landmark-built");
  // The level must also be there after a new sign-in, not just in the running client.
  SignInAgain();
  EXPECT_EQ(landmark()->Data->LandmarkRef->ID(), 2);
}

TEST(TownName, IsCutIntoThreeLinesOfFifteen) {
  const std::string line = "123456789012345";
  // The letter ä takes two bytes but counts as one. The fourth text has 50 letters and loses the
  // last five. In the fifth, the colour code and the typed line break go, and 4 + 11 letters fill
  // one line. In the last, removing the inner code forms a new one, [00ff00], which must go too,
  // while [nohex!] stays because it is not hexadecimal.
  const std::pair<std::string, std::string> cases[] = {{line, line},
                                                       {line + "ä", line + "\nä"},
                                                       {line + line + "x", line + "\n" + line + "\nx"},
                                                       {line + line + line + "12345", line + "\n" + line + "\n" + line},
                                                       {"[Ff00aa]1234\n56789012345", line},
                                                       {"[00[ff0000]ff00]a[nohex!]", "a[nohex!]"}};
  for (const auto& [typed, sent] : cases) EXPECT_EQ(TownNameWidget::SetBrakLine(typed), sent) << typed;
}

}  // namespace
