#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/library/LoginProvider.h"
#include "game/wallet/library/VembrikSDKConfig.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace GameWallet {
struct WalletAccount;
}

// The wallet library: signs players in at the wallet service, and makes or unlocks the key of their wallet.
namespace VembrikSDK {

class VembrikInternal;

// Why the hosted login has refused a player.
enum class SignInError : std::int32_t { USER_BANNED = 0, NO_EMAIL = 1, UNKNOWN_ERROR = 2 };

struct VembrikSDKGetLoginUrlInput {
  std::optional<LoginProvider> identityProvider;
  bool enablePkce = false;
};
struct VembrikSDKGetLoginUrlOutput {
  std::string url;
  // Proves that the application that sends the code has also opened the login page. Empty without PKCE.
  std::string codeVerifier;
};

struct VembrikSDKGetLogoutUrlInput {
  std::string logoutUri;
  bool logoutFusionAuth = false, logoutKeycloak = false;
};
struct VembrikSDKGetLogoutUrlOutput {
  std::string url;
};

struct VembrikSDKParseSignInErrorInput {
  std::string url;
};
struct VembrikSDKParseSignInErrorOutput {
  SignInError signInError;
};

struct VembrikSDKLoginInput {
  std::string code, codeVerifier;
};
struct VembrikSDKLoginOutput {
  bool doesKeyExist = false;
  std::string userEmail;
  std::vector<LoginProvider> loginProviders;
};

struct VembrikSDKSignUpInput {
  std::string password;
};
struct VembrikSDKSignUpOutput {
  // nullptr if the key could not be stored. The player may try again with the same passcode.
  std::shared_ptr<GameWallet::WalletAccount> wallet;
};

struct VembrikSDKDecryptInput {
  std::string password;
};
struct VembrikSDKDecryptOutput {
  std::shared_ptr<GameWallet::WalletAccount> wallet;
};

// Signs a player in, in these steps:
// 1. Open the address from GetLoginUrl in a browser.
// 2. The browser returns to the redirect address, with an error for ParseSignInError or with a code for Login.
// 3. A player without a key chooses a passcode for SignUp. Other players enter theirs for Decrypt.
class Vembrik {
 public:
  // Throws ConfigException if the settings are invalid. All log messages of the library go to the `printlog` of the
  // object that was made last. They contain no secrets.
  explicit Vembrik(VembrikSDKConfig config, std::function<void(const std::string&)> printlog = {});

  VembrikSDKGetLoginUrlOutput GetLoginUrl(const VembrikSDKGetLoginUrlInput& input) const;
  VembrikSDKGetLogoutUrlOutput GetLogoutUrl(const VembrikSDKGetLogoutUrlInput& input) const;
  // Throws ParseFailException if the address contains no error.
  static VembrikSDKParseSignInErrorOutput ParseSignInError(const VembrikSDKParseSignInErrorInput& input);

  // The operations below may throw LoginFailedException, for example if the service does not answer within half a
  // minute. They may outlive this object.
  engine::Task<VembrikSDKLoginOutput> Login(VembrikSDKLoginInput input);
  // Makes the player's key. Throws ConfigException if the passcode is invalid, and WalletRecoverFailedException if it
  // differs from the passcode of the first try.
  engine::Task<VembrikSDKSignUpOutput> SignUp(VembrikSDKSignUpInput input);
  // Unlocks the player's key. Throws ConfigException if the passcode is invalid, and WalletRecoverFailedException if it
  // is wrong.
  engine::Task<VembrikSDKDecryptOutput> Decrypt(VembrikSDKDecryptInput input);

 private:
  std::shared_ptr<VembrikInternal> internal_;
};

}  // namespace VembrikSDK
