/*
 * Both tasks finish without waiting for anything, and the handlers given to Listen are dropped.
 */
#include "engine/platform/services/PushService.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Preferences.h"

namespace engine::PushService {

Task<int> CheckAndFixDependencies() { co_return 0; }

void Listen(std::function<void(const std::string&)>, std::function<void()>) {}

Task<std::string> GetToken() {
  Preferences& preferences = Preferences::Instance();
  // Made once and stored, so that later calls return the same token.
  if (!preferences.Has("PushToken")) preferences.SetString("PushToken", Hash::ToHex(SecureRandom(16)));
  co_return preferences.GetString("PushToken");
}

}  // namespace engine::PushService
