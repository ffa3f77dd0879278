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
  // Gets nothing when no photo comes of it. Is not called when somebody else asks meanwhile.
  using Handler = Core::Action<std::shared_ptr<engine::Texture>>;

  void StartCamera(Handler handler);
  void StartAlbum(Handler handler);

  // The phone's answers.
  void OnSuccess(const std::string& filePath);
  void OnError(const std::string& error);

  static std::string GetFileName();
  // A name that is given stays as it is.
  static std::string GetFullPath(const std::string& fileName);

 private:
  Handler pictureHandler;
};
