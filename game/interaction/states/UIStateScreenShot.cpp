#include "game/interaction/states/UIStateScreenShot.h"

#include "engine/render/camera/Camera.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/settings/ScreenShotWidget.h"

namespace {

// The state's own screen lies in the overlay; the rest is switched off, so that it is not in the picture.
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

// Without its screen there would be no way out.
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
