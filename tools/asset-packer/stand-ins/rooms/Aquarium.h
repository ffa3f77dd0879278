#pragma once

#include "tools/asset-packer/stand-ins/rooms/Room.h"

namespace standins::rooms {

// Makes the aquarium's room. Below "Tanks" are "seaTank_1" and "riverTank_1", and the larger tanks of grades 2 and 3,
// which are inactive. A tank's collider is the water in which its fish swim; the tank has the "Feed" to touch and the
// "FeedAnim" of falling flakes. "Cameras" holds a close-up of each tank, "seaCamera_1" and so on, and "Guidebook" lies
// on a lectern.
Figure MakeAquarium(std::string name, const Decor& decor);

}  // namespace standins::rooms
