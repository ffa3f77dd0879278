/*
 * Decides where the player's character stands when a scene opens and whether it is there at all,
 * on foot or on the train. Decide goes through the possible reasons in a fixed order, and the
 * first that applies settles the matter. Its helpers first look for a spawn point, then write it
 * straight into the avatar's position through a reference. One-time wishes stored in the avatar
 * are used up on the way. The caller turns the outcome into its flags and, for outdoor spawn
 * points, sets the current grid cell.
 */
#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Scene.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventArgs.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/LayerDef.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Level.h"
#include "schema/wire/Common.h"

namespace {

// Finds where the player stands when a scene begins, and writes it into the avatar's position.
class PlayerArrival {
 public:
  enum class Outcome { OnFoot, ByTrain, NotHere };

  // `position` refers into the avatar, so each write to it takes effect at once. `before` is null
  // when the arguments are not those of a change between town scenes, and the methods below must
  // allow for that.
  PlayerArrival(AvatarData& avatar, const SceneChangedEventArgs& args)
      : avatar(avatar),
        position(avatar.Position),
        isOutdoor(position.IsOutdoor()),
        before(dynamic_cast<const TownSceneChangedEventArgs*>(&args)) {}

  // The order matters: an inactive player outranks a warp to a road shop, that outranks a
  // tutorial, and a stored position outranks a wished one.
  Outcome Decide() {
    if (avatar.WarpCtx && !avatar.WarpCtx->playerActive) return Outcome::NotHere;
    if (std::dynamic_pointer_cast<WarpToOpenRoadShop>(avatar.WarpCtx)) return BeforeRoadShop();
    if (UIManager::Instance().HasTutorial()) return ForTutorial();
    if (avatar.PositionChanged) return AsStored();
    // The wish is taken out of the avatar as it is read, so it cannot steer the next scene as
    // well.
    if (auto wish = std::exchange(avatar.SpawnLoc, nullptr)) return AsWished(*wish);
    return isOutdoor && DataManager::Instance().IsOutdoor() ? Outdoors() : Indoors();
  }

  std::optional<engine::Vector3> outdoorSpawnPoint;  // the spawn point that Outdoors() has found

 private:
  struct SpawnPoint {
    engine::Vector3 position, eulerAngles;
  };

  Outcome ByTrain() {
    // Arriving by train cancels a wish that is still stored, which would otherwise apply to a
    // later scene.
    avatar.SpawnLoc = nullptr;
    return Outcome::ByTrain;
  }

  Outcome OnTheGround(engine::Vector2 point, float angle) {
    position.x = point.x;
    position.y = point.y;
    position.height = MathFunctions::GetRaycastHeightByLogicPos(point, LayerDef::maskForGroundHeight);
    position.angle = angle;
    return Outcome::OnFoot;
  }

  // Without a spawn point the error is logged and the character still appears on foot, at whatever
  // position the avatar already had.
  Outcome At(const std::optional<SpawnPoint>& spawn) {
    if (!spawn) {
      engine::LogError("Cannot find spawn point. Check out {} scene", engine::Scenes::Active().Name());
      return Outcome::OnFoot;
    }
    engine::Vector2 point;
    SceneHelper::ExtractPositionFromSpawnPoint(isOutdoor, PhysicalObject::characterSize, avatar.PositionAsFollower,
                                               spawn->position, spawn->eulerAngles, point, position.height,
                                               position.angle);
    position.x = point.x;
    position.y = point.y;
    return Outcome::OnFoot;
  }

  static std::optional<SpawnPoint> InRoom(const InstanceID& previousInteriorID) {
    SpawnPoint spawn;
    if (!SceneHelper::GetIndoorSpawnPoint(spawn.position, spawn.eulerAngles, previousInteriorID)) return {};
    return spawn;
  }

  static std::optional<SpawnPoint> AtDoorOf(const InstanceID& buildingID) {
    SpawnPoint spawn;
    bool isFound = SceneHelper::GetOutdoorSpawnPoint(OutdoorSpawnPoint::PointType::BuildingEntry, buildingID,
                                                     spawn.position, spawn.eulerAngles);
    return isFound ? std::optional(spawn) : std::nullopt;
  }

  static std::optional<SpawnPoint> NearStation() {
    Ground* ground = GameManager::Scene->GetGround();
    if (!ground || !ground->trainSocket2) return {};
    // Scatters arrivals in front of the socket: up to 1.1 to either side and between 2 and 5 along
    // z, so that players do not all stand on one spot.
    engine::Vector3 offset{engine::RandomRange(-1.1f, 1.1f), 0, 2 + engine::RandomRange(0.f, 3.f)};
    return SpawnPoint{ground->trainSocket2->Position() + offset, ground->trainSocket2->Angles()};
  }

  // Returns a place in the field of gems while the lemur's game is on, or else an empty optional.
  static std::optional<SpawnPoint> AmongGems() {
    const TownData& town = *DataManager::Instance().Town;
    const auto& game = town.LemurGame;
    if (town.TownRefID != GameConfig::Contents::TownRefID_LemurGame || !game ||
        !game->HasUIState(game->GetStateFromTime())) {
      return {};
    }
    GridPos middle(game->GemFieldPos());
    // Each coordinate is shifted by at most 4 cells from the middle of the field; a middle of 20
    // gives nothing below 16 or above 24.
    GridPos cell(middle.gridX + engine::RandomRange(-4, 4), middle.gridY + engine::RandomRange(-4, 4));
    return SpawnPoint{MathFunctions::GetWorldPhysicPosByGridPos(cell, 0), {}};
  }

