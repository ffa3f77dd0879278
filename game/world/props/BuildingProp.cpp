/*
 * Ties the bird on a building to what the player owns. OnStart() looks up the barn's next grade,
 * OnTownLoaded() watches the model and the player's stuff, and CanBeEnlarged() compares the three
 * materials with the barn's contents.
 */
#include "game/world/props/BuildingProp.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/design/Building.h"

void BuildingProp::OnTownLoaded() {
  if (auto* building = GetComponent<BuildingObject>()) Watch(building->ModelObject);
  Watch(Me().Stuff->ChangedAt);
}

void BuildingProp::OnDestroy() {
  if (birdNest) birdNest->DisappearBird();
}

void WareHouseProp::OnStart() {
  const BlueprintStorage& designs = BlueprintStorage::Instance();
  const auto& me = DataManager::Instance().MyAvatar;
  // Without a player or a matching barn, `nextStorageRef_` stays empty and CanBeEnlarged() returns
  // false.
  auto barn = me ? designs.Tables.WareHouse->Item(me->Stuff->WareHouseRef()) : nullptr;
  if (barn) nextStorageRef_ = designs.GetNextWarehouse(false, barn->Grade());
}

bool WareHouseProp::CanBeEnlarged() const {
  const auto& next = nextStorageRef_;
  return next && BarnHolds({next->Material1(), next->Material2(), next->Material3()});
}
