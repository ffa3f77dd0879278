/*
 * Fills an avatar from the server's values and keeps track of its position. Set() takes over
 * identity, level and looks together, while Reposition() and SavePosition() both write to the same
 * Position, the first for the next scene and the second from the current one.
 */
#include "game/data/avatar/AvatarData.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Trim.h"
#include "schema/design/Level.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Level.h"

// Set() uses both objects without a check, so they exist from the start.
AvatarData::AvatarData(std::int64_t id)
    : ID(id), Appearence(std::make_shared<AvatarAppearenceData>()), Stat(std::make_shared<AvatarStatData>()) {}

AvatarData::~AvatarData() = default;

void AvatarData::Set(std::int64_t homeTownID, const std::string& nickname, Kivra::Blueprint::Gender gender,
                     const Kivra::AvatarOutfit& outfit, const std::shared_ptr<Kivra::AvatarLevel>& level,
                     std::string guildName, std::int32_t fameRefID) {
  HomeTownID = homeTownID;
  Nickname = std::string(Trim(nickname));
  if (level) {
    Level = level->Level();
    // FXLevel is not raised here, so the level on display can lag behind Level.
    RewardLevel = level->RewardLevel();
    Stat->SetExp(level->Exp());
    // If the design data does not have this level, the goal stays as it was.
    if (auto design = Designs().UserLevel->Item(level->Level())) Stat->MaxExp = design->Exp();
  }
  // The swap leaves the old name in the parameter, which is destroyed on return.
  GuildName.swap(guildName);
  FameRefID = fameRefID;

  Appearence->Initialize();
  Appearence->Gender = gender;
  for (std::int32_t equipment : outfit.EquipRefList()) Appearence->SetEquipment(equipment);
  Appearence->SetHairColor(outfit.HairColorRef());
  Appearence->SetSkinColor(outfit.SkinColorRef());
}

void AvatarData::Reposition(bool asFollower, bool changed, const InstanceID& interiorID, float x, float y,
                            float height) {
  PositionAsFollower = asFollower;
  PositionChanged = changed;
  // Without a town, the earlier TownRefID stays. The angle is not changed either.
  if (const auto& town = DataManager::Instance().Town) Position.TownRefID = town->TownRefID;
  Position.interiorID = interiorID;
  Position.x = x;
  Position.y = y;
  Position.height = height;
}

// Leaves TownRefID and both flags alone, so a move requested through Reposition() stays marked.
void AvatarData::SavePosition(engine::Vector2 position, float height, float angle, const InstanceID& interior) {
  Position.interiorID = interior;
  Position.x = position.x;
  Position.y = position.y;
  Position.height = height;
  Position.angle = angle;
}
