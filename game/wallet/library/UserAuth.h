#pragma once

#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"
#include "game/wallet/library/LoginProvider.h"
#include "game/wallet/library/VembrikSDKConfig.h"

#include <string>
#include <string_view>
#include <vector>

// Signs the player in at the wallet service and gets the credentials for reading the key's fragments.
namespace VembrikSDK {

struct UserInfo {
  std::string subId, email;
  bool emailVerified = false;
  std::string username;
  std::vector<LoginProvider> loginProviders;
};

// Exchanges the player's id token for credentials of the storage. They expire after an hour, so they are requested each
// time they are needed.
struct IdentityPool {
  engine::Task<engine::StorageCredentials> GetCredentials() const;

  std::string url, identityPoolId;
  // Name of the server that issued the token.
  std::string loginProvider;
  std::string idToken;
};

struct UserAuthResult {
  UserInfo userInfo;
  IdentityPool credentials;
  std::string idToken;
};

namespace UserAuth {
// Signs in with the code from the hosted login. Throws LoginFailedException if anything fails.
engine::Task<UserAuthResult> login(VembrikSDKConfig config, std::string code, std::string codeVerifier);
// Returns the providers with which the owner of the id token has signed in.
std::vector<LoginProvider> ReadLoginProviders(std::string_view idToken);
}  // namespace UserAuth

}  // namespace VembrikSDK
