#pragma once

#include "engine/scene/Component.h"

// A pond in which fishing contests are held.
class Pond final : public engine::Component {
 public:
  void Start() override;

  engine::Ref<engine::SceneObject> pondFishSpawnPoint;  // where its fish appear
};
