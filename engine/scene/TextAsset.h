#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <string>

namespace engine {

// A file whose content the game reads itself, such as a text, a table or a map.
class TextAsset final : public Asset {
 public:
  explicit TextAsset(std::string bytes) : Bytes(std::make_shared<const std::string>(std::move(bytes))) {}

  const std::shared_ptr<const std::string> Bytes;
};

}  // namespace engine
