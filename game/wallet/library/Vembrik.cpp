/*
 * Connects the hosted login, the key vault and the wallet API behind the Vembrik class. Login()
 * stores a vault and an id token in the shared VembrikInternal, and SignUp() and Decrypt() use
 * that pair to get the wallet and bind its address to the player. Each of these operations holds
 * its own reference to VembrikInternal, so it can finish after the Vembrik object is destroyed.
 * Without a successful Login() there is no vault: SignUp() then returns no wallet, and Decrypt()
 * throws.
 */
#include "game/wallet/library/Vembrik.h"

#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Api.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/HostedLogin.h"
#include "game/wallet/library/KeyVault.h"
#include "game/wallet/library/Util.h"

#include <set>

using engine::Task;
using GameWallet::WalletAccount;

namespace VembrikSDK {

// Data that stay alive while the service is asked, even if the Vembrik object is gone.
class VembrikInternal {
 public:
  // Checks the settings after they are moved in. If they are invalid, the exception leaves no
  // object behind.
  explicit VembrikInternal(VembrikSDKConfig config) : Config(std::move(config)) { ValidateConfig(); }

  // Constant, because Login() keeps a reference into it while it waits.
  const VembrikSDKConfig Config;
  // Both belong to the last login.
  std::shared_ptr<KeyVault> walletVault;
  std::string idToken;

 private:
  void ValidateConfig() const;
};

void VembrikInternal::ValidateConfig() const {
  const std::vector<KeyInfo>& infos = Config.envConfig.keyInfoList;
  std::set<std::string> buckets;
  for (const KeyInfo& info : infos) {
    // Entries without a bucket are skipped. insert() returns false in `second` for a name seen
    // before, so two fragments cannot be configured for the same bucket.
    if (info.bucketInfo && !buckets.insert(info.bucketInfo->bucketName).second) {
      throw ConfigException("bucket names must be unique");
    }
  }
  if (infos.empty()) throw ConfigException("at least one key info must be set");
  // A missing threshold counts as 0 and passes. With three key infos, 3 passes and 4 throws.
  if (Config.threshold.value_or(0) > infos.size()) throw ConfigException("threshold must be less than key count");
  if (Config.redirectUri.empty()) throw ConfigException("redirect uri must be uri");
}

Vembrik::Vembrik(VembrikSDKConfig config, std::function<void(const std::string&)> log)
    : internal_(std::make_shared<VembrikInternal>(std::move(config))) {
  // Reached only if the settings are valid, so a failed construction leaves the previous log in
  // place. An empty function is replaced, because calling it would throw.
  printlog = log ? std::move(log) : [](const std::string&) {};
}

VembrikSDKGetLoginUrlOutput Vembrik::GetLoginUrl(const VembrikSDKGetLoginUrlInput& input) const {
  return HostedLogin::GetLoginUrl(internal_->Config, input);
}

VembrikSDKGetLogoutUrlOutput Vembrik::GetLogoutUrl(const VembrikSDKGetLogoutUrlInput& input) const {
  return HostedLogin::GetLogoutUrl(internal_->Config, input);
}

VembrikSDKParseSignInErrorOutput Vembrik::ParseSignInError(const VembrikSDKParseSignInErrorInput& input) {
  return HostedLogin::ParseSignInError(input);
}

Task<VembrikSDKLoginOutput> Vembrik::Login(VembrikSDKLoginInput input) {
  // From here on the coroutine uses this copy and not the members, since `this` may be gone after
  // a wait.
  std::shared_ptr<VembrikInternal> internal = internal_;
  const VembrikSDKEnvConfig& service = internal->Config.envConfig;
  if (internal->Config.clientId.empty() || service.domain.empty() || service.cognitoRegion.empty() ||
      service.userPoolId.empty() || service.identityPoolId.empty()) {
    throw LoginFailedException("not enough parameters");
  }
  if (input.code.empty()) throw LoginFailedException("not implemented. need to refresh token");
  // Dropped before the first wait, so that after a failed login nobody can go on with the previous
  // player's vault.
  internal->walletVault = nullptr;
  UserAuthResult user = co_await UserAuth::login(internal->Config, input.code, input.codeVerifier);
  KeyFragmentStorage storage{user.userInfo.subId, user.credentials, service.keyInfoList, service.storageUrl};
  // The token is replaced together with its vault, so that no address is ever bound to another player.
  internal->walletVault = co_await KeyVault::Open(storage);
  // Nothing waits between storing the vault and storing the token, so no other routine on this
  // thread sees one without the other.
  internal->idToken = user.idToken;
  co_return VembrikSDKLoginOutput{internal->walletVault->doesKeyExist(), user.userInfo.email,
                                  user.userInfo.loginProviders};
}

Task<VembrikSDKSignUpOutput> Vembrik::SignUp(VembrikSDKSignUpInput input) {
  std::shared_ptr<VembrikInternal> internal = internal_;
  // The vault and token are copied before the first wait. If another Login() replaces them
  // meanwhile, this operation still binds the address with the token that belongs to its own
  // vault.
  std::shared_ptr<KeyVault> vault = internal->walletVault;
  std::string idToken = internal->idToken;
  if (!vault) co_return VembrikSDKSignUpOutput{};
  Password password(input.password, internal->Config.envConfig.passwordType);
  std::shared_ptr<WalletAccount> wallet = co_await vault->create(password);
  // Without a wallet there is no address to bind, and the caller gets nullptr.
  if (wallet) co_await Api::bindAddress(internal->Config.envConfig.apiEndpoint, wallet->Address, idToken);
  co_return VembrikSDKSignUpOutput{wallet};
}

Task<VembrikSDKDecryptOutput> Vembrik::Decrypt(VembrikSDKDecryptInput input) {
  std::shared_ptr<VembrikInternal> internal = internal_;
  std::shared_ptr<KeyVault> vault = internal->walletVault;
  std::string idToken = internal->idToken;
  // Made before the vault is checked, so an invalid passcode throws ConfigException even if nobody
  // is signed in.
  Password password(input.password, internal->Config.envConfig.passwordType);
  if (!vault) throw WalletRecoverFailedException();
  std::shared_ptr<WalletAccount> wallet = co_await vault->unlock(password);
  // Repeated at every unlock, so an address whose binding failed during SignUp() is sent again.
  co_await Api::bindAddress(internal->Config.envConfig.apiEndpoint, wallet->Address, idToken);
  co_return VembrikSDKDecryptOutput{wallet};
}

}  // namespace VembrikSDK
