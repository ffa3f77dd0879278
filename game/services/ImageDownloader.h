#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>
#include <string_view>

namespace engine {
class Texture;
}

// Gets pictures from the web and keeps them for the next time.
class ImageDownloader : public engine::Component {
 public:
  // Hears the picture, or nothing when there is none.
  using Answer = GOAction<std::shared_ptr<engine::Texture>>;

  // An address without a protocol is one of the game's own pictures.
  virtual void Download(std::string_view url, Answer::Pointer action, bool ignoreMemoryCache, bool isCache);
};
