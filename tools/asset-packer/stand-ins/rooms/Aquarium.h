#pragma once

#include "tools/asset-packer/stand-ins/rooms/Room.h"

namespace standins::rooms {

// Below "Tanks" are "seaTank_1" and "riverTank_1", and the larger ones of grades 2 and 3, which are switched off. A
// tank's collider is the water that its fish swim in; it has the "Feed" to touch and the "FeedAnim" of falling flakes.
// "Cameras" holds a close-up of each, "seaCamera_1" and so on, and "Guidebook" lies on a lectern.
Figure MakeAquarium(std::string name, const Decor& decor);

}  // namespace standins::rooms
