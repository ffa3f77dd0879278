#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/signin/UserWallet.h"
#include "game/wallet/signin/VembrikSDKManager.h"

#include <memory>

namespace SocialConnect {

// Signs in to and out of the wallet service. (The beginning of it.)
class SocialConnector {
 public:
  SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository> repository,
                  GameWallet::SettingEnvironment environment);
  const GameWallet::UserWallet& UserWallet() const { return userWallet_; }
  engine::Task<> LogoutAsync(GameWallet::LoginProvider provider);

 private:
  GameWallet::UserWallet userWallet_;
};

}  // namespace SocialConnect
