#include "game/wallet/signin/ProcessDeepLinkManager.h"

#include "engine/platform/services/DeepLink.h"
#include "engine/scene/Declare.h"

#include <utility>

using engine::DeepLink::OnArrive;

namespace GameWallet {

static const engine::Declares<ProcessDeepLinkManager> declaredProcessDeepLinkManager("ProcessDeepLinkManager");

void ProcessDeepLinkManager::Awake() {
  call_ = OnArrive().Add(
      [this](const std::any& address) { OnDeepLinkActivated(std::any_cast<const std::string&>(address)); });
}

void ProcessDeepLinkManager::OnDestroy() {
  if (call_) OnArrive().Remove(std::exchange(call_, nullptr));
}

void ProcessDeepLinkManager::OnDeepLinkActivated(const std::string& address) {
  if (!onActivated_) return;  // an old one, which a browser opens again, does not use it up
  OnDestroy();
  // It may destroy the page.
  if (auto told = std::exchange(onActivated_, nullptr)) told(address);
}

}  // namespace GameWallet
