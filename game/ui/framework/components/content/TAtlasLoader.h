#pragma once

#include "engine/scene/Component.h"

#include <string>

// Gives the sprite on its object an atlas from the archives.
class TAtlasLoader final : public engine::Component {
 public:
  std::string atlasName;

  void Load();

  void Awake() override { Load(); }
};
