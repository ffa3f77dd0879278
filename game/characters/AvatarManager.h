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

// The avatars in the town: the player's and those of visitors. A visitor who is where the player is has a character;
// one who is elsewhere in the town has an empty object in its stead, for the marker that points there. Whichever of the
// two is not needed is switched off and kept.
class AvatarManager final : public ManagerBase<AvatarManager> {
 public:
  using Avatar = std::shared_ptr<AvatarData>;

  AvatarManager();

  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // -- The player.
  std::shared_ptr<MyAvatarData> GetMyAvatar() const;
  // Nobody when the scene has none.
  PlayerCharacter* GetPlayerCharacter();
  static engine::SceneObject* FindPlayer();
  // Gives the player's character in the scene to the avatar.
  void RemapAvatarID(const Avatar& avatarData);
  // On this device, for the next time that the game is started.
  void SaveAvatarLocation(const CharacterBase& character) const;
  void SavePlayersLocation();

  // -- What scripts have the player do.
  void SetPlayerLookAt(bool step, const Reactive::TargetBase& target);
  void SetPlayerWarpTo(const Reactive::TargetBase& target);
  void SetPlayerMoveTo(bool run, const Reactive::TargetBase& target, Core::Action<> actionOnTargetReached);

  // -- Visitors.
  Avatar SetFriendOnline(const Avatar& avatarData);
  void SetFriendOffline(std::int64_t avatarID);
  bool HasOnlineFriends() const { return !OnlineFriends.empty(); }
  // One of them can be seen.
  bool HasActiveFriends() const;
  // The one who stands nearest to the player. Nobody when there is none.
  Avatar FindNearestFriend();
  Avatar EnsureHasAvatarCharacter(const Avatar& avatarData);
  Avatar CreateFriendCharacter(const Avatar& avatarData);
  Avatar CreateInvisibleFriendCharacter(const Avatar& avatarData);
  // In the form that its position calls for.
  void PlaceAvatar(const Avatar& avatarData, bool onTrain, bool onBalloon);
  void ApplyPositionAndOutfit(const Avatar& avatarData, CharacterBase& character, bool onTrain, bool onBalloon);
  void DestroyCharacter(std::int64_t avatarID);
  // The visitor has left the town.
  void RemoveAvatar(std::int64_t avatarID);

  // -- All of them.
  bool IsGridOccupied(int gridX, int gridY) const;
  bool HasAnybodyStandOn(const engine::SceneObject* object);
  // The player has chosen another quality.
  void ApplyQualitySetting();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // Things are about to be moved: everybody gets off those of a room or of the open, or off one of them.
  void ReleaseAllProps(const InstanceID& interiorID);
  void ReleaseProp(const InstanceID& propID);

  engine::OrderedMap<std::int64_t, Avatar> Avatars;  // the player's too
  std::vector<Avatar> OnlineFriends;                 // in the order in which they came

 private:
  using Characters = std::vector<engine::Ref<CharacterBase>>;

  Characters AllCharacters() const;
  Characters ShownFriends() const;
  void OnScenePreparing(const SceneChangedEventArgs& args);
  void DestroyFriendAll(bool keepOnline);

  engine::Ref<PlayerCharacter> playerCharacter;
  bool isPlayerPlaced_ = false;
  bool switchTown = false;  // the last town was left for another
};
