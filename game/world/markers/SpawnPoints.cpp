#include "engine/scene/Declare.h"
#include "game/world/markers/IndoorPoints.h"
#include "game/world/markers/OutdoorSpawnPoint.h"

static const engine::Declares<IndoorSpawnPoint> declaredIndoorSpawnPoint("IndoorSpawnPoint");
static const engine::Declares<IndoorTargetPoint> declaredIndoorTargetPoint("IndoorTargetPoint");

static const engine::Declares<OutdoorSpawnPoint> declaredOutdoorSpawnPoint("OutdoorSpawnPoint", [](auto& d) {
  using enum OutdoorSpawnPoint::PointType;
  d.Field("spotType", &OutdoorSpawnPoint::spotType,
          {{"TownEntry", TownEntry}, {"BuildingEntry", BuildingEntry}, {"StationEntry", StationEntry}});
  d.Field("buidlingRefID", &OutdoorSpawnPoint::buidlingRefID);
});
