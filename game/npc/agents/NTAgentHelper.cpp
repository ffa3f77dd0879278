#include "game/npc/agents/NTAgentHelper.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/world/helpers/SceneHelper.h"

engine::Vector3 NTAgentHelper::GetPosNearPlayer(float distance) {
  GridPos position;
  float height = 0, angle = 0;
  SceneHelper::FindEmptyPositionAroundActor(AvatarManager::Instance().GetPlayerCharacter(), distance, 4, position,
                                            height, angle);
  return {static_cast<float>(position.gridX), static_cast<float>(position.gridY), 0};
}
