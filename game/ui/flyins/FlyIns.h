#pragma once

#include "game/ui/flyins/CounterMagnets.h"
#include "game/ui/flyins/GoodsMagnets.h"

// Each function creates an effect with its icon and number. The caller places it, and may give it a delay and an id.
// Returns nullptr if the template or the needed design is missing. Clothes, furniture, decorations and specialties get
// no icon if `count` is 0.
namespace FlyIns {

// The number is written like "+1,200".
CounterMagnet* Amount(std::string_view templateName, std::int64_t amount);
// Without `withRarity`, the effect does not pause for a rare item.
MagnetItem* Stuff(std::int32_t stuffRefID, std::int64_t count, bool withRarity = true);
MagnetEquipment* Equipment(std::int32_t equipmentRefID, std::int32_t count, bool withNewIcon = false);
MagnetFurniture* Furniture(std::int32_t furnitureRefID, std::int32_t count);
MagnetFieldDeco* Artifact(std::int32_t artifactRefID, std::int32_t count);
MagnetFieldDeco* Specialty(std::int32_t specialtyRefID, std::int32_t count);
MagnetTicket* Ticket(std::int32_t ticketRefID, std::int32_t count);

}  // namespace FlyIns
