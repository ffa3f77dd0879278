#pragma once

// The player's barn. (The beginning of it.)
namespace NetworkHelper {

// Asks for the barn as it is now.
void SendBarnItemGet();

}  // namespace NetworkHelper
