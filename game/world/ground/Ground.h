#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <vector>

class AchievementStatue;
class ArtifactMixer;
class BezierSplineComponent;
class DeliveryPot;
class FameStatue;
class GuildBoard;
class GuildHouse;
class HotAirBalloon;
class OrderBoard;
class Pond;
class PuzzleBoard;
class RoadShop;
class TrainStation;
class VFXGlow;
class VFXLight;

// The land that the town stands on, with its waters and the props that are always there. All towns with the same map
// use one ground.
class Ground final : public engine::Component {
 public:
  using Objects = std::vector<engine::Ref<engine::SceneObject>>;
  using Paths = std::vector<engine::Ref<BezierSplineComponent>>;

  // Whether the level of the town's owner is high enough for this action.
  static bool IsOpenToResident(Kivra::Blueprint::PermitActionType action);

  // Called when a town's cells are loaded. Calls the two functions below: the bridges are mended and the railroad
  // crossing opens when the owner reaches a certain level.
  void OnBeforeLoadingGrids();
  void UpdateBridge();
  void UpdateRailroad();

  // Finds the nearest of the path's segments that the target lies beside, and the square of the distance to it. Returns
  // false if there is no such segment.
  static bool GetNearestInfoFromPath(BezierSplineComponent& path, const engine::Vector3& target, int& nearestSegment,
                                     float& nearestDistance);
  // Returns the direction of the nearest flowing water, or the zero vector if there is none beside the target.
  engine::Vector3 GetWaterDirection(const engine::Vector3& target) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void ChangeGuildBoardValue();

  void Awake() override;

  engine::Ref<engine::SceneObject> trainSocket, trainSocket2, trainPlatformSocket;
  Paths waterFlowPath, riverPath, seaPath;
  Objects water;
  Objects bridgesBroken, bridgesUnbroken;
  engine::Ref<engine::SceneObject> bridgeMain;

  engine::Ref<GuildHouse> guildHouse;
  engine::Ref<HotAirBalloon> hotAirBalloon;
  engine::Ref<OrderBoard> orderBoard;
  engine::Ref<RoadShop> roadShop;
  engine::Ref<Pond> pond;
  engine::Ref<TrainStation> trainStation;
  engine::Ref<DeliveryPot> deliveryPot;
  engine::Ref<FameStatue> fameStatue;
  engine::Ref<AchievementStatue> achievementStatue;
  engine::Ref<PuzzleBoard> puzzleBoard;
  engine::Ref<ArtifactMixer> artifactMixer;
  engine::Ref<GuildBoard> guildBoard;

  engine::Vector2 positionForAdvertLetter, positionForBrandPet, positionForFishingGuide, positionForInstallGuide;
  engine::Vector2 clipXRangeForTrain;

  engine::ReactiveValue<float> LuminanceForPointLight, LuminanceForGlowVfx;

 private:
  std::vector<engine::Ref<VFXLight>> innerBuildingLights_;
  std::vector<engine::Ref<VFXGlow>> innerBuildingGlows_;
};
