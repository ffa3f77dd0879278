#pragma once

#include "game/characters/CharacterBase.h"

// The player's own character. (The beginning of it.)
class PlayerCharacter : public CharacterBase {
 public:
  // The player has dragged the camera within the last seconds.
  bool IsCameraDragging() const;

  engine::Ref<engine::SceneObject> emotionTarget;  // whom its gesture is for
};
