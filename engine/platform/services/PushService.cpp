#include "engine/platform/services/PushService.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Preferences.h"

namespace engine::PushService {

static std::function<void(const std::string&)> tokenListener;

Task<int> CheckAndFixDependencies() { co_return 0; }

void Listen(std::function<void(const std::string&)> onToken, std::function<void()>) {
  tokenListener = std::move(onToken);
}

Task<std::string> GetToken() {
  Preferences& preferences = Preferences::Instance();
  if (!preferences.Has("PushToken")) preferences.SetString("PushToken", Hash::ToHex(SecureRandom(16)));
  co_return preferences.GetString("PushToken");
}

void TellToken(const std::string& token) {
  if (tokenListener) tokenListener(token);
}

}  // namespace engine::PushService
