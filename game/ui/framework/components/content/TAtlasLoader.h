#pragma once

#include "engine/scene/Component.h"

#include <string>

// Loads an atlas from the archives for the sprite on the same object.
class TAtlasLoader final : public engine::Component {
 public:
  std::string atlasName;

  void Load();

  void Awake() override { Load(); }
};
