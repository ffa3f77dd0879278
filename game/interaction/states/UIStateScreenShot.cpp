#include "game/interaction/states/UIStateScreenShot.h"

#include "engine/render/camera/Camera.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/ScreenShotWidget.h"

namespace {

// Shows or hides the usual interface, so that it is not in the picture. This state's own screen lies in the overlay and
// stays.
void ShowUsualInterface(bool shown) {
  if (engine::Camera* camera = WidgetManager::Instance().GetCamera()) camera->object->SetActive(shown);
}

}  // namespace

void UIStateScreenShot::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
  if (WidgetManager::Instance().Show(ScreenShotWidget::kID)) ShowUsualInterface(false);
}

// If the screen is missing, the player has no other way to leave this state.
void UIStateScreenShot::Update() {
  if (!WidgetManager::Instance().Find(ScreenShotWidget::kID)) UIManager::Instance().ChangeToBasicState();
}

void UIStateScreenShot::Leave() {
  ShowUsualInterface(true);
  WidgetManager::Instance().Hide(ScreenShotWidget::kID);
  UIStateBase::Leave();
}

InputResult UIStateScreenShot::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  auto* screen = WidgetManager::Instance().Get<ScreenShotWidget>();
  return screen && screen->IsPictureMode() ? InputResult::OverrideAndReturn : InputResult::Fallback;
}
