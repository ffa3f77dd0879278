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

// Takes a picture of the screen and has the phone keep it. One of the in-game tools.
class ScreenCapture final : public engine::Component {
 public:
  // Gets the file's path and the picture, two frames later.
  using Handler = GOAction<std::string, std::shared_ptr<engine::Texture>>;

  // False when the game may not write pictures.
  bool CaptureFullScreen(Handler::Pointer handler);
  bool CaptureScreen(const engine::Rect& pixels, Handler::Pointer handler);

  // A name that is given stays as it is.
  std::string GetFullPath(const std::string& fileName) const;
  std::string GetFileName() const;
  static std::string GetIOSPath();
  // The folder is there afterwards, without pictures.
  static void InitIOSStorage();
  static bool CheckAOSPermission();
  static void CopyToAlbum(const std::string& path);
  // For the player: where a picture is now.
  static std::string TellPlace(const std::string& path);
  // Phones find new pictures by themselves.
  static void RefreshGallery(const std::string& /*path*/) {}

  std::string fileNamePrefix = "Screenshot";

 private:
  static engine::Routine Capture(engine::Rect pixels, Handler::Pointer handler);
};
