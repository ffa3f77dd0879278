#pragma once

#include "game/data/social/PickedUpPost.h"

#include <string_view>

namespace Jobs {

// Opens the screen of that kind of post with what the player has picked up.
void ReadPost(std::string_view screen, PickedUpPost post);

}  // namespace Jobs
