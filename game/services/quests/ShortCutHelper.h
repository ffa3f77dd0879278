#pragma once

#include <cstdint>

// Shows the player the way to what a quest or an item wants. (The beginning of it.)
namespace ShortCutHelper {

// To where a stuff is made. A dry run only tells whether there is such a place.
bool Stuff(std::int32_t stuffID, bool dryRun);

}  // namespace ShortCutHelper
