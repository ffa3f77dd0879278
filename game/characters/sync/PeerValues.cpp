#include "game/characters/sync/PeerValues.h"

#include "schema/wire/Common.h"

#include <cmath>

// The limit is more than a thousand times the width of any town.
bool IsPeersNumber(float number) { return std::abs(number) < 1e6f; }

std::optional<engine::Vector2> PeersPoint(const std::shared_ptr<Kivra::Vector2f>& point) {
  if (!point || !IsPeersNumber(point->X()) || !IsPeersNumber(point->Y())) return {};
  return engine::Vector2{point->X(), point->Y()};
}
