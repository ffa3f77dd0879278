/*
 * Checks how the popup layouts open and close: how long they take, which states they pass through
 * and where the view ends up. Small test popups derive from the layouts and give them a child
 * object to animate; they are declared under names that the markup in the tests can use. After
 * Show or Hide, a test runs the scene for a chosen time and reads the state or position. Other
 * tests cover what cuts into that course: reopening during closing, contents that throw, and the
 * way back to an earlier view.
 */
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "tests/support/game/WidgetTest.h"

#include <stdexcept>

namespace {

using engine::SceneObject;
using State = WidgetBaseEx::WidgetState;

// A layout with the least it needs to run: the child that it moves, scales or hides. Start looks
// the child up by name, so it has to exist by then.
template <class Layout>
class Popup final : public Layout {
 public:
  void Start() override { this->SetupViewTransform(this->object->Find("Child")); }
};
const engine::Declares<Popup<PopupBaseType0>, WidgetBaseEx> type0("TestType0");
const engine::Declares<Popup<PopupBaseType1>, WidgetBaseEx> type1("TestType1");
const engine::Declares<Popup<PopupBaseSlideV>, WidgetBaseEx> slideV("TestSlideV");
// Declared on top of PopupBaseSlideH instead of WidgetBaseEx, as the markup below sets the
// slideFromX and slideToX of that layout.
const engine::Declares<Popup<PopupBaseSlideH>, PopupBaseSlideH> slideH("TestSlideH");
const engine::Declares<Popup<PopupBaseTooltip>, WidgetBaseEx> tooltip("TestTooltip");

// Throws each time its view is updated, to show that opening and closing do not depend on the
// contents.
class FailingPopup final : public PopupBaseType1 {
 public:
  void Start() override { SetupViewTransform(object->Find("Child")); }
  void OnUpdateView() override { throw std::runtime_error("There is no such thing"); }
};
const engine::Declares<FailingPopup, WidgetBaseEx> failing("TestFailing");

class PopupLayoutTest : public WidgetTest {
 protected:
  // Adds the child and the panel before the popup component, so both are in place when the popup
  // starts. The popup is already opening when it is returned.
  template <class Layout>
  WidgetBaseEx* Open() {
    SceneObject* made = MakeObject("Popup");
    SceneObject::New("Child", made);
    made->AddComponent<engine::Panel>();
    auto* popup = made->AddComponent<Popup<Layout>>();
    popup->Show();
    return popup;
  }
};

TEST_F(PopupLayoutTest, OpensAndClosesInItsTime) {
  // All five popups are opened while this array is built. The first case alone runs for 1.4
  // seconds, so the later popups are long open when their turn comes, and Show has to start their
  // opening anew.
  struct {
    WidgetBaseEx* popup;
    double opens, closes;
  } cases[] = {{Open<PopupBaseType0>(), 0.3, 0.3},
               {Open<PopupBaseType1>(), 0.45, 0.3},
               {Open<PopupBaseSlideV>(), 0.95, 0.7},
               {Open<PopupBaseSlideH>(), 0.5, 0.5},
               {Open<PopupBaseTooltip>(), 0.3, 0}};
  for (auto& each : cases) {
    for (int time = 0; time < 2; time++) {
      each.popup->Show();
      // Looks 0.05 seconds before and after the expected end. With 0.45 the popup must still be
      // opening at 0.40 and be open at 0.50.
      engine::Scenes::Run(each.opens - 0.05);
      EXPECT_EQ(each.popup->currentState, State::ExpandProgress) << each.opens;
      engine::Scenes::Run(0.1);
      EXPECT_EQ(each.popup->currentState, State::Expanded) << each.opens;
      EXPECT_EQ(each.popup->viewTransform->LocalScale(), engine::Vector3::One());
      EXPECT_NEAR(each.popup->viewTransform->LocalPosition().y, 0, 0.01);
      each.popup->Hide();
      // The tooltip closes without any animation, so its state is checked right after Hide.
      if (each.closes > 0) {
        engine::Scenes::Run(each.closes - 0.05);
        EXPECT_EQ(each.popup->currentState, State::ShrinkProgress) << each.closes;
        engine::Scenes::Run(0.1);
      }
      EXPECT_EQ(each.popup->currentState, State::Shrinked) << each.closes;
      EXPECT_FALSE(each.popup->viewTransform->IsActiveSelf());
    }
  }
}

TEST_F(PopupLayoutTest, SlidesInFromItsSide) {
  SceneObject* made =
      MakeFrom(R"(<object name="Popup"><TestSlideH slideFromX="-600" slideToX="20"/><object name="Child"/></object>)");
  auto* popup = made->GetComponent<PopupBaseSlideH>();
  engine::Scenes::Run(0.1);
  // Before it is first shown, the view already waits at the place it slides in from.
  EXPECT_EQ(popup->viewTransform->LocalPosition().x, -600);
  popup->Show();
  engine::Scenes::Run(0.25);
  // Half of the 0.5 seconds have passed, so the view is near the middle between -600 and 20, which
  // is -290. The tolerance of 20 allows for the length of a frame.
  EXPECT_NEAR(popup->viewTransform->LocalPosition().x, -290, 20);
  engine::Scenes::Run(0.3);
  EXPECT_EQ(popup->viewTransform->LocalPosition().x, 20);
  popup->Hide();
  engine::Scenes::Run(0.6);
  EXPECT_EQ(popup->viewTransform->LocalPosition().x, -600);
}

TEST_F(PopupLayoutTest, WhatWasOpenedOverTheWheelLeadsBackToIt) {
  UIManager& ui = UIManager::Instance();
  for (std::string name : {"FAQ Widget", "Roulette/RouletteWidget", "Storage Widget"}) {
    std::string xml = R"(<object name="View"><WidgetPosition/><TestType1/><object name="Child"/></object>)";
    // Puts a minimal popup in place of each real widget, so that UIManager can load them by name.
    engine::Resources::Local().Put("Prefabs/Widgets/" + name, engine::Template::Read(xml));
  }
  // The FAQ is opened over each of the two views in turn. Closing it makes the wheel the current
  // view again, but not the storage.
  for (auto [previous, leadsBack] : {std::pair("Roulette/RouletteWidget", true), std::pair("Storage Widget", false)}) {
    for (std::string_view view : {std::string_view(previous), std::string_view("FAQ Widget")}) {
      ui.ChangeToGUIView(view, GUIViewOption::Default);
      engine::Scenes::Run(0.6);
    }
    widgets.Get<PopupBaseType1>("FAQ Widget")->CloseOrBack();
    EXPECT_EQ(ui.CurrentViewWidgetID() == previous, leadsBack);
  }
}

TEST_F(PopupLayoutTest, APopupThatIsOpenedWhileItBeginsToCloseStays) {
  WidgetBaseEx* popup = Open<PopupBaseType0>();
  engine::Scenes::Run(0.4);
  int closed = 0;
  // Shows the popup again at the very moment it begins to close, though only the first time, so
  // that a further closing would go through.
  ObservableTriggerExtensions::OnBeginShrinkAsObservable(popup)
      .Subscribe([&closed, popup] { closed++ == 0 ? popup->Show() : void(); })
      .EndWith(popup);
  popup->Hide();
  engine::Scenes::Run(1);
  EXPECT_EQ(popup->currentState, State::Expanded);
  // The state alone is not enough: a fade that went on after the reopening would leave the popup
  // expanded but transparent.
  EXPECT_EQ(popup->GetComponent<engine::Panel>()->alpha, 1);
}

TEST_F(PopupLayoutTest, APopupWhoseContentsFailCanStillBeClosed) {
  SceneObject* made = MakeObject("Popup");
  SceneObject::New("Child", made);
  auto* popup = made->AddComponent<FailingPopup>();
  for (int time = 0; time < 2; time++) {
    popup->Show();
    // Longer than the 0.45 seconds this layout takes to open, and the 0.4 below are longer than
    // its 0.3 for closing.
    engine::Scenes::Run(0.6);
    EXPECT_EQ(popup->currentState, State::Expanded);
    popup->Hide();
    engine::Scenes::Run(0.4);
    EXPECT_EQ(popup->currentState, State::Shrinked);
  }
  // The exceptions are not swallowed silently but end up among the complaints, which this call
  // also collects.
  EXPECT_FALSE(TakeComplaints().empty());
}

TEST_F(PopupLayoutTest, ATooltipThatIsShownAgainLivesOn) {
  engine::Ref<WidgetBaseEx> popup = Open<PopupBaseTooltip>();
  popup->autoDestruct = true;
  engine::Scenes::Run(0.4);
  // The tooltip is open and destroys itself when it closes. Showing it again must not count as
  // closing, so it has to outlive this call and go only after Hide.
  popup->Show();
  engine::Scenes::Run(0.4);
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->currentState, State::Expanded);
  popup->Hide();
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(popup);
}

}  // namespace
