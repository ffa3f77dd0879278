#pragma once

#include "engine/scene/Component.h"

// Components without values.

// Keeps its object when the scene changes.
class TraitDontDestroy final : public engine::Component {
 public:
  void Start() override;
};

// Marks grass, which is hidden on weak devices.
class TraitGrass final : public engine::Component {};

class TraitGroundBlend final : public engine::Component {};

// Gives its renderer a copy of the material that no other renderer shares.
class TraitIgnoreBatching final : public engine::Component {
 public:
  void Start() override;
};
