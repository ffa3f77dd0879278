#pragma once

#include "engine/routine/Task.h"

#include <string>

namespace VembrikSDK::Api {

// Tells the wallet service the address of the player's wallet. Ignores a refusal. Throws LoginFailedException if the
// service does not answer.
engine::Task<> bindAddress(std::string apiEndpoint, std::string address, std::string idToken);

}  // namespace VembrikSDK::Api
