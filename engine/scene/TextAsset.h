#pragma once

#include "engine/scene/Asset.h"

#include <memory>
#include <string>

namespace engine {

// A file that the game reads itself: a text, a table, a map.
class TextAsset final : public Asset {
 public:
  explicit TextAsset(std::string bytes) : Bytes(std::make_shared<const std::string>(std::move(bytes))) {}

  const std::shared_ptr<const std::string> Bytes;
};

}  // namespace engine
