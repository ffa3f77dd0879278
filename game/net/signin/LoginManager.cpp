/*
 * Runs the wallet's sign-in page and holds the key that comes out of it. SetupLoginTop() opens the
 * page with a new connector, and OnFinish() closes it and then stores the account, shows the page
 * again or gives up. SignInWith() sets the key, from the page or directly from a caller, and
 * Sign() needs that key as well as a nonce in the account data. Logout() undoes this in the end.
 */
#include "game/net/signin/LoginManager.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/wallet/signin/VembrikConnectController.h"
#include "game/wallet/signin/VembrikErrorView.h"

#include <stdexcept>
#include <utility>

using GameWallet::LoginProvider;
using GameWallet::VembrikConnectPage;

void LoginManager::SetupLoginTop(OnSuccess onSuccess, std::function<void()> onGiveUp) {
  auto environment =
      GameConfig::WalletProduction() ? GameWallet::SettingEnvironment::Production : GameWallet::SettingEnvironment::Dev;
  connector_ = std::make_shared<SocialConnect::SocialConnector>(
      std::make_shared<GameWallet::DefaultUserWalletRepository>(), environment);
  auto page = engine::Resources::Load<engine::Template>("VembrikConnectPage");
  if (!page) {
    engine::LogError("There is no page to sign in with a wallet.");
    // Without a page no callback could ever come from it, so the caller is told here.
    if (onGiveUp) onGiveUp();
    return;
  }
  connectPage_ = engine::SceneObject::Instantiate(page->Root());
  connectPage_->GetComponent<VembrikConnectPage>()->Setup(
      connector_,
      [this, onSuccess, onGiveUp](Account account, std::string email, LoginProvider provider, bool success) {
        OnFinish(onSuccess, onGiveUp, account, email, provider, success);
      },
      [](LoginProvider provider) {
        engine::Log("onStartRegistrationHook: {}", NameOf(provider));
        AdjustUtilities::RegisterWallet();
      },
      [](bool isSignUp) {
        engine::Log("onCompletePasscodeInputHook: {}", isSignUp ? "True" : "False");
        AdjustUtilities::CompletePasscode();
      });
}

// `onSuccess` and `onGiveUp` are copies, because the page's own callbacks are destroyed with the page.
void LoginManager::OnFinish(OnSuccess onSuccess, std::function<void()> onGiveUp, const Account& account,
                            const std::string& email, LoginProvider provider, bool success) {
  // Read before Destroy(), because the answer lies in a component of the page.
  bool isCancelled = connectPage_ && connectPage_->GetComponent<VembrikConnectPage>()->IsCancelled();
  if (connectPage_) connectPage_->Destroy();
  if (!success) {
    // A cancelled page leads to onGiveUp in any case. After an error, GuestLogin true leads to
    // onGiveUp too, while false opens the page again with the same callbacks.
    if (!isCancelled && !GameSetting::Instance().GuestLogin) {
      SetupLoginTop(onSuccess, onGiveUp);
    } else if (onGiveUp) {
      onGiveUp();
    }
    return;
  }
  AccountData& data = *DataManager::Instance().Account;
  data.WalletAddress = account->Address;
  data.UserEmail = email;
  data.Provider = provider;
  // The key and the account data are in place before onSuccess runs, so the callback may already
  // call Sign().
  SignInWith(account);
  if (onSuccess) onSuccess(account, email, provider);
  AdjustUtilities::LoginWalletSuccess();
}

// Needs the page to be open, as IsSigningIn() tells, because it reaches the error view through
// connectPage_.
void LoginManager::TellOfNoBrowser(const std::string& address) {
  connectPage_->GetComponent<VembrikConnectPage>()->connectController->errorView->ShowNoBrowser(address);
}

void LoginManager::SignInWith(Account account) {
  // The key is copied first, because the next line moves the account away.
  secretKey_ = account->PrivateKey;
  DataManager::Instance().Account->WalletAccout = std::move(account);
}

std::string LoginManager::Sign() const {
  // The signed text is the nonce followed directly by the suffix. A later nonce makes an earlier
  // signature useless, so this reads the current one at each call.
  std::string text = DataManager::Instance().Account->Nonce + GameConfig::SignIn::MessageSuffix;
  std::string signature = engine::Signature::SignPersonalMessage(GameWallet::BytesFromDigits(secretKey_), text);
  return "0x" + engine::Hash::ToHex(signature);
}

engine::Task<> LoginManager::Logout(std::function<void()> onLogout) {
  // Keeps the connector alive, because a new sign-in may replace it meanwhile.
  std::shared_ptr<SocialConnect::SocialConnector> connector = connector_;
  LoginProvider provider = connector ? connector->UserWallet().Provider : LoginProvider::Unknown;
  // A player who came in through SignInWith() alone has no connector, which ends up here as
  // Unknown. That is only logged, and the key is still forgotten below.
  if (provider == LoginProvider::Unknown) {
    engine::LogError("LoginProvider is Unknown.");
  } else {
    // Comes before the clearing, so that an exception leaves the connector, the key and the
    // account as they were.
    co_await connector->LogoutAsync(provider);
  }
  connector_ = nullptr;
  secretKey_.clear();
  // The account data may be gone by now, so it is checked first.
  if (auto account = DataManager::Instance().Account) account->WalletAccout = nullptr;
  if (onLogout) onLogout();
}
