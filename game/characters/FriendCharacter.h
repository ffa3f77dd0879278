#pragma once

#include "game/characters/CharacterBase.h"

class AvatarData;
struct SceneChangedEventArgs;

// The character of another player in the town. Its CharacterNetSyncPlayback controls it.
class FriendCharacter final : public CharacterBase {
 public:
  void Start() override;
  void Update() override;

  // Sets `active` to whether the visitor is visible in the scene that begins.
  void UpdatePositionDataAtBeginningScene(const AvatarData& avatarData, const SceneChangedEventArgs& args,
                                          bool& active) const;
  void CheckForFollow(PhysicalObject* target);
  void CheckForIdleLookAt(PhysicalObject* target);
};
