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

// The sign-in with a wallet. While the player is signed in, it signs for them what the servers want signed, to prove
// that the wallet is theirs. The wallet's key stays in here.
class LoginManager final : public ManagerBase<LoginManager> {
 public:
  using Account = std::shared_ptr<GameWallet::WalletAccount>;
  using OnSuccess = std::function<void(Account account, std::string email, GameWallet::LoginProvider provider)>;

  // Shows the page for it. After an error it comes back; who goes back gives up.
  void SetupLoginTop(OnSuccess onSuccess, std::function<void()> onGiveUp = {});
  // That page is open.
  bool IsSigningIn() const { return static_cast<bool>(connectPage_); }
  // Tells there that no browser shows the page at this address.
  void TellOfNoBrowser(const std::string& address);
  // With a wallet whose key is known.
  void SignInWith(Account account);
  // The current nonce with the player's signature under it, in hexadecimal digits. Throws when nobody is signed in.
  std::string Sign() const;
  // Signs out at the wallet service, if it is known which, and then forgets the key. Throws std::runtime_error when the
  // device keeps it; then nothing has changed.
  engine::Task<> Logout(std::function<void()> onLogout);

 private:
  void OnFinish(OnSuccess onSuccess, std::function<void()> onGiveUp, const Account& account, const std::string& email,
                GameWallet::LoginProvider provider, bool success);

  std::shared_ptr<SocialConnect::SocialConnector> connector_;
  engine::Ref<engine::SceneObject> connectPage_;
  std::string secretKey_;
};
