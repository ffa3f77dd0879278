#include "game/wallet/signin/SocialConnector.h"

#include "engine/platform/Log.h"

namespace SocialConnect {

SocialConnector::SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository>, GameWallet::SettingEnvironment) {
  engine::Pending("SocialConnector");
}

engine::Task<> SocialConnector::LogoutAsync(GameWallet::LoginProvider) {
  engine::Pending("SocialConnector.LogoutAsync");
  co_return;
}

}  // namespace SocialConnect
