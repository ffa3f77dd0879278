#pragma once

#include "schema/wire/Forward.h"

// Everything that a town has, kind by kind.
namespace TownFilling {

// The data, from the bag of the town that is entered.
void Fill(const Kivra::TownBag& bag);
// The things of the page that is shown, from the data; and what comes to its free places.
void SpawnObjects();
void SpawnCreatures();

}  // namespace TownFilling
