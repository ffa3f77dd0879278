#pragma once

// The player's account and the push service. (The beginning of it.)
namespace NetworkHelper {

// Tells the entry point which token the push service has given this device.
void SendFireBaseToken();

}  // namespace NetworkHelper
