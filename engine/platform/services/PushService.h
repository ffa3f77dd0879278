#pragma once

#include "engine/routine/Task.h"

#include <functional>
#include <string>

// Brings messages to a phone while the game is not running. Others reach the device by its token. A computer has no
// such service: its token is made up, and nothing ever comes.
namespace engine::PushService {

// Repairs what the service needs on this device. 0 when it can be used.
Task<int> CheckAndFixDependencies();
// Who hears of a new token, and of messages, from now on.
void Listen(std::function<void(const std::string& token)> onToken, std::function<void()> onMessage);
Task<std::string> GetToken();

}  // namespace engine::PushService
