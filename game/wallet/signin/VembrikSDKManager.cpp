#include "game/wallet/signin/VembrikSDKManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Url.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"

#include <fmt/format.h>

using engine::Task;

namespace GameWallet {
namespace {

constexpr std::uint8_t kThreshold = 2;

VembrikSDK::VembrikSDKConfig Configure(SettingEnvironment environment, bool isRedirectUriDeeplink) {
  VembrikSDK::VembrikSDKConfig config = VembrikSDKManager::GetApiSettings(environment);
  if (isRedirectUriDeeplink) config.redirectUri = VembrikSDKManager::deeplinkUri;
  return config;
}

// Returns the host and port of the sandbox's web server on this machine. Empty if the client plays on other servers.
std::string SandboxHost() {
  auto parts = engine::Url::Parse(GameConfig::GetEntryMetaUrl());
  return parts && parts->IsLoopback() ? fmt::format("{}:{}", parts->Host, parts->Port) : "";
}

}  // namespace

WalletSetting VembrikSDKManager::GetSetting(SettingEnvironment environment) {
  WalletSetting setting = GameSetting::Instance().Wallet.at(static_cast<std::size_t>(environment));
  std::string host = SandboxHost();
  if (!setting.domain.empty() || host.empty()) return setting;
  setting.domain = host;
  setting.clientId = setting.userPoolId = setting.identityPoolId = "sandbox";
  setting.buckets = {"fragments-1", "fragments-2"};
  setting.apiEndpoint = "http://" + host + "/wallet";
  setting.fusionauthUrl = "http://" + host + "/oauth2/logout?client_id=sandbox";
  setting.commonUiBaseUrl = "http://" + host + "/sign-in";
  setting.identityUrl = "http://" + host + "/identity";
  setting.storageUrl = "http://" + host + "/storage";
  return setting;
}

VembrikSDK::VembrikSDKConfig VembrikSDKManager::GetApiSettings(SettingEnvironment environment) {
  WalletSetting setting = GetSetting(environment);
  VembrikSDK::VembrikSDKConfig config{
      .clientId = setting.clientId, .redirectUri = setting.redirectUri, .threshold = kThreshold};
  VembrikSDK::VembrikSDKEnvConfig& service = config.envConfig;
  service.userPoolId = setting.userPoolId;
  service.identityPoolId = setting.identityPoolId;
  service.domain = setting.domain;
  service.fusionauthUrl = setting.fusionauthUrl;
  service.apiEndpoint = setting.apiEndpoint;
  service.identityUrl = setting.identityUrl;
  service.storageUrl = setting.storageUrl;
  if (!setting.cognitoRegion.empty()) service.cognitoRegion = setting.cognitoRegion;
  for (const std::string& name : setting.buckets) {
    VembrikSDK::BucketInfo bucket{.bucketRegion = service.cognitoRegion, .bucketName = name};
    service.keyInfoList.emplace_back("S3", std::nullopt, bucket);
  }
  return config;
}

VembrikSDKManager::VembrikSDKManager(SettingEnvironment environment, bool isRedirectUriDeeplink)
    : config(Configure(environment, isRedirectUriDeeplink)),
      logoutUri_(GetSetting(environment).logoutUri),
      walletSDK_(config, [](const std::string& text) { engine::Log("{}", text); }) {}

VembrikSDK::VembrikSDKGetLoginUrlOutput VembrikSDKManager::GetLoginUrlOutput(LoginProvider provider) const {
  return walletSDK_.GetLoginUrl({.identityProvider = provider, .enablePkce = true});
}

std::string VembrikSDKManager::GetLogoutUrlOutput() const {
  return walletSDK_.GetLogoutUrl({.logoutUri = logoutUri_, .logoutFusionAuth = true}).url;
}

// The next three functions do not use the manager after they have sent their request, because another way of signing in
// may have replaced the manager by then.
Task<VembrikSDK::VembrikSDKLoginOutput> VembrikSDKManager::LoginAsync(std::string codeVerifier, std::string code) {
  return walletSDK_.Login({.code = std::move(code), .codeVerifier = std::move(codeVerifier)});
}

Task<VembrikSDKManager::Account> VembrikSDKManager::SignUpAsync(std::string password) {
  auto output = co_await walletSDK_.SignUp({.password = password});
  co_return output.wallet;
}

Task<VembrikSDKManager::Account> VembrikSDKManager::DecryptAsync(std::string password) {
  auto output = co_await walletSDK_.Decrypt({.password = password});
  co_return output.wallet;
}

VembrikSDK::SignInError VembrikSDKManager::ParseSignInError(const std::string& url) {
  return VembrikSDK::Vembrik::ParseSignInError({url}).signInError;
}

bool VembrikSDKManager::IsValidPasscode(std::string_view passcode) {
  return VembrikSDK::Password::isValid(passcode, VembrikSDK::PasswordType::SixDigits);
}

}  // namespace GameWallet
