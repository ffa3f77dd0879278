#pragma once

#include "engine/scene/Component.h"

// A pond in which fishing contests are held. (The beginning of it.)
class Pond final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> pondFishSpawnPoint;  // where its fish appear
};
