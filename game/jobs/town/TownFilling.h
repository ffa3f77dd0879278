#pragma once

#include "schema/wire/Forward.h"

// Sets up everything that a town has, kind by kind.
namespace TownFilling {

// Fills the data from the server's description of the town that is entered.
void Fill(const Kivra::TownBag& bag);
// SpawnObjects() shows the things on the shown land. SpawnCreatures() adds the shellfish and animals, which take free
// slots.
void SpawnObjects();
void SpawnCreatures();

}  // namespace TownFilling
