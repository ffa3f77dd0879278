#pragma once

#include "engine/math/Bounds.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// Takes a picture of the screen and stores it on the device. One of the in-game tools.
class ScreenCapture final : public engine::Component {
 public:
  // Called with the path of the file, and with the picture itself, soon after the picture was taken. The path is empty
  // if the picture could not be stored.
  using Handler = GOAction<std::string, std::shared_ptr<engine::Texture>>;

  // Both return false if the game may not write pictures.
  bool CaptureFullScreen(Handler::Pointer handler);
  bool CaptureScreen(const engine::Rect& pixels, Handler::Pointer handler);

  // Returns `fileName` itself, or a path for a new file if it is empty.
  std::string GetFullPath(const std::string& fileName) const;
  std::string GetFileName() const;
  static std::string GetIOSPath();
  // Creates the folder for pictures, and deletes the pictures in it.
  static void InitIOSStorage();
  static bool CheckAOSPermission();
  static void CopyToAlbum(const std::string& path);
  // Returns a text that tells the player where the picture was saved.
  static std::string TellPlace(const std::string& path);
  // Does nothing, because phones find new pictures by themselves.
  static void RefreshGallery(const std::string& /*path*/) {}

  std::string fileNamePrefix = "Screenshot";

 private:
  static engine::Routine Capture(engine::Rect pixels, Handler::Pointer handler);
};
