#pragma once

#include "engine/scene/Component.h"

// Marks without any value of their own.

// Its object outlives the change of scenes.
class TraitDontDestroy final : public engine::Component {
 public:
  void Start() override;
};

// Left out where the device is weak.
class TraitGrass final : public engine::Component {};

class TraitGroundBlend final : public engine::Component {};

// Its renderer shares its material with nobody.
class TraitIgnoreBatching final : public engine::Component {
 public:
  void Start() override;
};