  Outcome BeforeRoadShop() {
    avatar.SpawnLoc = nullptr;
    Ground* ground = GameManager::Scene->GetGround();
    if (!ground || !ground->roadShop) return ByTrain();
    engine::Vector2 shop = MathFunctions::GetLogicPosByPhysicPos(ground->roadShop->object->Position());
    // The place is 3 along y from the shop and up to 2 to the side, and the angle makes the
    // character face the shop.
    engine::Vector2 point = shop + engine::Vector2{engine::RandomRange(-2.f, 2.f), 3};
    return OnTheGround(point, MathFunctions::GetTargetAngle(point, shop));
  }

  Outcome ForTutorial() {
    auto tutorial = CutsceneManager::Instance().GetHasTutorialScene();
    if (!tutorial) {
      // With a tutorial but no scene for it, the character is put at the origin.
      position.x = position.y = position.height = position.angle = 0;
      return Outcome::OnFoot;
    }
    SpawnPoint spawn;
    if (!tutorial->GetPlayerSpawnPointOnGameStart(spawn.position, spawn.eulerAngles)) return ByTrain();
    auto row = CutsceneManager::Instance().GetTutorialRef(*tutorial);
    // The table holds flat coordinates, so its Y becomes z here. The height of 0 is provisional.
    if (isOutdoor && row && row->Position()) spawn.position = {row->Position()->X(), 0, row->Position()->Y()};
    At(spawn);
    // Replaces the height that At has just written with that of the ground below the spawn point,
    // so the call must stay after At.
    position.height = MathFunctions::GetRaycastHeightByPhysicPos(spawn.position, LayerDef::maskForGroundHeight);
    return Outcome::OnFoot;
  }

  Outcome AsStored() {
    if (!position.IsHere()) return Outcome::NotHere;
    // The mark is cleared only when the stored position is used here; if the avatar is elsewhere,
    // it stays set.
    avatar.PositionChanged = false;
    return Outcome::OnFoot;
  }

  Outcome AsWished(const AgentLocation& wish) {
    if (auto* target = dynamic_cast<const Reactive::TargetPos*>(wish.targetPos.get())) {
      engine::Vector2 point{target->x, target->y};
      GridPos cell(point);
      // A wished point that cannot be walked on is not an error: indoors the room's spawn point
      // takes its place, outdoors the door of a wished building, and failing that the train.
      if (GridSystem::Instance().IsWalkable(isOutdoor, cell.gridX, cell.gridY)) {
        return OnTheGround(point, wish.targetAngle);
      }
    }
    if (!isOutdoor) return At(InRoom(InstanceID::InvalidID));
    auto* building = dynamic_cast<const Reactive::TargetBuilding*>(wish.targetPos.get());
    return building ? At(AtDoorOf({IdentifierType::Shop, building->instanceID, 0})) : ByTrain();
  }

  Outcome Outdoors() {
    const WorldSceneData& here = DataManager::Instance().GetWorldScene();
    // Stepping out means that the last scene was inside a building of this same town; a building
    // in another town does not count.
    bool stepsOut = before && before->prevBuildingID != InstanceID::InvalidID && before->prevTownID == here.TownID &&
                    before->prevTownRefID == here.TownRefID;
    auto spawn = stepsOut ? AtDoorOf(before->prevBuildingID) : AmongGems();
    // Someone who stepped out never takes the train: if the door is not found, the place near the
    // station serves instead. Others arrive by train unless the field of gems gave a place.
    if (!spawn && !stepsOut) return ByTrain();
    if (!spawn) spawn = NearStation();
    if (spawn) outdoorSpawnPoint = spawn->position;
    return At(spawn);
  }

  Outcome Indoors() {
    if (DataManager::Instance().IsOutdoor() || !position.IsHere()) return Outcome::NotHere;
    // The previous interior picks the entrance; without town scene arguments the invalid ID is
    // passed.
    return At(InRoom(before ? before->prevInteriorID : InstanceID::InvalidID));
  }

  AvatarData& avatar;
  LocalPosition& position;
  const bool isOutdoor;
  const TownSceneChangedEventArgs* before;
};

}  // namespace

void PlayerCharacter::UpdatePositionDataAtBeginningScene(AvatarData& avatarData, const SceneChangedEventArgs& args,
                                                         bool& active, bool& onTrain, bool& onBalloon) {
  PlayerArrival arrival(avatarData, args);
  PlayerArrival::Outcome outcome = arrival.Decide();
  active = outcome != PlayerArrival::Outcome::NotHere;
  onTrain = outcome == PlayerArrival::Outcome::ByTrain;
  onBalloon = false;
  // Only Outdoors fills this in, so after the other outcomes currentGrid keeps its old value.
  if (!arrival.outdoorSpawnPoint) return;
  const Grid* cell =
      GridSystem::Instance().GetGrid(true, MathFunctions::GetGridPosByPhysicPos(*arrival.outdoorSpawnPoint));
  currentGrid = cell ? std::optional(*cell) : std::nullopt;
}
