#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/characters/PlayerCharacter.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace Reactive {
class TargetBase;
}
class AvatarData;
class MyAvatarData;
struct InstanceID;

// The avatars in the town: the player's and those of visitors. A visitor in the same room or land as the player has a
// character. A visitor elsewhere in the town has an empty object instead, for the marker that points there. If a
// visitor has both, the one that is not needed is inactive.
class AvatarManager final : public ManagerBase<AvatarManager> {
 public:
  using Avatar = std::shared_ptr<AvatarData>;

  AvatarManager();

  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // -- The player.
  std::shared_ptr<MyAvatarData> GetMyAvatar() const;
  // Returns nullptr if the scene has no player character.
  PlayerCharacter* GetPlayerCharacter();
  static engine::SceneObject* FindPlayer();
  // Connects the player's character in the scene with this avatar.
  void RemapAvatarID(const Avatar& avatarData);
  // Stores on this device where in their own town the player is, for the next start of the game.
  void SaveAvatarLocation(const CharacterBase& character) const;
  void SavePlayersLocation();

  // -- Actions of the player's character in scripts.
  void SetPlayerLookAt(bool step, const Reactive::TargetBase& target);
  void SetPlayerWarpTo(const Reactive::TargetBase& target);
  void SetPlayerMoveTo(bool run, const Reactive::TargetBase& target, Core::Action<> actionOnTargetReached);

  // -- Visitors.
  Avatar SetFriendOnline(const Avatar& avatarData);
  void SetFriendOffline(std::int64_t avatarID);
  bool HasOnlineFriends() const { return !OnlineFriends.empty(); }
  // Whether any visitor is in the same room or land as the player.
  bool HasActiveFriends() const;
  // Returns the visitor who stands nearest to the player, or nullptr if no visitor is in the same room or land.
  Avatar FindNearestFriend();
  Avatar EnsureHasAvatarCharacter(const Avatar& avatarData);
  Avatar CreateFriendCharacter(const Avatar& avatarData);
  Avatar CreateInvisibleFriendCharacter(const Avatar& avatarData);
  // Shows the avatar as a character, or as an empty object if it is not in the same room or land as the player.
  void PlaceAvatar(const Avatar& avatarData, bool onTrain, bool onBalloon);
  void ApplyPositionAndOutfit(const Avatar& avatarData, CharacterBase& character, bool onTrain, bool onBalloon);
  void DestroyCharacter(std::int64_t avatarID);
  // Called when the visitor has left the town.
  void RemoveAvatar(std::int64_t avatarID);

  // -- All avatars.
  bool IsGridOccupied(int gridX, int gridY) const;
  bool HasAnybodyStandOn(const engine::SceneObject* object);
  // Called when the player has changed the quality setting.
  void ApplyQualitySetting();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // Called before things are moved or removed. Makes the player and the visitors get off the props of a room or of the
  // outdoors, or off one prop.
  void ReleaseAllProps(const InstanceID& interiorID);
  void ReleaseProp(const InstanceID& propID);

  engine::OrderedMap<std::int64_t, Avatar> Avatars;  // including the player's
  std::vector<Avatar> OnlineFriends;                 // in the order in which they came

 private:
  using Characters = std::vector<engine::Ref<CharacterBase>>;

  Characters AllCharacters() const;
  Characters ShownFriends() const;
  void OnScenePreparing(const SceneChangedEventArgs& args);
  void DestroyFriendAll(bool keepOnline);

  engine::Ref<PlayerCharacter> playerCharacter;
  bool isPlayerPlaced_ = false;
  bool switchTown = false;  // whether the last town was left for another one
};
