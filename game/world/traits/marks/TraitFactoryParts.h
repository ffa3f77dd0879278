#pragma once

#include "engine/scene/Component.h"

#include <vector>

// The parts of a factory's model that are hidden while it stands idle.
class TraitFactoryParts final : public engine::Component {
 public:
  void SetActive(bool active);

  std::vector<engine::Ref<engine::SceneObject>> parts;
};
