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

// The wallet library: it signs players in at the wallet service, and makes or unlocks the key to what they own.
namespace VembrikSDK {

class VembrikInternal;

// Why the hosted login sent a player back.
enum class SignInError : std::int32_t { USER_BANNED = 0, NO_EMAIL = 1, UNKNOWN_ERROR = 2 };

struct VembrikSDKGetLoginUrlInput {
  std::optional<LoginProvider> identityProvider;
  bool enablePkce = false;
};
struct VembrikSDKGetLoginUrlOutput {
  std::string url;
  // A secret that proves, with the code, that the same application asks. Empty without PKCE.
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
  // None when the key could not be stored. The same passcode may be tried again.
  std::shared_ptr<GameWallet::WalletAccount> wallet;
};

struct VembrikSDKDecryptInput {
  std::string password;
};
struct VembrikSDKDecryptOutput {
  std::shared_ptr<GameWallet::WalletAccount> wallet;
};

// 1. The address from GetLoginUrl is opened in a browser.
// 2. The browser comes back to the redirect address: with an error, for ParseSignInError, or with a code, for Login.
// 3. A player who has no key yet chooses a passcode for SignUp; others need theirs for Decrypt.
class Vembrik {
 public:
  // Throws ConfigException. What the library has to say goes to `printlog`, that of the last one made; nothing of it
  // is secret.
  explicit Vembrik(VembrikSDKConfig config, std::function<void(const std::string&)> printlog = {});

  VembrikSDKGetLoginUrlOutput GetLoginUrl(const VembrikSDKGetLoginUrlInput& input) const;
  VembrikSDKGetLogoutUrlOutput GetLogoutUrl(const VembrikSDKGetLogoutUrlInput& input) const;
  // Throws ParseFailException when the address tells of no error.
  static VembrikSDKParseSignInErrorOutput ParseSignInError(const VembrikSDKParseSignInErrorInput& input);

  // Those that ask the service throw LoginFailedException when it does not answer within half a minute. They may
  // outlive this object.
  engine::Task<VembrikSDKLoginOutput> Login(VembrikSDKLoginInput input);
  // Makes the key. Throws ConfigException for what is no passcode, and WalletRecoverFailedException for another
  // passcode than at the first try.
  engine::Task<VembrikSDKSignUpOutput> SignUp(VembrikSDKSignUpInput input);
  // Throws ConfigException for what is no passcode, and WalletRecoverFailedException for a wrong one.
  engine::Task<VembrikSDKDecryptOutput> Decrypt(VembrikSDKDecryptInput input);

 private:
  std::shared_ptr<VembrikInternal> internal_;
};

}  // namespace VembrikSDK
