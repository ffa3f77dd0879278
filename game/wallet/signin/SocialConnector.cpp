#include "game/wallet/signin/SocialConnector.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/LoopbackPage.h"
#include "engine/platform/net/Url.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ScreenInfo.h"
#include "game/core/WebViewHelper.h"
#include "game/text/Locale.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/Util.h"
#include "game/wallet/signin/ProcessDeepLinkManager.h"

#include <array>
#include <utility>

using engine::Task;
using engine::WebView;
using GameWallet::SignInResultType;
using GameWallet::VembrikSDKManager;
using VembrikSDK::LoginProviderMap::IdentifierOf;

namespace SocialConnect {
namespace {

constexpr const char* kUserAgent =
    "Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.6099.43 Mobile "
    "Safari/537.36";
constexpr float kSecondsToLogout = 30;

// Whether two addresses have the same server.
bool IsSameServer(const std::string& address, const std::string& other) {
  auto one = engine::Url::Parse(address), two = engine::Url::Parse(other);
  return one && two && one->Scheme == two->Scheme && one->Host == two->Host && one->Port == two->Port;
}

// Whether `address` has the same server as `base`, and its path begins with that of `base`.
bool IsBelow(const std::string& address, const std::string& base) {
  if (!IsSameServer(address, base)) return false;
  std::string path = engine::Url::Parse(address)->Path;
  return (path.empty() ? "/" : path).starts_with(engine::Url::Parse(base)->Path);
}

// Whether the player has declined at Twitter. The page after that leads no further.
bool CheckCancelUrl(const std::string& address, const VembrikSDK::VembrikSDKConfig& config) {
  if (!IsSameServer(address, config.envConfig.fusionauthUrl)) return false;
  auto page = engine::Url::Parse(address);
  return page->Path == "/oauth2/callback" && page->Query.starts_with("denied=");
}

std::optional<VembrikSDK::SignInError> GetError(const std::string& address, const std::string& redirectUri) {
  if (!IsBelow(address, redirectUri)) return std::nullopt;
  try {
    return VembrikSDKManager::ParseSignInError(address);
  } catch (const VembrikSDK::ParseFailException&) {
    return std::nullopt;  // the address contains no error
  }
}

// Returns an empty string if the address contains no code.
std::string GetProviderCode(const std::string& address, const std::string& redirectUri) {
  if (!IsBelow(address, redirectUri)) return "";
  return std::string(engine::Url::FindRaw(engine::Url::Parse(address)->Query, "code").value_or(""));
}

std::string AttachLoginProviderAsQueryString(const std::string& url, const std::string& provider) {
  return url + (url.find('?') == url.npos ? '?' : '&') + "identity_provider=" + provider;
}

void CloseWebView(const engine::Ref<WebView>& view) {
  if (!view) return;
  view->object->SetActive(false);  // deactivated at once, because the next page uses the same return address
  view->object->Destroy();
}

// The page that signs the player out, while it is open.
engine::Ref<WebView>& LogoutPage() {
  static engine::Ref<WebView> page;
  return page;
}

::Language GameLanguage() {
  return SocialConnector::CurrentLanguage == GameWallet::Language::Japanese ? ::Language::ja : ::Language::en;
}

// Shows the page with margins. They are given as parts of the screen's width and height.
void ShowWebView(WebView& view, float side, float top, float bottom) {
  auto width = static_cast<float>(ScreenInfo::Width()), height = static_cast<float>(ScreenInfo::Height());
  int left = static_cast<int>(width * side);
  view.SetMargins({.left = left,
                   .top = static_cast<int>(height * top),
                   .right = left,
                   .bottom = static_cast<int>(height * bottom)});
  view.SetVisible(true);
}
void SetInAppWebView(WebView& view) { ShowWebView(view, 0.2f, 0.08f, 0.08f); }
void ExpandWebView(WebView& view) { ShowWebView(view, 0, 0.1f, 0); }  // leaves the back button above the page free

}  // namespace

// The state of one login. The browser's pages may still call back after the login has ended.
struct SocialConnector::Attempt {
  void End(LoginAsyncResult ending) {
    if (result) return;
    CloseWebView(view);
    result = std::move(ending);
  }

