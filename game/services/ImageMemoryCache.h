#pragma once

#include "engine/scene/Component.h"

// Pictures of players that were downloaded and may be wanted again.
class ImageMemoryCache final : public engine::Component {
 public:
  void TrashAll();
};
