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

// Uploads the player's profile picture, and deletes it again. There is one uploader for the small picture and one for
// the large one.
class ImageUploader final : public engine::Component {
 public:
  enum class ImageFormat { PNG = 0, JPEG = 1 };
  // Called with true if the upload or the deletion has succeeded.
  using Answer = GOAction<bool>;

  void Upload(std::int64_t key, const engine::Texture& texture, Answer::Pointer uploadHandler,
              std::string_view customParam = {});
  void Upload(std::int64_t key, std::string bytes, Answer::Pointer uploadHandler, std::string_view customParam = {});
  void Delete(std::int64_t key, Answer::Pointer deleteHandler, std::string_view customParam = {});

  std::string apiUrl;  // known after the sign-in
  ImageFormat imageFormat = ImageFormat::PNG;
  bool debugWWWHeader = false;

 private:
  std::string AddressOf(std::int64_t key, std::string_view customParam) const;
};
