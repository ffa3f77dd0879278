#pragma once

#include "engine/scene/Component.h"

class CharacterBase;

// On the holder of the rod for rivers and the sea. (The beginning of it.)
class Fishingrod final : public engine::Component {
 public:
  engine::Ref<CharacterBase> actor;
};

// On the holder of the rod for the pond. (The beginning of it.)
class PondFishingrod final : public engine::Component {
 public:
  engine::Ref<CharacterBase> actor;
};
