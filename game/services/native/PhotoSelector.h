#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// Lets the player take a photo or pick one. One of the in-game tools.
class PhotoSelector final : public engine::Component {
 public:
  static constexpr const char* FILENAME_PREFIX = "IMG_";
  // Called with the photo, or with nullptr if there is none. Not called if another request replaces this one before the
  // phone answers.
  using Handler = Core::Action<std::shared_ptr<engine::Texture>>;

  void StartCamera(Handler handler);
  void StartAlbum(Handler handler);

  // Called with the phone's answer.
  void OnSuccess(const std::string& filePath);
  void OnError(const std::string& error);

  static std::string GetFileName();
  // Returns `fileName` itself, or a path for a new file if it is empty.
  static std::string GetFullPath(const std::string& fileName);

 private:
  Handler pictureHandler;
};