  LoginStage stage;
  std::shared_ptr<VembrikSDKManager> manager;
  VembrikSDK::VembrikSDKGetLoginUrlOutput login;
  LoginProvider provider = LoginProvider::Unknown;
  engine::Ref<WebView> view;
  std::string page;
  bool hasCode = false;
  std::optional<LoginAsyncResult> result;
};

SocialConnector::SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository> repository,
                                 GameWallet::SettingEnvironment environment)
    : repository_(std::move(repository)), environment_(environment) {
  if (repository_) userWallet_ = repository_->ReadUserWallet();
}

SocialConnector::~SocialConnector() = default;

Task<LoginAsyncResult> SocialConnector::LoginAsync(LoginStage stage) {
  std::shared_ptr<SocialConnector> self = shared_from_this();
  self->Cancel();
  CloseWebView(LogoutPage());  // both pages use the same return address
  auto attempt = std::make_shared<Attempt>();
  self->attempt_ = attempt;
  attempt->stage = stage;
  try {
    self->UseProvider(*attempt, LoginProvider::Unknown, false);
    self->ShowPage(attempt, self->GetLoginUrl(*attempt));
  } catch (const std::exception& error) {
    engine::LogError("LoginAsync error: {}", error.what());
    attempt->End({.isHopeless = true});
  }
  while (!attempt->result) co_await nullptr;
  co_return *attempt->result;
}

void SocialConnector::Cancel() {
  if (attempt_) attempt_->End({.loginResult = SignInResultType::Cancelled});
}

// Returns the address of the page on which players choose a provider, or of the login page if the service has no such
// page.
std::string SocialConnector::GetLoginUrl(const Attempt& attempt) const {
  std::string choice = VembrikSDKManager::GetSetting(environment_).commonUiBaseUrl;
  if (choice.empty()) return attempt.login.url;
  return choice + "?mode=login&login_url=" + engine::Url::EscapeForm(attempt.login.url);
}

void SocialConnector::UseProvider(Attempt& attempt, LoginProvider provider, bool isDeepLink) {
  manager_ = attempt.manager = std::make_shared<VembrikSDKManager>(environment_, isDeepLink);
  attempt.login = attempt.manager->GetLoginUrlOutput(provider);
}

void SocialConnector::ShowPage(const AttemptPtr& attempt, const std::string& address) {
  CloseWebView(attempt->view);
  const std::string& home = attempt->manager->config.redirectUri;
  if (engine::LoopbackPage::IsTaken(home)) {
    engine::LogWarning("LoginAsync: another program is at {}", home);
    return attempt->End({.isHopeless = true, .takenAddress = home});
  }
  std::shared_ptr<SocialConnector> self = shared_from_this();
  WebView* view = WebViewHelper::OpenWebView(
      attempt->stage.parent.Get(), address, kUserAgent, true, true,
      [self, attempt](std::string started) { return OnStarted(self, attempt, std::move(started)); }, GameLanguage(),
      [self, attempt](const std::string& message) { self->OnMessage(attempt, message); });
  attempt->view = view;
  // The first page may have ended the attempt already.
  if (attempt->result) return CloseWebView(attempt->view);
  LayOut(*attempt, address);
  view->ReturnTo(home);
}

