#pragma once

#include "engine/scene/Component.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/signin/SocialConnector.h"

#include <functional>
#include <memory>
#include <string>

namespace GameWallet {

// The page on which the player signs in with a wallet. (The beginning of it.)
class VembrikConnectPage : public engine::Component {
 public:
  using OnFinish = std::function<void(std::shared_ptr<WalletAccount> account, std::string email, LoginProvider provider,
                                      bool success)>;

  virtual void Setup(std::shared_ptr<SocialConnect::SocialConnector> connector, OnFinish onFinish,
                     std::function<void(LoginProvider)> onStartRegistrationHook,
                     std::function<void(bool isSignUp)> onCompletePasscodeInputHook);
};

}  // namespace GameWallet
