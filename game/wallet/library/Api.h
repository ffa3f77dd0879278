#pragma once

#include "engine/routine/Task.h"

#include <string>

namespace VembrikSDK::Api {

// Tells the wallet service whose address this is. A refusal is not looked at; throws when nobody answers.
engine::Task<> bindAddress(std::string apiEndpoint, std::string address, std::string idToken);

}  // namespace VembrikSDK::Api
