#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/data/LocalPosition.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class SceneObject;
}
class AgentLocation;
class AvatarAppearenceData;
class AvatarStatData;
class CharacterBase;
class Identity;
struct WarpContext;

// An avatar in the town that is shown: the player's own, or a visitor's.
class AvatarData {
 public:
  explicit AvatarData(std::int64_t id);
  virtual ~AvatarData();

  // The level may be absent: then the avatar keeps the one it has.
  void Set(std::int64_t homeTownID, const std::string& nickname, Kivra::Blueprint::Gender gender,
           const Kivra::AvatarOutfit& outfit, const std::shared_ptr<Kivra::AvatarLevel>& level, std::string guildName,
           std::int32_t fameRefID);
  // Where the next scene is to put the avatar.
  void Reposition(bool asFollower, bool changed, const InstanceID& interiorID, float x, float y, float height);
  // Remembers where the character stands.
  void SavePosition(engine::Vector2 position, float height, float angle, const InstanceID& interior);

  std::int64_t ID;
  engine::ReactiveValue<std::string> Nickname;
  std::int64_t HomeTownID = 0;  // not known of visitors
  std::shared_ptr<AvatarAppearenceData> Appearence;
  std::int32_t Level = 0;
  std::int32_t FXLevel = 0;      // as it is shown until the effect that brings the new one has landed
  std::int32_t RewardLevel = 0;  // the last one whose reward was collected
  std::shared_ptr<AvatarStatData> Stat;
  std::string GuildName;
  engine::ReactiveValue<std::int32_t> FameRefID, FamePoint;
  bool IsNew = false;  // has just come to the town

  LocalPosition Position;
  bool PositionAsFollower = false;  // one step behind the place, for somebody else leads
  bool PositionChanged = false;     // the next scene must use the position

  // In the scene, when they are there.
  engine::Ref<::Identity> Identity;
  engine::Ref<CharacterBase> Character;
  engine::Ref<engine::SceneObject> InactiveObject;  // a visitor's, while it is hidden

  std::shared_ptr<AgentLocation> SpawnLoc;
  std::shared_ptr<WarpContext> WarpCtx;
  std::int32_t HouseInteriorRef = 0;
};
