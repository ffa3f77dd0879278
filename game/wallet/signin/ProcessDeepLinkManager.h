#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <functional>
#include <memory>
#include <string>

namespace GameWallet {

// Waits for the link with which an external browser brings the player back to the game. It takes only one link, so each
// page has its own manager.
class ProcessDeepLinkManager final : public engine::Component {
 public:
  void Awake() override;
  void OnDestroy() override;
  void Setup(std::function<void(std::string address)> onActivated) { onActivated_ = std::move(onActivated); }

 private:
  void OnDeepLinkActivated(const std::string& address);

  std::function<void(std::string)> onActivated_;
  std::shared_ptr<engine::Event::Call> call_;
};

}  // namespace GameWallet
