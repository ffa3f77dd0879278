#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/signin/UserWallet.h"
#include "game/wallet/signin/VembrikSDKManager.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine {
class SceneObject;
}

namespace GameWallet {

class ProcessDeepLinkManager;
enum class SignInResultType : std::int32_t { Failed = 0, Success = 1, Cancelled = 2 };
// The languages of the wallet service.
enum class Language : std::int32_t { Japanese = 0, English = 1 };

}  // namespace GameWallet

namespace SocialConnect {

struct LoginAsyncResult {
  VembrikSDK::VembrikSDKLoginOutput output;
  GameWallet::SignInResultType loginResult = GameWallet::SignInResultType::Failed;
  // Why the service has refused the player, if it gave a reason.
  std::optional<VembrikSDK::SignInError> signInError;
  // The sign-in page could not be opened, and another try would fail, too.
  bool isHopeless = false;
  // The browser's return address, if the login failed because another program uses that address.
  std::string takenAddress;
};

// What a login uses of the page that starts it. All fields may be empty.
struct LoginStage {
  engine::Ref<engine::SceneObject> parent;
  // Activated once a page is shown, to block touches beside it.
  engine::Ref<engine::SceneObject> touchLock;
  engine::Ref<GameWallet::ProcessDeepLinkManager> deepLinks;
  // Called when the player chooses another language on the service's page.
  std::function<void(GameWallet::Language)> setLanguage;
};

// Leads the player through the pages of the wallet service, and remembers the wallet that has signed in.
class SocialConnector final : public std::enable_shared_from_this<SocialConnector> {
 public:
  using Account = GameWallet::VembrikSDKManager::Account;
  using LoginProvider = GameWallet::LoginProvider;

  // Without a repository, the device does not remember the wallet.
  SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository> repository,
                  GameWallet::SettingEnvironment environment);
  ~SocialConnector();
  const GameWallet::UserWallet& UserWallet() const { return userWallet_; }
  static inline auto CurrentLanguage = GameWallet::Language::Japanese;

  // Returns the result when the service has answered or the attempt is cancelled. A new call cancels the previous
  // attempt.
  engine::Task<LoginAsyncResult> LoginAsync(LoginStage stage);
  void Cancel();
  // `callback` is called when the service's page asks to go back.
  void SetCancelCallback(std::function<void()> callback) { onCancel_ = std::move(callback); }

  // Forgets the wallet and opens the service's page for signing out, without waiting for that page. Throws
  // std::runtime_error if the device cannot remove the wallet; the player is then still signed in.
  engine::Task<> LogoutAsync(LoginProvider provider);

  // Call these after a login. They throw the exceptions of the wallet library.
  engine::Task<Account> DecryptAsync(std::string passcode, LoginProvider provider, std::string email);
  engine::Task<Account> TrySignUpAsync(std::string passcode, LoginProvider provider, std::string email);

 private:
  struct Attempt;
  using AttemptPtr = std::shared_ptr<Attempt>;

  void SetUserWallet(const Account& account, const std::string& passcode, LoginProvider provider,
                     const std::string& email);
  GameWallet::VembrikSDKManager& Manager();

  std::string GetLoginUrl(const Attempt& attempt) const;
  void UseProvider(Attempt& attempt, LoginProvider provider, bool isDeepLink);
  void ShowPage(const AttemptPtr& attempt, const std::string& address);
  void OpenInBrowser(const AttemptPtr& attempt, LoginProvider provider);
  static engine::Task<> OnStarted(std::shared_ptr<SocialConnector> self, AttemptPtr attempt, std::string address);
  void OnMessage(const AttemptPtr& attempt, const std::string& message);
  void GoToProvider(const AttemptPtr& attempt, const std::string& name);
  // IsInAppUrl() is true for pages that are shown in a window of the game: those of the service and the e-mail sign-in.
  // IsProcessingUrl() is true for pages that only redirect; they are hidden.
  bool IsInAppUrl(const std::string& address) const;
  bool IsProcessingUrl(const std::string& address) const;
  void LayOut(const Attempt& attempt, const std::string& address) const;

  std::shared_ptr<GameWallet::IUserWalletRepository> repository_;
  const GameWallet::SettingEnvironment environment_;
  GameWallet::UserWallet userWallet_;
  // The manager of the last attempt, which holds the key's fragments.
  std::shared_ptr<GameWallet::VembrikSDKManager> manager_;
  AttemptPtr attempt_;
  std::function<void()> onCancel_;
};

}  // namespace SocialConnect
