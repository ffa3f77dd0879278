#pragma once

#include "schema/wire/Forward.h"

namespace DataHelper {

// Furnishes the town of the townsfolk, which no player owns: its buildings, fields and animals ship with the game. What
// the server has sent stays where the game brings nothing.
void GetNpcTown(Kivra::TownBag& townBag);

}  // namespace DataHelper
