#pragma once

#include "game/foundation/ManagerBase.h"

#include <memory>

class AvatarData;
class CharacterBase;
class MyAvatarData;
namespace engine {
class SceneObject;
}

// The avatars in the town: the player's and those of visitors. (The beginning of it.)
class AvatarManager final : public ManagerBase<AvatarManager> {
 public:
  std::shared_ptr<MyAvatarData> GetMyAvatar() const;
  // Nobody when the player has no character in the scene.
  CharacterBase* GetPlayerCharacter() const;
  // Of the other players in the town, the one who stands nearest to the player. Nobody when there is none.
  std::shared_ptr<AvatarData> FindNearestFriend() const;
  // A friend of the player is in the town.
  bool HasOnlineFriends() const;
  // Gives the player's character in the scene to the avatar.
  void RemapAvatarID(const std::shared_ptr<MyAvatarData>& avatar);
  bool HasAnybodyStandOn(const engine::SceneObject* object) const;
  bool IsGridOccupied(int gridX, int gridY) const;
  // The player has chosen another quality.
  void ApplyQualitySetting();
};
