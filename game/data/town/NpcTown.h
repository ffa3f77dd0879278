#pragma once

#include "schema/wire/Forward.h"

namespace DataHelper {

// Fills in the owner, buildings, fields and animals of the townsfolk's town, which belongs to no player, from the
// game's own data. Everything else in `townBag` stays.
void GetNpcTown(Kivra::TownBag& townBag);

}  // namespace DataHelper
