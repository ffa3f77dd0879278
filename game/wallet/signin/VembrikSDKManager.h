#pragma once

#include "engine/routine/Task.h"
#include "game/core/config/WalletSetting.h"
#include "game/wallet/library/Vembrik.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace GameWallet {

enum class SettingEnvironment : std::int32_t { Production = 0, Dev = 1 };

// The wallet library with the game's settings. Each way of signing in needs a manager of its own.
class VembrikSDKManager {
 public:
  using LoginProvider = VembrikSDK::LoginProvider;
  using Account = std::shared_ptr<WalletAccount>;

  // Whether Google's and LINE's pages open in an external browser, which returns by a link to the application.
  static inline bool enableAndroidDeepLink = false;
  static constexpr std::string_view deeplinkUri = "quenbyostrel://";
  static constexpr int MaxPasscodeCount = 6;

  // Returns the settings from the settings file. If they name no service and the client plays on a sandbox, returns the
  // sandbox's settings.
  static WalletSetting GetSetting(SettingEnvironment environment);
  static VembrikSDK::VembrikSDKConfig GetApiSettings(SettingEnvironment environment);

  VembrikSDKManager(SettingEnvironment environment, bool isRedirectUriDeeplink);

  // Returns the address of the login page, with a proof key. If `provider` is Unknown, the player chooses one on the
  // service's page.
  VembrikSDK::VembrikSDKGetLoginUrlOutput GetLoginUrlOutput(LoginProvider provider) const;
  std::string GetLogoutUrlOutput() const;
  engine::Task<VembrikSDK::VembrikSDKLoginOutput> LoginAsync(std::string codeVerifier, std::string code);
  engine::Task<Account> SignUpAsync(std::string password);
  engine::Task<Account> DecryptAsync(std::string password);
  static VembrikSDK::SignInError ParseSignInError(const std::string& url);
  static bool IsValidPasscode(std::string_view passcode);

  const VembrikSDK::VembrikSDKConfig config;

 private:
  const std::string logoutUri_;
  VembrikSDK::Vembrik walletSDK_;
};

}  // namespace GameWallet
