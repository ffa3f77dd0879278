/*
 * Checks the components that sit on a button: its caption, its growth under the finger, its
 * switching on and off, the question asked before crystals are spent, and a drop-down list. Each
 * test builds widgets under the town camera, runs the scene so that the components start, and then
 * acts through simulated fingers or direct calls. Changes made by a component's own setter are
 * mostly checked at once, while those made through plain fields need a further run of the scene.
 * The crystal tests share a fixture with two guarded buttons that count their purchases.
 */
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TButtonScale.h"
#include "game/ui/framework/components/buttons/TButtonText.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
namespace Scenes = engine::Scenes;

namespace {

class ButtonsTest : public WidgetTest {
 protected:
  // Member initializers run before the constructor body of a derived fixture, so
  // CrystalButtonsTest can already place and run its buttons in front of a camera.
  engine::Camera* townCamera = ShowTown();
};

TEST_F(ButtonsTest, CaptionsFollowTheirButton) {
  SceneObject* button = MakeTouchable("Button");
  auto* label = Make<engine::Label>("Caption", {}, {80, 30}, button);
  auto* caption = button->AddComponent<TButtonText>();
  caption->target = label;
  // Only the pressed colour is overridden. The label therefore turns red under the finger and
  // white again on release, while its effect colour still comes from the normal preset.
  caption->pressed.color = engine::Color(1, 0, 0, 1);
  Scenes::Run(0.1);
  EXPECT_EQ(label->fontSize, 22);
  EXPECT_EQ(label->effectColor, TButtonText::PresetNormal.effectColor);
  Fingers::Press(button);
  EXPECT_EQ(label->color, engine::Color(1, 0, 0, 1));
  Fingers::Release();
  EXPECT_EQ(label->color, engine::Color::White());
  // The setter works without a further frame: the label takes the disabled preset and the button's
  // collider goes off with it, so the button can no longer be touched.
  caption->SetIsEnabled(false);
  EXPECT_FALSE(caption->isEnabled());
  EXPECT_EQ(label->effectColor, TButtonText::PresetDisabled.effectColor);
  EXPECT_FALSE(button->GetComponent<engine::BoxCollider2D>()->IsEnabled());
}

TEST_F(ButtonsTest, DisabledButtonsLetTheirListScroll) {
  SceneObject *row = MakeTouchable("Row"), *buy = MakeTouchable("Buy", {}, {50, 50}, row);
  row->AddComponent<engine::DragScrollView>();
  buy->AddComponent<engine::Button>();
  // The enabler sits on the row and reaches the button inside it through applyToChildren. Without
  // that flag, nothing here would connect it to the child.
  auto* enabler = row->AddComponent<TButtonEnabler>();
  enabler->applyToChildren = true;
  enabler->enableButton = false;
  Scenes::Run(0.1);
  // The row carries the scroll view and needs its collider to catch drags, so it stays on. The
  // child loses both its collider and its Button.
  EXPECT_TRUE(row->GetComponent<engine::BoxCollider2D>()->IsEnabled());
  EXPECT_FALSE(buy->GetComponent<engine::BoxCollider2D>()->IsEnabled());
  EXPECT_FALSE(buy->GetComponent<engine::Button>()->IsEnabled());
  enabler->enableButton = true;
  Scenes::Run(0.1);
  EXPECT_TRUE(buy->GetComponent<engine::Button>()->IsEnabled());
  // The collider is switched off behind the enabler's back, with enableButton unchanged. The
  // enabler still has to restore it, which shows that it applies its state again over time and not
  // just when the field changes. The wait is longer than the usual 0.1 because this need not
  // happen in the next frame.
  buy->GetComponent<engine::BoxCollider2D>()->SetEnabled(false);
  Scenes::Run(0.6);
  EXPECT_TRUE(buy->GetComponent<engine::BoxCollider2D>()->IsEnabled());
}

TEST_F(ButtonsTest, ButtonsGrowUnderTheFinger) {
  SceneObject* button = MakeTouchable("Button");
  // A scale other than 1 shows that the growth starts from the button's own scale: 2 becomes 2.1,
  // and switching the component off must bring back 2, not 1.
  button->SetLocalScale({2, 2, 1});
  button->AddComponent<TButtonScale>();
  Fingers::Press(button);
  Scenes::Run(0.3);
  EXPECT_NEAR(button->LocalScale().x, 2.1f, 0.001f);
  // The finger is still down and no frame follows, so the component has to restore the scale
  // itself as it is switched off.
  button->GetComponent<TButtonScale>()->SetEnabled(false);
  EXPECT_NEAR(button->LocalScale().x, 2, 0.001f);
}

// Two buttons that cost crystals.
class CrystalButtonsTest : public ButtonsTest {
 protected:
  CrystalButtonsTest() {
    // Stands in for the real confirmation widget under the path it is loaded from. Its root is
    // named Question, which is the name that Asks() looks for.
    engine::Resources::Local().Put("Prefabs/Widgets/CrystalUseConfirm Widget",
                                   engine::Template::Read(R"(<object name="Question"/>)"));
    for (int i = 0; i < 2; i++) {
      buttons[i] = MakeTouchable("Buy", {static_cast<float>(i) * 200, 0});
      // The index is captured by value, since the loop variable is gone by the time a click
      // arrives. The listener is in place before the guard is added, so the guard finds it when it
      // starts.
      buttons[i]->AddComponent<engine::Button>()->onClick.Add([this, i] { bought[i]++; });
      buttons[i]->AddComponent<TDoubleClickButton>();
    }
    Scenes::Run(0.1);
  }
  // The setting is static and outlives the fixture. A test that turns it off would otherwise
  // change how the guards behave in later tests.
  ~CrystalButtonsTest() override { GameConfig::CurrentSetting::DiaDoubleTouch = true; }

