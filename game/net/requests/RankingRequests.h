#pragma once

#include "game/net/requests/Context.h"

// Rankings, and the activities in which guilds compete. (The beginning of it.)
namespace NetworkHelper {

Context SeedActivityData();

}  // namespace NetworkHelper
