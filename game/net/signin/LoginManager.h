#pragma once

#include "engine/routine/Task.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"
#include "game/wallet/signin/VembrikConnectPage.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {
class SceneObject;
}

// Signs players in with a wallet. While a player is signed in, it signs texts for the servers with the wallet's key,
// which proves that the wallet is theirs.
class LoginManager final : public ManagerBase<LoginManager> {
 public:
  using Account = std::shared_ptr<GameWallet::WalletAccount>;
  using OnSuccess = std::function<void(Account account, std::string email, GameWallet::LoginProvider provider)>;

  // Shows the page on which the player signs in with a wallet. Calls `onGiveUp` if the player goes back. After an
  // error, shows the page again or, for developers (GameSetting::GuestLogin), calls `onGiveUp`.
  void SetupLoginTop(OnSuccess onSuccess, std::function<void()> onGiveUp = {});
  // Returns whether the sign-in page is open.
  bool IsSigningIn() const { return static_cast<bool>(connectPage_); }
  // Tells the player on the sign-in page that no browser could open this address.
  void TellOfNoBrowser(const std::string& address);
  // Signs in with a wallet whose key is known already.
  void SignInWith(Account account);
  // Returns the player's signature of the current nonce, in hexadecimal digits. Throws if nobody is signed in.
  std::string Sign() const;
  // Signs out at the wallet service, if the player used one, then forgets the key. Throws std::runtime_error if the
  // device fails to delete the key; nothing has changed then.
  engine::Task<> Logout(std::function<void()> onLogout);

 private:
  void OnFinish(OnSuccess onSuccess, std::function<void()> onGiveUp, const Account& account, const std::string& email,
                GameWallet::LoginProvider provider, bool success);

  std::shared_ptr<SocialConnect::SocialConnector> connector_;
  engine::Ref<engine::SceneObject> connectPage_;
  std::string secretKey_;
};
