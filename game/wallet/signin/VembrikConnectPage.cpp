#include "game/wallet/signin/VembrikConnectPage.h"

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"

#include <stdexcept>

void GameWallet::VembrikConnectPage::Setup(std::shared_ptr<SocialConnect::SocialConnector>, OnFinish,
                                           std::function<void(LoginProvider)>, std::function<void(bool)>) {
  engine::Pending("VembrikConnectPage.Setup");
  object->Destroy();
  throw std::runtime_error("Nobody can sign in with a wallet yet.");
}
