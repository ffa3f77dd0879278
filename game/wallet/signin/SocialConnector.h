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
// Those in which the wallet service speaks.
enum class Language : std::int32_t { Japanese = 0, English = 1 };

}  // namespace GameWallet

namespace SocialConnect {

struct LoginAsyncResult {
  VembrikSDK::VembrikSDKLoginOutput output;
  GameWallet::SignInResultType loginResult = GameWallet::SignInResultType::Failed;
  // Why the service sent the player back, when it did.
  std::optional<VembrikSDK::SignInError> signInError;
  // There was no page to sign in on, and there will be none at the next try.
  bool isHopeless = false;
  // Where the browser would come back to, when that is why: another program is there.
  std::string takenAddress;
};

// What the browser's pages lie in. All may be absent.
struct LoginStage {
  engine::Ref<engine::SceneObject> parent;
  // Active once a page is there: it takes the touches beside it.
  engine::Ref<engine::SceneObject> touchLock;
  engine::Ref<GameWallet::ProcessDeepLinkManager> deepLinks;
  // The player has chosen another language on the service's page.
  std::function<void(GameWallet::Language)> setLanguage;
};

// Brings a player through the pages of the wallet service and back, and keeps the wallet that has signed in.
class SocialConnector final : public std::enable_shared_from_this<SocialConnector> {
 public:
  using Account = GameWallet::VembrikSDKManager::Account;
  using LoginProvider = GameWallet::LoginProvider;

  // Without a repository it remembers nothing.
  SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository> repository,
                  GameWallet::SettingEnvironment environment);
  ~SocialConnector();
  const GameWallet::UserWallet& UserWallet() const { return userWallet_; }
  static inline auto CurrentLanguage = GameWallet::Language::Japanese;

  // An attempt ends once: with the service's answer, or when it is cancelled. There is one at a time.
  engine::Task<LoginAsyncResult> LoginAsync(LoginStage stage);
  void Cancel();
  // Runs when the page asks to go back.
  void SetCancelCallback(std::function<void()> callback) { onCancel_ = std::move(callback); }

  // Done as soon as the wallet is forgotten and the service's page for it open. Throws std::runtime_error when the
  // device keeps the wallet; then the player is still signed in.
  engine::Task<> LogoutAsync(LoginProvider provider);

  // After a login. What the library throws comes out here.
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
  // The service's page and that for letters, which lie in the game; and those that only lead on.
  bool IsInAppUrl(const std::string& address) const;
  bool IsProcessingUrl(const std::string& address) const;
  void LayOut(const Attempt& attempt, const std::string& address) const;

  std::shared_ptr<GameWallet::IUserWalletRepository> repository_;
  const GameWallet::SettingEnvironment environment_;
  GameWallet::UserWallet userWallet_;
  // That of the last attempt has the key's fragments.
  std::shared_ptr<GameWallet::VembrikSDKManager> manager_;
  AttemptPtr attempt_;
  std::function<void()> onCancel_;
};

}  // namespace SocialConnect
