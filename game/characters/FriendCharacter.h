#pragma once

#include "game/characters/CharacterBase.h"

class AvatarData;
struct SceneChangedEventArgs;

// The character of another player in the town. It does what its CharacterNetSyncPlayback tells it.
class FriendCharacter final : public CharacterBase {
 public:
  void Start() override;
  void Update() override;

  // Whether the visitor is to be seen in the scene that begins.
  void UpdatePositionDataAtBeginningScene(const AvatarData& avatarData, const SceneChangedEventArgs& args,
                                          bool& active) const;
  void CheckForFollow(PhysicalObject* target);
  void CheckForIdleLookAt(PhysicalObject* target);
};
