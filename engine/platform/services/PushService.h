#pragma once

#include "engine/routine/Task.h"

#include <functional>
#include <string>

// Brings messages to a phone while the game is not running. Senders reach the device by its token. A computer has no
// such service: its token is made up, and no message ever comes.
namespace engine::PushService {

// Repairs what the service needs on this device. Returns 0 if the service can be used.
Task<int> CheckAndFixDependencies();
// Sets the handlers that are called for a new token and for each message.
void Listen(std::function<void(const std::string& token)> onToken, std::function<void()> onMessage);
Task<std::string> GetToken();

}  // namespace engine::PushService
