#include "game/wallet/signin/SocialConnector.h"

#include "engine/platform/Log.h"

std::string_view GameWallet::NameOf(LoginProvider provider) {
  switch (provider) {
    case LoginProvider::Twitter:
      return "Twitter";
    case LoginProvider::Google:
      return "Google";
    case LoginProvider::Line:
      return "Line";
    case LoginProvider::Apple:
      return "Apple";
    case LoginProvider::VembrikId:
      return "VembrikId";
    case LoginProvider::Unknown:
      return "Unknown";
  }
  return {};
}

GameWallet::UserWallet GameWallet::DefaultUserWalletRepository::ReadUserWallet() const {
  engine::Pending("DefaultUserWalletRepository.ReadUserWallet");
  return {};
}

namespace SocialConnect {

SocialConnector::SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository>, GameWallet::SettingEnvironment) {
  engine::Pending("SocialConnector");
}

engine::Task<> SocialConnector::LogoutAsync(GameWallet::LoginProvider) {
  engine::Pending("SocialConnector.LogoutAsync");
  co_return;
}

}  // namespace SocialConnect
