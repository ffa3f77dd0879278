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

  // If `level` is nullptr, the avatar keeps its level and experience.
  void Set(std::int64_t homeTownID, const std::string& nickname, Kivra::Blueprint::Gender gender,
           const Kivra::AvatarOutfit& outfit, const std::shared_ptr<Kivra::AvatarLevel>& level, std::string guildName,
           std::int32_t fameRefID);
  // Sets where the avatar appears in the next scene.
  void Reposition(bool asFollower, bool changed, const InstanceID& interiorID, float x, float y, float height);
  // Stores where the character stands now.
  void SavePosition(engine::Vector2 position, float height, float angle, const InstanceID& interior);

  std::int64_t ID;
  engine::ReactiveValue<std::string> Nickname;
  std::int64_t HomeTownID = 0;  // 0 for visitors
  std::shared_ptr<AvatarAppearenceData> Appearence;
  std::int32_t Level = 0;
  std::int32_t FXLevel = 0;      // the level on display, which rises when the effect of the level-up has ended
  std::int32_t RewardLevel = 0;  // the last level whose reward the player has collected
  std::shared_ptr<AvatarStatData> Stat;
  std::string GuildName;
  engine::ReactiveValue<std::int32_t> FameRefID, FamePoint;
  bool IsNew = false;  // whether the avatar has just come to the town

  LocalPosition Position;
  bool PositionAsFollower = false;  // the avatar is put one step behind the position, because it follows another player
  bool PositionChanged = false;     // the next scene has to put the avatar at the position

  // The avatar's objects in the scene, if it is there.
  engine::Ref<::Identity> Identity;
  engine::Ref<CharacterBase> Character;
  engine::Ref<engine::SceneObject> InactiveObject;  // a visitor's object while it is hidden

  std::shared_ptr<AgentLocation> SpawnLoc;
  std::shared_ptr<WarpContext> WarpCtx;
  std::int32_t HouseInteriorRef = 0;
};
