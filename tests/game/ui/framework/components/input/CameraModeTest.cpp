/*
 * Checks the two buttons shown while the player looks around the town: one leads to the screenshot
 * state, the other back to the normal state. The fixture enters the bird's-eye state first, then
 * shows the widget and counts the calls of its OnClick in left.
 */
#include "engine/scene/SceneObject.h"
#include "game/interaction/UIStateBase.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/components/input/CameraModeWidget.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

class LookingAround final : public UIStateBase {
 public:
  LookingAround() : UIStateBase(UIState::BirdsEyeView) {}
};

class CameraModeTest : public TownWidgetTest {
 protected:
  CameraModeTest() {
    ui.ChangeState(std::make_shared<LookingAround>());
    buttons = widgets.Show<CameraModeWidget>("CameraModeWidget");
    buttons->OnClick = [this] { left++; };
    Run();
  }
  CameraModeWidget* buttons;
  int left = 0;
};

TEST_F(CameraModeTest, LeadsBackAndToTheCamera) {
  LookAt("CameraMode");
  Fingers::Click(buttons->object->Find("Camera"));
  EXPECT_EQ(ui.GetCurrentState(), UIState::ScreenShot);
  ui.ChangeState(std::make_shared<LookingAround>());  // the screenshot state hides these buttons
  Run();
  Fingers::Click(buttons->object->Find("Back"));
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
  // The count is 1 after two clicks, so the camera button does not call OnClick.
  EXPECT_EQ(left, 1);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "the others are to hear where the player stands, and this one is offline";
}

TEST_F(CameraModeTest, ATutorialDecidesWhenItIsOver) {
  CutsceneManager::Instance().Next(std::make_shared<TutorialBase>());
  TBackNavigation::OnPressBackKey();
  Run();
  // During a tutorial the back key still calls OnClick but leaves the state alone.
  EXPECT_EQ(ui.GetCurrentState(), UIState::BirdsEyeView);
  EXPECT_EQ(left, 1);
  // The manager is a singleton, so the tutorial is cleared for later tests.
  CutsceneManager::Instance().UnloadGame();
}

}  // namespace
