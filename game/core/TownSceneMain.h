#pragma once

#include "engine/scene/Component.h"

// The entry object of the town's scene.
class TownSceneMain final : public engine::Component {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;
};
