#pragma once

#include "engine/scene/Component.h"
#include "game/wallet/library/Vembrik.h"

#include <functional>
#include <optional>

namespace GameWallet {

// Tells why the wallet service did not let the player in.
class VembrikErrorView final : public engine::Component {
 public:
  // Without an error of the service's own: that it went wrong.
  void Show(std::optional<VembrikSDK::SignInError> error, std::function<void()> onClose);
  // The browser would come back to another program, which is at this address.
  void ShowTakenAddress(const std::string& address, std::function<void()> onClose);
  // A part of the player's key is gone. The device on which its sign-up was cut off still has it; else only the support
  // can help.
  void ShowIncompleteKey(std::function<void()> onClose);
  // No browser shows the page at this address. Whoever waits for it goes on waiting.
  void ShowNoBrowser(const std::string& address);
  void OnClickClose();

  engine::Ref<engine::SceneObject> text, textErrorUserBanned, textErrorNoEmail, textErrorUnknown, textIncompleteKey,
      textTakenAddress, textNoBrowser;

 private:
  void ShowText(const engine::Ref<engine::SceneObject>& shown);

  std::function<void()> onClose_;
};

}  // namespace GameWallet