// Called for each page that opens in the game's own view, and for the link with which an external browser returns.
Task<> SocialConnector::OnStarted(std::shared_ptr<SocialConnector> self, AttemptPtr attempt, std::string address) {
  if (attempt->result) co_return;
  engine::Log("[LoginAsync] {}", engine::Url::WithoutQuery(address));
  attempt->page = address;
  if (attempt->stage.touchLock) attempt->stage.touchLock->SetActive(true);
  self->LayOut(*attempt, address);
  const VembrikSDK::VembrikSDKConfig& config = attempt->manager->config;
  if (attempt->provider == LoginProvider::Twitter && CheckCancelUrl(address, config)) {
    engine::Log("Detected dead-end url for twitter.");
    attempt->End({.loginResult = SignInResultType::Cancelled});
    co_return;
  }
  if (auto error = GetError(address, config.redirectUri)) {
    engine::Log("error: {}", static_cast<int>(*error));
    attempt->End({.signInError = error});
    co_return;
  }
  std::string code = GetProviderCode(address, config.redirectUri);
  if (code.empty() || std::exchange(attempt->hasCode, true)) co_return;
  LoginAsyncResult result;
  try {
    result.output = co_await attempt->manager->LoginAsync(attempt->login.codeVerifier, code);
    result.loginResult = SignInResultType::Success;
  } catch (const std::exception& error) {
    engine::LogWarning("LoginAsync error: {}", error.what());
  }
  attempt->End(result);
}

bool SocialConnector::IsInAppUrl(const std::string& address) const {
  WalletSetting setting = VembrikSDKManager::GetSetting(environment_);
  return IsBelow(address, setting.commonUiBaseUrl) ||
         IsBelow(address, setting.emailAuthDomain + "/realms/" + setting.emailAuthRealm + "/login-actions");
}

bool SocialConnector::IsProcessingUrl(const std::string& address) const {
  WalletSetting setting = VembrikSDKManager::GetSetting(environment_);
  return IsSameServer(address, VembrikSDK::Util::AddressOfHost(setting.domain)) ||
         IsSameServer(address, setting.fusionauthUrl) ||
         IsBelow(address,
                 setting.emailAuthDomain + "/realms/" + setting.emailAuthRealm + "/protocol/openid-connect/auth");
}

void SocialConnector::LayOut(const Attempt& attempt, const std::string& address) const {
  if (!attempt.view) return;
  if (IsInAppUrl(address)) {
    engine::Log("Set In App Window");
    SetInAppWebView(*attempt.view);
  } else if (IsProcessingUrl(address) || IsBelow(address, attempt.manager->config.redirectUri)) {
    engine::Log("Hide Window");
    attempt.view->SetVisible(false);
  } else {
    engine::Log("Expand Window");
    ExpandWebView(*attempt.view);
  }
}

void SocialConnector::OnMessage(const AttemptPtr& attempt, const std::string& message) {
  // Only the service's own page may send messages, not pages of other servers in the same view.
  std::string service = VembrikSDKManager::GetSetting(environment_).commonUiBaseUrl;
  if (attempt->result || !IsSameServer(attempt->page, service)) return;
  std::string value = message.substr(std::min(message.find(':') + 1, message.size()));
  if (message == "back" || message == "close") {
    if (auto cancel = onCancel_) cancel();
  } else if (message.starts_with("open:")) {
    engine::Window::OpenPage(value);
  } else if (message.starts_with("lng")) {
    auto language = value == "ja" ? GameWallet::Language::Japanese : GameWallet::Language::English;
    if (attempt->stage.setLanguage) attempt->stage.setLanguage(language);
  } else if (message.starts_with("login")) {
    try {
      GoToProvider(attempt, value);
    } catch (const std::exception& error) {
      engine::LogError("LoginAsync error: {}", error.what());
      attempt->End({});
    }
  }
}

void SocialConnector::GoToProvider(const AttemptPtr& attempt, const std::string& name) {
  struct Road {
    LoginProvider Provider;
    bool IsOutside;  // opens in an external browser, which returns by a link
  };
  bool isOutside = VembrikSDKManager::enableAndroidDeepLink;
  const std::array<Road, 4> roads = {{{LoginProvider::Apple, true},
                                      {LoginProvider::Google, isOutside},
                                      {LoginProvider::Twitter, false},
                                      {LoginProvider::Line, isOutside}}};
  attempt->provider = LoginProvider::Unknown;
  for (const Road& road : roads) {
    if (name != IdentifierOf(road.Provider)) continue;
    attempt->provider = road.Provider;
    if (road.IsOutside) return OpenInBrowser(attempt, road.Provider);
    attempt->stage.parent = nullptr;
    // Uses the login address of this attempt again, and so the same proof key.
    engine::Log("Reopen: Webview with {}", NameOf(road.Provider));
    return ShowPage(attempt, AttachLoginProviderAsQueryString(attempt->login.url, name));
  }
}

