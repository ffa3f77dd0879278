#pragma once

#include "sandbox/Design.h"

#include <string>

// What everybody has, whether they begin now or were there before it.
namespace sandbox {

struct Player;

// The fields that the record lacks.
void AddMissing(Json& record, const Json& usual);
// The same for a town in which somebody may have built: a building that it lacks stands as near to its usual place as
// there is room. Without the archives, which hold the maps, that may be on a road.
void AddMissingToTown(Design& design, Json& town, Json usual, const std::string& archives);

// Whoever has the level for pets and none yet, but perhaps one that lives in the town, gets one of each other kind: the
// first walks at their side, and the others lie in the bag until they have a house.
void BringPets(Design& design, Player& player);

}  // namespace sandbox
