#pragma once

#include "game/data/social/PickedUpPost.h"

#include <string_view>

namespace Jobs {

// Opens `screen` to show `post`, which the player has picked up in the town.
void ReadPost(std::string_view screen, PickedUpPost post);

}  // namespace Jobs