void SocialConnector::OpenInBrowser(const AttemptPtr& attempt, LoginProvider provider) {
  UseProvider(*attempt, provider, true);
  CloseWebView(attempt->view);
  if (!attempt->stage.deepLinks) throw std::runtime_error("Nobody waits for the link back.");
  attempt->stage.deepLinks->Setup([self = shared_from_this(), attempt](std::string address) {
    OnStarted(self, attempt, std::move(address)).Forget();
  });
  engine::Window::OpenPage(attempt->login.url);
}

VembrikSDKManager& SocialConnector::Manager() {
  if (!manager_) manager_ = std::make_shared<VembrikSDKManager>(environment_, false);
  return *manager_;
}

static Task<> RemoveLater(engine::Ref<WebView> view) {
  co_await engine::WaitForSeconds(kSecondsToLogout);
  CloseWebView(view);
}

static Task<> LeaveAt(std::string logoutUri, std::shared_ptr<engine::Ref<WebView>> view, std::string address) {
  engine::Log("[LogoutAsync] {}", engine::Url::WithoutQuery(address));
  if (IsBelow(address, logoutUri)) CloseWebView(*view);
  co_return;
}

Task<> SocialConnector::LogoutAsync(LoginProvider) {
  std::shared_ptr<SocialConnector> self = shared_from_this();
  // The key is removed first, so that no page can report success while it is still on the device.
  if (self->repository_) self->repository_->RemoveUserWallet();
  self->userWallet_ = {};
  std::string logoutUri = VembrikSDKManager::GetSetting(self->environment_).logoutUri;
  auto view = std::make_shared<engine::Ref<WebView>>();
  // On computers the page must be visible: a hidden browser would not load it, and the player would stay signed in.
  bool isShown = engine::Native::GetSystem() == engine::Native::System::Computer;
  try {
    *view = WebViewHelper::OpenWebView(
        nullptr, self->Manager().GetLogoutUrlOutput(), kUserAgent, isShown, true,
        [logoutUri, view](std::string address) { return LeaveAt(logoutUri, view, std::move(address)); }, GameLanguage(),
        {});
    LogoutPage() = *view;
    // The title scene is loaded while the page is open.
    (*view)->object->KeepAcrossScenes();
    RemoveLater(*view).Forget();
    (*view)->ReturnTo(logoutUri);
  } catch (const std::exception& error) {
    engine::LogWarning("[LogoutAsync] {}", error.what());
  }
  co_return;
}

Task<SocialConnector::Account> SocialConnector::DecryptAsync(std::string passcode, LoginProvider provider,
                                                             std::string email) {
  std::shared_ptr<SocialConnector> self = shared_from_this();
  Account account = co_await self->Manager().DecryptAsync(passcode);
  self->SetUserWallet(account, passcode, provider, email);
  co_return account;
}

Task<SocialConnector::Account> SocialConnector::TrySignUpAsync(std::string passcode, LoginProvider provider,
                                                               std::string email) {
  std::shared_ptr<SocialConnector> self = shared_from_this();
  Account account = co_await self->Manager().SignUpAsync(passcode);
  if (account) self->SetUserWallet(account, passcode, provider, email);
  co_return account;
}

void SocialConnector::SetUserWallet(const Account& account, const std::string& passcode, LoginProvider provider,
                                    const std::string& email) {
  userWallet_ = {account->PrivateKey, passcode, provider, email};
  try {
    if (repository_) repository_->WriteUserWallet(userWallet_);
  } catch (const std::runtime_error& error) {
    // The player is signed in, but has to enter the passcode again next time.
    engine::LogError("The wallet is not remembered: {}", error.what());
  }
}

}  // namespace SocialConnect
