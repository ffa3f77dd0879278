/*
 * Registers the three kinds of spawn and target marks under their class names; the indoor ones
 * have no fields, while the outdoor one offers its kind and its building number.
 */
#include "engine/scene/Declare.h"
#include "game/world/markers/IndoorPoints.h"
#include "game/world/markers/OutdoorSpawnPoint.h"

static const engine::Declares<IndoorSpawnPoint> declaredIndoorSpawnPoint("IndoorSpawnPoint");
static const engine::Declares<IndoorTargetPoint> declaredIndoorTargetPoint("IndoorTargetPoint");

ENUM_NAMES(OutdoorSpawnPoint::PointType, TownEntry, BuildingEntry, StationEntry)

static const engine::Declares<OutdoorSpawnPoint> declaredOutdoorSpawnPoint("OutdoorSpawnPoint", [](auto& d) {
  d.Field("spotType", &OutdoorSpawnPoint::spotType);
  d.Field("buidlingRefID", &OutdoorSpawnPoint::buidlingRefID);
});
