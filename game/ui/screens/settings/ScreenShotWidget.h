#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// The camera's frame and shutter, and afterwards the print of the picture that was taken.
class ScreenShotWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Screen Shot Widget";

  void Start() override;
  void OnUpdateView() override;

  // The shutter was pressed.
  bool IsPictureMode() const { return isPictureMode; }

  void OnClickShutter();
  // The flash is over, and nothing of the camera is in the way any more.
  void OnStartCapture();
  void OnClickCancel();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
  // A picture is saved when it is taken.
  void OnClickSave() {}
  void OnClickShare() {}

  std::string saveFilePath;

 private:
  void PlayCamera(bool appears);
  void ShowPicture(const std::string& path, const std::shared_ptr<engine::Texture>& picture);

  engine::Ref<engine::SceneObject> viewTransform;
  bool isPictureMode = false;
};
