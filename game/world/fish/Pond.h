#pragma once

#include "engine/scene/Component.h"

// A pond in which fishing contests are held.
class Pond final : public engine::Component {
 public:
  void Start() override;
  // Whether the town's camera sees any of the pond's water.
  bool IsInView() const;

  engine::Ref<engine::SceneObject> pondFishSpawnPoint;  // where its fish appear
};
