#pragma once

#include "sandbox/Design.h"

#include <string>

// Gives players and towns what all of them have, if they lack it, in new worlds and in older ones.
namespace sandbox {

struct Player;

// Adds the fields that the record lacks, with their usual values.
void AddMissing(Json& record, const Json& usual);
// Adds the fields and buildings that the town lacks. A missing building is put as near to its usual place as there is
// room. If `archives` is empty, that may be on a road, because the maps are missing.
void AddMissingToTown(Design& design, Json& town, Json usual, const std::string& archives);

// Gives pets to a player who has the level for them, but none at their side or in their bag: one of each kind that does
// not live in their town. The first pet follows the player, and the others lie in the bag until they have a house.
void BringPets(Design& design, Player& player);

}  // namespace sandbox
