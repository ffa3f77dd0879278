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
  if (!onActivated_) return;  // ignores links before one is expected, such as an old one that a browser opens again
  OnDestroy();
  // The callback may destroy the page and this component.
  if (auto told = std::exchange(onActivated_, nullptr)) told(address);
}

}  // namespace GameWallet
