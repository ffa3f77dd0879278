/*
 * Copies a character's place, height and angle into the avatar's data, together with the room, so
 * they outlast the character object.
 */
#include "game/data/AvatarData.h"

#include "game/characters/CharacterBase.h"

void AvatarData::SavePosition(const CharacterBase& character, const InstanceID& interior) {
  Position.interiorID = interior;
  Position.x = character.currentPosition.x;
  Position.y = character.currentPosition.y;
  Position.height = character.currentHeight;
  Position.angle = character.currentAngle;
}
