#pragma once

#include "game/world/PhysicalObject.h"

#include "engine/scene/SceneObject.h"

// Everybody who walks in the town: the player, visitors, townsfolk and hired workers. (The beginning of it.)
class CharacterBase : public PhysicalObject {
 public:
  // Where the body is, which sits and jumps without the character's place changing.
  engine::Vector3 GetModelPosition();

 private:
  engine::Ref<engine::SceneObject> hips_;
};
