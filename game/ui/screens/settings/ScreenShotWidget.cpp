/*
 * Takes a picture of the screen and shows it like a print. OnClickShutter() hides the camera's
 * frame and starts the flash, OnStartCapture() then requests the capture, and ShowPicture()
 * receives the result. If the capture cannot start or brings no file, OnClickCancel() leaves the
 * screen.
 */
#include "game/ui/screens/settings/ScreenShotWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/RotationTween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/interaction/states/UIStateJoystick.h"
#include "game/services/native/ScreenCapture.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<ScreenShotWidget, WidgetBase> declaredScreenShotWidget(
    "ScreenShotWidget", [](auto& type) {
      type.Operation("OnClickShutter", &ScreenShotWidget::OnClickShutter);
      type.Operation("OnStartCapture", &ScreenShotWidget::OnStartCapture);
      type.Operation("OnClickCancel", &ScreenShotWidget::OnClickCancel);
      type.Operation("OnClickClose", &ScreenShotWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ScreenShotWidget::OnNavigateBack);
      type.Operation("OnClickSave", &ScreenShotWidget::OnClickSave);
      type.Operation("OnClickShare", &ScreenShotWidget::OnClickShare);
    });

static void PlayFromStart(engine::TweenComponent& tween) {
  tween.PlayForward();
  tween.ResetToBeginning();
}

void ScreenShotWidget::Start() {
  viewTransform = object->At("Child");
  OnUpdateView();
}

void ScreenShotWidget::OnUpdateView() {
  // There is nothing to draw before Start() has found the view. Start() calls this method again
  // itself.
  if (!viewTransform) return;
  viewTransform->At("Picture")->SetActive(false);
  viewTransform->At("Camera")->SetActive(true);
  viewTransform->At("Camera/Flash")->SetActive(false);
  PlayCamera(true);
}

void ScreenShotWidget::PlayCamera(bool appears) {
  viewTransform->At<engine::AlphaTween>("Camera/Frame")->Play(appears);
  viewTransform->At<engine::PositionTween>("Camera/Anchor/ShutterView/DRT")->Play(appears);
  viewTransform->At<engine::AlphaTween>("Camera/Anchor/ShutterView")->Play(appears);
}

void ScreenShotWidget::OnClickShutter() {
  // Sets the flag and tests its old value in one step, so that a second press during the flash
  // does nothing.
  if (std::exchange(isPictureMode, true)) return;
  PlayCamera(false);
  viewTransform->At("Camera/Flash")->SetActive(true);
}

void ScreenShotWidget::OnStartCapture() {
  // The flash has to be gone before the capture, or it would cover the picture.
  viewTransform->At("Camera/Flash")->SetActive(false);
  PlayFromStart(*viewTransform->At<engine::AlphaTween>("Camera/Flash"));
  auto onPicture = ScreenCapture::Handler::New(object)->OnLive(
      [this](const std::string& path, const std::shared_ptr<engine::Texture>& picture) { ShowPicture(path, picture); });
  ScreenCapture* camera = GameManager::Tools ? GameManager::Tools->screenCapture.Get() : nullptr;
  // Covers both a missing camera and one that refuses, because in neither case would a picture
  // arrive to move the screen on.
  if (!camera || !camera->CaptureFullScreen(onPicture)) OnClickCancel();
}

void ScreenShotWidget::ShowPicture(const std::string& path, const std::shared_ptr<engine::Texture>& picture) {
  // An empty path means that the capture failed.
  if (path.empty()) {
    OnClickCancel();
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_TryAgain");
  }
  saveFilePath = path;
  viewTransform->At("Camera")->SetActive(false);
  engine::SceneObject* print = viewTransform->At("Picture");
  print->SetActive(true);
  auto* image = print->At<engine::TextureWidget>("Image");
  auto* frame = print->At<engine::Widget>("Frame");
  int height = static_cast<int>(image->Height());
  // Keeps the image's height and fits its width to the picture: at a height of 540, a picture of
  // 1920 by 1080 becomes 960 wide. A picture without height gets width 0 instead of a division by
  // zero.
  auto width = static_cast<float>(picture->Height == 0 ? 0 : height * picture->Width / picture->Height);
  // Must come before the image is resized, because it needs the old width. A frame of 840 around
  // an image of 800 becomes 1000 around 960, so the margin stays 40.
  frame->SetWidth(frame->Width() + width - image->Width());
  image->SetWidth(width);
  image->texture = picture;
  print->At<engine::Label>("Saved")->text = ScreenCapture::TellPlace(path);
  PlayFromStart(*print->GetComponent<engine::PositionTween>());
  PlayFromStart(*print->GetComponent<engine::RotationTween>());
  ScreenCapture::RefreshGallery(path);
}

void ScreenShotWidget::OnClickCancel() {
  UIManager& ui = UIManager::Instance();
  // Closing goes back one step at a time: from the camera to the joystick, and from there to the
  // basic state.
  if (ui.GetCurrentState() == UIState::ScreenShot) {
    ui.ChangeState(std::make_shared<UIStateJoystick>());
  } else {
    ui.ChangeToBasicState();
  }
}

void ScreenShotWidget::OnClickClose() {
  UIState state = UIManager::Instance().GetCurrentState();
  if (state == UIState::ScreenShot || state == UIState::Joystick) OnClickCancel();
}
