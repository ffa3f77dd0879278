#pragma once

#include "game/ui/flyins/CounterMagnets.h"
#include "game/ui/flyins/GoodsMagnets.h"

// A fly-in of each kind with its icon and number, for the caller to place, to delay and to give an id. Each is nothing
// when its template or the design that it needs is missing. Of no pieces no icon is shown.
namespace FlyIns {

// "+1,200"
CounterMagnet* Amount(std::string_view templateName, std::int64_t amount);
// Without rarity a rare one does not pause.
MagnetItem* Stuff(std::int32_t stuffRefID, std::int64_t count, bool withRarity = true);
MagnetEquipment* Equipment(std::int32_t equipmentRefID, std::int32_t count, bool withNewIcon = false);
MagnetFurniture* Furniture(std::int32_t furnitureRefID, std::int32_t count);
MagnetFieldDeco* Artifact(std::int32_t artifactRefID, std::int32_t count);
MagnetFieldDeco* Specialty(std::int32_t specialtyRefID, std::int32_t count);
MagnetTicket* Ticket(std::int32_t ticketRefID, std::int32_t count);

}  // namespace FlyIns
