#pragma once

#include "engine/scene/Component.h"
#include "game/wallet/library/Vembrik.h"

#include <functional>
#include <optional>

namespace GameWallet {

// Tells why the wallet service did not let the player in.
class VembrikErrorView final : public engine::Component {
 public:
  // Shows a general message if `error` is empty.
  void Show(std::optional<VembrikSDK::SignInError> error, std::function<void()> onClose);
  // Tells the player that the browser cannot return to the game, because another program uses this address.
  void ShowTakenAddress(const std::string& address, std::function<void()> onClose);
  // Tells the player that a part of their key is missing. The device on which the sign-up was interrupted still has it;
  // without that device only the support can help.
  void ShowIncompleteKey(std::function<void()> onClose);
  // Tells the player that no browser could open this address. The login goes on waiting for the page.
  void ShowNoBrowser(const std::string& address);
  void OnClickClose();

  engine::Ref<engine::SceneObject> text, textErrorUserBanned, textErrorNoEmail, textErrorUnknown, textIncompleteKey,
      textTakenAddress, textNoBrowser;

 private:
  void ShowText(const engine::Ref<engine::SceneObject>& shown);

  std::function<void()> onClose_;
};

}  // namespace GameWallet
