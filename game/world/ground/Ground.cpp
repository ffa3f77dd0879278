/*
 * Manages the fixed parts of the town's ground: bridges and railroad that depend on the resident's
 * level, the direction of flowing water, and the brightness of lights and glows. Awake() collects
 * the lights and glows once, and ApplyLuminance() later passes its values to them. The level is
 * read anew at each update of the bridge or railroad, so those methods must run again once it has
 * changed. For the water, each flow path is searched for its piece nearest to a point, and the
 * closest path gives the direction.
 */
#include "game/world/ground/Ground.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/curves/BezierSplineComponent.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/fish/Pond.h"
#include "game/world/ground/TrainStation.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/ArtifactMixer.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/FameStatue.h"
#include "game/world/props/GuildProps.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/props/RoadShop.h"
#include "game/world/props/SmallProps.h"
#include "schema/design/Level.h"

#include <limits>

static const engine::Declares<Ground> declaredGround("Ground", [](auto& type) {
  type.Field("trainSocket", &Ground::trainSocket);
  type.Field("trainSocket2", &Ground::trainSocket2);
  type.Field("trainPlatformSocket", &Ground::trainPlatformSocket);
  type.Field("waterFlowPath", &Ground::waterFlowPath);
  type.Field("riverPath", &Ground::riverPath);
  type.Field("seaPath", &Ground::seaPath);
  type.Field("water", &Ground::water);
  type.Field("bridgesBroken", &Ground::bridgesBroken);
  type.Field("bridgesUnbroken", &Ground::bridgesUnbroken);
  type.Field("bridgeMain", &Ground::bridgeMain);
  type.Field("pond", &Ground::pond);
  type.Field("guildHouse", &Ground::guildHouse);
  type.Field("hotAirBalloon", &Ground::hotAirBalloon);
  type.Field("orderBoard", &Ground::orderBoard);
  type.Field("roadShop", &Ground::roadShop);
  type.Field("deliveryPot", &Ground::deliveryPot);
  type.Field("fameStatue", &Ground::fameStatue);
  type.Field("achievementStatue", &Ground::achievementStatue);
  type.Field("puzzleBoard", &Ground::puzzleBoard);
  type.Field("artifactMixer", &Ground::artifactMixer);
  type.Field("guildBoard", &Ground::guildBoard);
  type.Field("trainStation", &Ground::trainStation);
  type.Field("positionForAdvertLetter", &Ground::positionForAdvertLetter);
  type.Field("positionForBrandPet", &Ground::positionForBrandPet);
  type.Field("positionForFishingGuide", &Ground::positionForFishingGuide);
  type.Field("positionForInstallGuide", &Ground::positionForInstallGuide);
  type.Field("clipXRangeForTrain", &Ground::clipXRangeForTrain);
});

// Without resident data everything counts as closed, so the bridges then show as broken. The
// required level itself is enough: level 10 opens an action that needs 10.
bool Ground::IsOpenToResident(Kivra::Blueprint::PermitActionType action) {
  const auto& resident = DataManager::Instance().Resident;
  return resident && resident->Level >= BlueprintStorage::Instance().GetActionPermitLevel(action);
}

void Ground::Awake() {
  // ApplyLuminance() reaches just the lights and glows found here, not those that are added to the
  // object afterwards.
  for (auto* light : object->GetComponentsInChildren<VFXLight>(true)) innerBuildingLights_.push_back(light);
  for (auto* glow : object->GetComponentsInChildren<VFXGlow>(true)) innerBuildingGlows_.push_back(glow);
}

void Ground::OnBeforeLoadingGrids() {
  UpdateBridge();
  UpdateRailroad();
}

void Ground::UpdateBridge() {
  bool isMended = IsOpenToResident(Kivra::Blueprint::PermitActionType::Bridge);
  auto show = [](const Objects& bridges, bool active) {
    for (const auto& bridge : bridges) {
      if (bridge) bridge->SetActive(active);
    }
  };
  // Hides first and shows afterwards: both kinds of bridges mark the same cells, and hiding a bridge clears its marks.
  show(isMended ? bridgesBroken : bridgesUnbroken, false);
  show(isMended ? bridgesUnbroken : bridgesBroken, true);
}

void Ground::UpdateRailroad() {
  if (trainStation)
    trainStation->UpdateRailroad(IsOpenToResident(Kivra::Blueprint::PermitActionType::RailroadCrossing));
}

// Treats the path as straight pieces between the starts of neighbouring segments, and finds the
// piece closest to the target. The distance it returns is squared, which is enough for comparing
// and saves a root. If no piece qualifies, as with fewer than two segments, it returns false with
// segment -1 and the largest float as the distance.
bool Ground::GetNearestInfoFromPath(BezierSplineComponent& path, const engine::Vector3& target, int& nearestSegment,
                                    float& nearestDistance) {
  nearestSegment = -1;
  nearestDistance = std::numeric_limits<float>::max();
  const BaseSpline& spline = *path.Spline();
  engine::Vector3 origin = path.object->Position();
  // Each step also needs the start of the next segment, so the loop ends one early: four segments
  // give the pieces 0-1, 1-2 and 2-3.
  for (int segment = 0; segment < spline.GetSegmentCount() - 1; segment++) {
    // The spline's points are relative to the object that holds the path, while the target is a
    // world position.
    engine::Vector3 from = origin + spline.GetPosition(segment, 0), to = origin + spline.GetPosition(segment + 1, 0);
    float part = MathFunctions::GetNearestPointFactor(from, to, target);
    float distance = (engine::Lerp(from, to, part) - target).SquareLength();
    // A factor outside 0 to 1 means that the nearest point lies beyond the ends of the piece. For
    // a piece from (0, 0, 0) to (10, 0, 0), the target (4, 0, 3) has the factor 0.4 and the
    // squared distance 9, whereas (-2, 0, 3) has -0.2 and is passed over. On a tie the earlier
    // piece stays.
    if (part >= 0 && part <= 1 && distance < nearestDistance) {
      nearestDistance = distance;
      nearestSegment = segment;
    }
  }
  return nearestSegment >= 0;
}

engine::Vector3 Ground::GetWaterDirection(const engine::Vector3& target) const {
  engine::Vector3 direction;
  float nearest = std::numeric_limits<float>::max();
  for (const auto& path : waterFlowPath) {
    int segment = 0;
    float distance = 0;
    // Comparing works across paths because all the distances are squared alike. Empty slots and
    // paths without a fitting piece are passed over, so if none is left the direction keeps its
    // initial value.
    if (!path || !GetNearestInfoFromPath(*path, target, segment, distance) || distance >= nearest) continue;
    nearest = distance;
    // Takes the tangent at the start of the segment, not at the point nearest to the target, so
    // the direction is the same along a whole piece. Normalizing removes the tangent's length,
    // which says nothing about the direction.
    direction = path->Spline()->GetTangent(segment, 0).Normalized();
  }
  return direction;
}

// Stores both values and passes them on at once. Lights and glows have separate values, and
// entries that no longer refer to an object are skipped.
void Ground::ApplyLuminance(float pointLightValue, float glowValue) {
  LuminanceForPointLight = pointLightValue;
  LuminanceForGlowVfx = glowValue;
  for (const auto& light : innerBuildingLights_) {
    if (light) light->UpdateRatio(pointLightValue);
  }
  for (const auto& glow : innerBuildingGlows_) {
    if (glow) glow->UpdateRatio(glowValue);
  }
}

void Ground::ChangeGuildBoardValue() {
  // A ground without a guild board is allowed, and then nothing happens.
  if (guildBoard) guildBoard->SetClanIconAndSign();
}
