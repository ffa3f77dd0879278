#pragma once

#include "engine/routine/Task.h"
#include "engine/scene/Component.h"
#include "game/wallet/signin/SocialConnector.h"

#include <functional>
#include <memory>

namespace GameWallet {

class ProcessDeepLinkManager;
class VembrikErrorView;

// While the player is on the pages of the wallet service.
class VembrikConnectController final : public engine::Component {
 public:
  using OnFinish = std::function<void(const SocialConnect::LoginAsyncResult& result)>;

  // An error is told to the player first.
  void Setup(std::shared_ptr<SocialConnect::SocialConnector> connector, std::function<void(Language)> setLanguage,
             OnFinish onFinish);
  // Back from there.
  void OnClickBack();
  void OnDestroy() override { OnClickBack(); }

  engine::Ref<VembrikErrorView> errorView;
  engine::Ref<engine::SceneObject> webviewSection, touchLock;
  engine::Ref<ProcessDeepLinkManager> processDeepLinkManager;

 private:
  engine::Task<> StartConnect(SocialConnect::LoginStage stage);
  void Finish(const SocialConnect::LoginAsyncResult& result);

  std::shared_ptr<SocialConnect::SocialConnector> connector_;
  OnFinish onFinish_;
};

}  // namespace GameWallet
