#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
}

// Puts the player's picture of themselves on the web, and takes it away again. One for the small picture, one for the
// large one.
class ImageUploader final : public engine::Component {
 public:
  enum class ImageFormat { PNG = 0, JPEG = 1 };
  // Hears whether the service has done it.
  using Answer = GOAction<bool>;

  void Upload(std::int64_t key, const engine::Texture& texture, Answer::Pointer uploadHandler,
              std::string_view customParam = {});
  void Upload(std::int64_t key, std::string bytes, Answer::Pointer uploadHandler, std::string_view customParam = {});
  void Delete(std::int64_t key, Answer::Pointer deleteHandler, std::string_view customParam = {});

  std::string apiUrl;  // the sign-in tells it
  ImageFormat imageFormat = ImageFormat::PNG;
  bool debugWWWHeader = false;

 private:
  std::string AddressOf(std::int64_t key, std::string_view customParam) const;
};
