#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// Shows the frame and the shutter of the camera, and afterwards the picture that was taken.
class ScreenShotWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Screen Shot Widget";

  void Start() override;
  void OnUpdateView() override;

  // Whether the shutter was pressed.
  bool IsPictureMode() const { return isPictureMode; }

  void OnClickShutter();
  // OnStartCapture() is called when the flash is over and the camera's frame is no longer on the screen.
  void OnStartCapture();
  void OnClickCancel();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
  // These do nothing, because a picture is saved when it is taken.
  void OnClickSave() {}
  void OnClickShare() {}

  std::string saveFilePath;

 private:
  void PlayCamera(bool appears);
  void ShowPicture(const std::string& path, const std::shared_ptr<engine::Texture>& picture);

  engine::Ref<engine::SceneObject> viewTransform;
  bool isPictureMode = false;
};
