#pragma once

#include "tools/asset-packer/stand-ins/rooms/Room.h"

namespace standins::rooms {

// Makes the beauty shop's room. Its "Seat" faces the mirror in the front wall. A touch on the seat begins a makeover,
// and the seat's child "m" turns with the customer. The camera then looks from the mirror: the game hides
// "Indoor/front_wall" with all that is on it, and "Indoor/rear_wall" closes the room behind the customer.
Figure MakeBeautyShop(std::string name, const Decor& decor);
// Makes a room with the stations "CraftMaking", "CraftEvolution" and "CraftDismantle", and with walls and a seat like
// the beauty shop's.
Figure MakeCraftShop(std::string name, const Decor& decor);
Figure MakeLaboratory(std::string name, const Decor& decor);

}  // namespace standins::rooms
