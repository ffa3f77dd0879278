#pragma once

#include "engine/platform/net/Http.h"
#include "engine/routine/Task.h"
#include "game/wallet/library/LoginProvider.h"
#include "game/wallet/library/VembrikSDKConfig.h"

#include <string>
#include <string_view>
#include <vector>

// Who has signed in, and with what right they may read their fragments.
namespace VembrikSDK {

struct UserInfo {
  std::string subId, email;
  bool emailVerified = false;
  std::string username;
  std::vector<LoginProvider> loginProviders;
};

// The identity pool gives the owner of an id token credentials for the storage. They last an hour, so they are asked
// for when they are needed.
struct IdentityPool {
  engine::Task<engine::StorageCredentials> GetCredentials() const;

  std::string url, identityPoolId;
  // Who made the token.
  std::string loginProvider;
  std::string idToken;
};

struct UserAuthResult {
  UserInfo userInfo;
  IdentityPool credentials;
  std::string idToken;
};

namespace UserAuth {
// With the code that the hosted login has sent. All failures are LoginFailedException.
engine::Task<UserAuthResult> login(VembrikSDKConfig config, std::string code, std::string codeVerifier);
// With which providers the owner of an id token has signed in.
std::vector<LoginProvider> ReadLoginProviders(std::string_view idToken);
}  // namespace UserAuth

}  // namespace VembrikSDK
