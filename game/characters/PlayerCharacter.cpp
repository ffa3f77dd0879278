#include "game/characters/PlayerCharacter.h"

#include "engine/platform/Log.h"

bool PlayerCharacter::IsCameraDragging() const {
  engine::Pending("PlayerCharacter.IsCameraDragging");
  return false;
}
