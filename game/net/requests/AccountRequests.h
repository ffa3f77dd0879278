#pragma once

// The player's account and the push service. (The beginning of it.)
namespace NetworkHelper {

// Tells the entry point which token the push service has given this device.
void SendFireBaseToken();
// What the operators have to tell in the banner.
void NoticeReq();

}  // namespace NetworkHelper
