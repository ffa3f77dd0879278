#include "game/wallet/signin/VembrikConnectPage.h"

#include "engine/platform/Log.h"

void GameWallet::VembrikConnectPage::Setup(std::shared_ptr<SocialConnect::SocialConnector>, OnFinish,
                                           std::function<void(LoginProvider)>, std::function<void(bool)>) {
  engine::Pending("VembrikConnectPage.Setup");
}