  bool Asks(int button) {
    // Running for no time lets a question that was just opened or closed settle before the lookup,
    // without moving any timer forward.
    Scenes::Run(0);
    return buttons[button]->Find("Question");
  }

  SceneObject* buttons[2];
  int bought[2] = {0, 0};
};

TEST_F(CrystalButtonsTest, CrystalsAreSpentWithTheSecondClick) {
  Fingers::Click(buttons[0]);
  EXPECT_TRUE(Asks(0));
  // Only one question is open at a time: the click on the second button closes the first one's
  // question and opens its own. Neither click buys anything, and only the repeated click on the
  // same button does.
  Fingers::Click(buttons[1]);
  EXPECT_FALSE(Asks(0));
  EXPECT_TRUE(Asks(1));
  EXPECT_EQ(bought[0] + bought[1], 0);
  Fingers::Click(buttons[1]);
  EXPECT_FALSE(Asks(1));
  EXPECT_EQ(bought[1], 1);

  Fingers::Click(buttons[0]);
  // The back key withdraws the question without buying. The count of 1 at the end of the test
  // therefore comes from the last click alone.
  TBackNavigation::OnPressBackKey();
  EXPECT_FALSE(Asks(0));

  auto* guard = buttons[0]->GetComponent<TDoubleClickButton>();
  // The callback is consulted at the click. When it returns false, the click goes straight through
  // to the listeners.
  guard->shouldConfirmOnClick = [] { return false; };
  Fingers::Click(buttons[0]);
  EXPECT_FALSE(Asks(0));
  EXPECT_EQ(bought[0], 1);
}

TEST_F(CrystalButtonsTest, GuardsWhatAScreenListsLater) {
  auto* button = buttons[0]->GetComponent<engine::Button>();
  int changed = 0;
  button->onClick.Clear();
  button->onClick.Add([&] { changed++; });
  // The guard took over the listeners that were there when it started. After the list has been
  // cleared and refilled, CheckUpdate makes it take over the new one, or the first click would
  // reach the listener unasked.
  TDoubleClickButton::CheckUpdate(buttons[0]);
  Fingers::Click(buttons[0]);
  EXPECT_EQ(changed, 0);
  Fingers::Click(buttons[0]);
  EXPECT_EQ(changed, 1);
  // The listener from the fixture was cleared and must not come back through the guard.
  EXPECT_EQ(bought[0], 0);

  // When TDoubleClickButton is switched off, the button handles its clicks itself again.
  buttons[0]->GetComponent<TDoubleClickButton>()->SetEnabled(false);
  Fingers::Click(buttons[0]);
  EXPECT_EQ(changed, 2);
}

TEST_F(CrystalButtonsTest, AYesHoldsForWhatWasAskedAndNoMore) {
  DataManager::Instance().NewMyAvatar(1)->Money->SetFreeCrystal(10);
  // Changes the price while a question may be open, as happens when an offer is updated on screen.
  auto offer = [this](int crystals) { TDoubleClickButton::SetPrice(buttons[0], crystals); };
  offer(5);
  Fingers::Click(buttons[0]);
  // A yes to 5 also covers 4, so the question stays open.
  offer(4);
  EXPECT_TRUE(Asks(0)) << "less than was asked";
  // 10 is more than the 5 that was asked about, so the question is withdrawn. The next click asks
  // anew, because 10 crystals are just enough for a price of 10, and the click after that buys.
  offer(10);
  EXPECT_FALSE(Asks(0));
  Fingers::Click(buttons[0]);
  EXPECT_TRUE(Asks(0));
  EXPECT_EQ(bought[0], 0);
  Fingers::Click(buttons[0]);
  EXPECT_EQ(bought[0], 1);

  // The player is not asked if they have too few crystals, because the click then shows where to get more, or if the
  // price is 0.
  for (int price : {11, 0}) {
    offer(price);
    Fingers::Click(buttons[0]);
    EXPECT_FALSE(Asks(0)) << price;
  }
  // One confirmed purchase at 10, plus one click each at 11 and at 0 that went straight to the
  // listener: 1 + 1 + 1 = 3.
  EXPECT_EQ(bought[0], 3);
}

TEST_F(CrystalButtonsTest, PlayersCanDoWithoutTheQuestion) {
  GameConfig::CurrentSetting::DiaDoubleTouch = false;
  // The guard started while the setting was still on, so it is told to look again after the
  // change.
  TDoubleClickButton::CheckUpdate(buttons[0]);
  Fingers::Click(buttons[0]);
  EXPECT_FALSE(Asks(0));
  EXPECT_EQ(bought[0], 1);
}

TEST_F(ButtonsTest, AnOptionIsChosenFromADropDown) {
  // The attributes name child objects by role. Both the chosen entry and the row carry two
  // layouts, one with text alone and one with text and icon, and each option uses the one that
  // fits it. The list has a single row, which serves as the pattern for all options.
  SceneObject* menu = MakeFrom(R"(
      <object name="Season">
        <MDropDown dropdownRoot="List" dropdownMask="Mask" dropdownCur="Chosen"/>
        <object name="Chosen">
          <object name="TextTemplate"><object name="Text"><Label/></object></object>
          <object name="TextIconTemplate"><object name="Text"><Label/></object><object name="Icon"><Sprite/></object></object>
        </object>
        <object name="Mask" active="false"/>
        <object name="List" active="false">
          <Grid arrangement="Vertical" cellWidth="200" cellHeight="60"/>
          <object name="Row">
            <BoxCollider2D size="200 50"/>
            <object name="TextTemplate"><object name="Text"><Label/></object></object>
            <object name="TextIconTemplate">
              <object name="Text"><Label/></object><object name="Icon"><Sprite/></object>
            </object>
            <object name="Selected"/>
          </object>
        </object>
      </object>)");
  auto* choice = menu->GetComponent<MDropDown>();
  std::vector<int> heard;
  // The value arrives as std::any and has to hold an int, since any_cast throws on any other type.
  choice->onValueChanged.Add([&](const std::any& value) { heard.push_back(std::any_cast<int>(value)); });
  choice->SetOptions({{"", "Spring", ""}, {"", "Summer", "Sun"}, {"", "Autumn", ""}});
  EXPECT_EQ(menu->Find("Chosen/TextTemplate/Text")->GetComponent<engine::Label>()->text, "Spring");
  choice->OnClickSelectState();
  // Gives the grid a frame to lay out the rows. They are 50 high in cells of 60, so the click
  // below hits the second row and no other.
  Scenes::Run(0.1);
  SceneObject* list = menu->Find("List");
  EXPECT_TRUE(list->Child(0)->Find("Selected")->IsActiveSelf());
  EXPECT_FALSE(list->Child(1)->Find("Selected")->IsActiveSelf());
  Fingers::Click(list->Child(1));
  EXPECT_FALSE(list->IsActive());
  EXPECT_EQ(choice->value, 1);
  // Summer has an icon, so the chosen entry moves from the text layout to the one with an icon,
  // and the text layout is hidden.
  EXPECT_EQ(menu->Find("Chosen/TextIconTemplate/Icon")->GetComponent<engine::Sprite>()->spriteName, "Sun");
  EXPECT_FALSE(menu->Find("Chosen/TextTemplate")->IsActiveSelf());
  choice->SetOptions(std::vector<std::string>{"Winter"});  // there is no second option any more
  // The 0 was heard before the click, so the initial choice of the first option is reported as
  // well. The click adds the 1, and replacing the list with a shorter one reports nothing more.
  EXPECT_EQ(heard, (std::vector<int>{0, 1}));
}

}  // namespace
