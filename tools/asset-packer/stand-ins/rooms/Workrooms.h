#pragma once

#include "tools/asset-packer/stand-ins/rooms/Room.h"

namespace standins::rooms {

// "Seat" faces the mirror in the front wall; a touch of it begins a makeover, and its "m" turns with the customer. The
// camera then looks from the mirror: "Indoor/front_wall" goes, with all that is on it, and "Indoor/rear_wall" closes
// the room behind the customer.
Figure MakeBeautyShop(std::string name, const Decor& decor);
// With the stations "CraftMaking", "CraftEvolution" and "CraftDismantle", and walls and a seat as the beauty shop has.
Figure MakeCraftShop(std::string name, const Decor& decor);
Figure MakeLaboratory(std::string name, const Decor& decor);

}  // namespace standins::rooms
