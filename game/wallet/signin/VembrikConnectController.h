#pragma once

#include "engine/routine/Task.h"
#include "engine/scene/Component.h"
#include "game/wallet/signin/SocialConnector.h"

#include <functional>
#include <memory>

namespace GameWallet {

class ProcessDeepLinkManager;
class VembrikErrorView;

// Shows the pages of the wallet service and waits for the result.
class VembrikConnectController final : public engine::Component {
 public:
  using OnFinish = std::function<void(const SocialConnect::LoginAsyncResult& result)>;

  // Starts a login. If it fails, the player sees a message first, and `onFinish` is called when they close it.
  void Setup(std::shared_ptr<SocialConnect::SocialConnector> connector, std::function<void(Language)> setLanguage,
             OnFinish onFinish);
  // Cancels the login. Called when the player goes back.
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
