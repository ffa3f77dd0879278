/*
 * Builds small interface parts from markup or templates, drives them by calls, clicks and passing
 * scene time, and reads back what they show. Where a Scenes::Run() stands between a change and its
 * check, the part is given frames to act; where none does, the change has to show at once. Tests
 * that need design tables set them before they make the object that reads them.
 */
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scene.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/controls/Slider.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/ui/framework/views/FlagSlot.h"
#include "game/ui/framework/views/TQuickPopup.h"
#include "game/ui/framework/views/TSequentialTweenPlayer.h"
#include "game/ui/framework/views/TTweenProgress.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/help/TFaqLink.h"
#include "game/ui/screens/tips/HudtipEnergy.h"
#include "schema/wire/Energy.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

using engine::SceneObject;

namespace {

// Tests the small parts that templates are made of.
class PiecesTest : public WidgetTest {
 protected:
  // Member initialisers run in the order of declaration, so the town is shown before the player is
  // made, and both are there when a test body starts.
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();
};

TEST_F(PiecesTest, ABarFillsOverTime) {
  SceneObject* bar = MakeFrom("<object name=\"Bar\" template=\"UI/ProgressBar\"><ProgressBar value=\"0.2\"/></object>");
  // The bar starts at 0.2 and goes to 0.8 in one second. After half a second it has covered half
  // of the 0.6 between them, which gives 0.5; the tolerance leaves room for the length of a frame.
  TTweenProgress::Begin(bar, 1, 0.8f);
  engine::Scenes::Run(0.5);
  EXPECT_NEAR(bar->GetComponent<engine::ProgressBar>()->Value(), 0.5f, 0.02f);
  // A duration of 0 sets the target value inside Begin() and leaves the tween disabled, so no
  // frame has to run before the checks.
  auto* tween = TTweenProgress::Begin(bar, 0, 0.1f);
  EXPECT_FLOAT_EQ(bar->GetComponent<engine::ProgressBar>()->Value(), 0.1f);
  EXPECT_FALSE(tween->IsEnabled());
}

TEST_F(PiecesTest, TweensPlayOneAfterTheOther) {
  SceneObject* row = MakeFrom(R"(<object name="Row">
      <TSequentialTweenPlayer tweeners="1, 2, 3" startInactive="true"/>
      <object name="1"><ScaleTween to="2 2 2" duration="0.5"/></object>
      <object name="2" active="false"><ScaleTween to="2 2 2" duration="0.5"/></object>
      <object name="3"><ScaleTween to="2 2 2" duration="0.5"/></object></object>)");
  auto* player = row->GetComponent<TSequentialTweenPlayer>();
  // Joins the names of the active children in child order, so "13" means that 1 and 3 are active
  // and 2 is not.
  auto seen = [&] {
    std::string active;
    for (SceneObject* child : row->Children()) active += child->IsActive() ? child->Name() : "";
    return active;
  };
  // startInactive hides 3 until its turn. At 0.4 s the first tween, 0.5 s long, is still running;
  // at 0.6 s it has ended and 3 has been turned on. Object 2 is inactive in the markup, so it is
  // passed over instead of being woken, and 1 stays active after its tween.
  player->Play();
  engine::Scenes::Run(0.4);
  EXPECT_EQ(seen(), "1");
  engine::Scenes::Run(0.2);
  EXPECT_EQ(seen(), "13");
  engine::Scenes::Run(1);
  EXPECT_EQ(row->Find("3")->LocalScale().x, 2);
  // With forceDelay the tweens begin at fixed intervals, however long they take.
  player->forceDelay = true;
  // At 0.1 s the second play has hidden 3 again. At 0.25 s one interval of 0.2 s has passed and 3
  // is on, although the first tween needs 0.5 s. The skipped object 2 uses up no interval, or 3
  // would have to wait until 0.4 s.
  player->forceDelaySec = 0.2f;
  player->Play();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(seen(), "1");
  engine::Scenes::Run(0.15);
  EXPECT_EQ(seen(), "13");
}

TEST_F(PiecesTest, AnyObjectCanBeAPopup) {
  // The popup has to work both with a viewTransform that names its view and without one.
  for (bool hasView : {true, false}) {
    SceneObject* popup =
        MakeFrom(std::string("<object name=\"Popup\"><Panel depth=\"20\"/><TQuickPopup useBackscreen=\"true\" "
                             "hideOnTouchBackscreen=\"true\"") +
                 (hasView ? " viewTransform=\"View\"" : "") +
                 "/><object name=\"View\"><Sprite size=\"200 200\"/></object></object>");
    engine::Scenes::Run(0.5);
    // The second round shows that a popup closed by a touch can be opened again with
    // SetActive(true) and closed in the same way.
    for (int time = 0; time < 2; time++) {
      EXPECT_TRUE(popup->Find("View")->IsActive()) << hasView << time;
      // This point is near a corner, away from the 200 by 200 view, so the touch goes to the
      // backscreen and hides the popup. The run that follows gives it time to close before its own
      // active flag is read.
      Fingers::Click(engine::Vector2{50, 50});
      engine::Scenes::Run(0.6);
      EXPECT_FALSE(popup->IsActiveSelf()) << hasView << time;
      popup->SetActive(true);
      engine::Scenes::Run(0.5);
    }
    // Here the popup is not switched itself: the panel's object goes off and on again, and the
    // view has to be showing afterwards.
    panel->object->SetActive(false);
    panel->object->SetActive(true);
    engine::Scenes::Run(0.5);
    EXPECT_TRUE(popup->Find("View")->IsActive()) << hasView;
    popup->SetActive(false);
    engine::Scenes::Run(0.5);
  }
}

TEST_F(PiecesTest, TitlesHaveAShadow) {
  SceneObject* made = MakeFrom("<object name=\"Title\"><TWidgetTitle/><Label text=\"?\" depth=\"5\"/></object>");
  auto* title = made->GetComponent<TWidgetTitle>();
  // StringID is a key that is looked up, so "Coin" becomes "Coins" once a frame has run. Text is
  // taken as it is and reaches the shadow without a frame in between.
  title->StringID = std::string("Coin");
  engine::Scenes::Run(0.1);
  EXPECT_EQ(title->label->text, "Coins");
  EXPECT_EQ(TextOf(made, "shadow"), "Coins");
  title->Text = std::string("Boats");
  EXPECT_EQ(TextOf(made, "shadow"), "Boats");
  // The shadow is drawn one step behind its label: depth 5 gives 4.
  EXPECT_EQ(made->Find("shadow")->GetComponent<engine::Label>()->depth, 4);
}

TEST_F(PiecesTest, AHelpLinkIsThereWhenThereIsHelp) {
  tables.Set("FAQ", R"({"1": {"GroupID": 2019}})");
  tables.Set("L10N.FAQGroup", R"({"1": {"GroupID": 1007, "Url": "https://x"}, "2": {"GroupID": 1008}})");
  // Group 19 is found through 2019 in FAQ and group 7 through 1007 in L10N.FAQGroup. Group 8 has a
  // row there, 1008, but no Url, so its link is hidden; group 3 has no row in either table.
  for (auto [group, isThere] : {std::pair(19, true), std::pair(7, true), std::pair(8, false), std::pair(3, false)}) {
    SceneObject* link = MakeFrom("<object name=\"Help\"><BoxCollider2D/><TFaqLink/></object>");
    link->GetComponent<TFaqLink>()->faqGroupID = group;
    engine::Scenes::Run(0.05);
    EXPECT_EQ(link->IsActive(), isThere) << group;
    // OnClick() is called directly, so it also runs for the links that are hidden. The collider
    // must still be enabled afterwards.
    link->GetComponent<TFaqLink>()->OnClick();
    EXPECT_TRUE(link->GetComponent<engine::BoxCollider2D>()->IsEnabled());
  }
}

TEST_F(PiecesTest, ALanguageIsChosen) {
  std::vector<std::string> chosen;
  auto* slot = MakeFrom("<object name=\"Flag\" template=\"UI/Slots/FlagSlot\"/>")->GetComponent<FlagSlot>();
  engine::Scenes::Run(0.05);
  // Clicked before UpdateView() has supplied a callback. This must do no harm, and it adds nothing
  // to the list, which later holds just the one "de".
  slot->OnClickFlag();
  slot->UpdateView("de", "Local_Language_", false, [&](const std::string& flag) { chosen.push_back(flag); });
  EXPECT_EQ(TextOf(slot->object, "Check/Label"), "Deutsch");
  Fingers::Click(slot->object->Find("Check"));
  EXPECT_THAT(chosen, testing::ElementsAre("de"));
  // The overload with one argument changes the check mark and keeps the language that was set
  // before.
  slot->UpdateView(true);
  EXPECT_TRUE(slot->object->Find("Check")->GetComponent<engine::Toggle>()->Value());
  EXPECT_EQ(TextOf(slot->object, "Check/Label"), "Deutsch");
}

TEST_F(PiecesTest, TheEnergyTipTellsWhatEnergyDoes) {
  tables.Set("UserEnergy", R"({"1": {"Min": 0, "Max": 50, "SkillId": 1}, "2": {"Min": 51, "Max": 100, "SkillId": 2}})");
  tables.Set("L10N.UserEnergy", R"({"1": {"Name": "Tired"}, "2": {"Name": "Lively"}})");
  tables.Set("SkillV2", R"({"1": {"Effects": [1]}, "2": {"Effects": [2]}})");
  tables.Set("L10N.SkillV2", R"({"1": {"Desc": "Slow."}, "2": {"Desc": "Work in the town is done {0}% sooner."}})");
  // The effect value is shown without its sign and divided by 100, so -850 fills {0} with 8.5.
  tables.Set("SkillV2Effect", R"({"2": {"EffectType": "PlayerShortenTimeRate", "EffectValue": -850}})");
  // An energy of 120 lies above the highest Max. The text shows the real number, the bar stops at
  // 1, and the last row, 51 to 100, supplies the name and the skill.
  player.EnergyInfo = std::make_shared<MyEnergyData>(RecordOf<Kivra::AvatarEnergy>(R"({"Energy": 120})"));
  HudtipEnergy* tip = nullptr;
  auto open = [&] { tip = widgets.Show<HudtipEnergy>("Hudtip Energy"); };
  LookAt("hudtip-energy", open);
  EXPECT_EQ(tip->EnergyValue->text, "120/100");
  EXPECT_EQ(tip->Energy->Value(), 1);
  EXPECT_EQ(tip->SkillName->text, "Lively");
  EXPECT_EQ(tip->SkillDescription->text, "Work in the town is done 8.5% sooner.");
  // The tooltip is filled anew each time that it is opened.
  player.EnergyInfo->MyEnergy->SetEnergy(20);
  // The open tip follows this change in its energy text without being shown again. The name is
  // checked after reopening: 20 falls in the row from 0 to 50, which is "Tired".
  player.EnergyInfo->EnergyChangedAt = engine::DateTime(1);
  EXPECT_EQ(tip->EnergyValue->text, "20/100");
  tip->Hide();
  engine::Scenes::Run(0.1);
  open();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(tip->SkillName->text, "Tired");
}

}  // namespace
