/*
 * Tells whether the house can be enlarged, by comparing the next grade, looked up once in
 * OnStart(), with the player's level and barn.
 */
#include "game/world/props/House.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/design/Building.h"

void House::OnStart() {
  birdNest = GOHelper::GetOrAddComponent<CueBirdNest>(object);
  auto house = IsInMyTown() ? DataManager::Instance().GetBuilding<HouseData>() : nullptr;
  if (house && house->HouseRef) nextHouseRef_ = DataHelper::GetNextGradeHouse(house->HouseRef->Grade());
}

bool House::CanBeEnlarged() const {
  const auto& next = nextHouseRef_;
  // The reference stays empty when the prop starts away from home, and the answer is then false.
  // Materials that are null count as held.
  return next && Me().Level >= next->LevLimit() && BarnHolds({next->Material1(), next->Material2(), next->Material3()});
}
