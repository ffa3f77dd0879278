#pragma once

#include "engine/routine/Task.h"
#include "engine/scene/Component.h"
#include "game/wallet/signin/VembrikSDKManager.h"

#include <functional>
#include <string>

namespace engine {
class Label;
}

namespace GameWallet {

class PasscodeView;
class VembrikErrorView;

// Unlocks the key of a player who has one, with their passcode.
class VembrikLoginController final : public engine::Component {
 public:
  using Account = VembrikSDKManager::Account;
  using DecryptFunc = std::function<engine::Task<Account>(std::string passcode)>;

  void Setup(DecryptFunc decrypt, std::function<void(Account)> onFinish, const std::string& maskedEmail);
  void ShowLoginTopView();
  void ShowEnterPasscodeView();

  engine::Ref<engine::SceneObject> loginTopView;
  engine::Ref<engine::Label> emailLabel;
  engine::Ref<PasscodeView> enterPasscodeView;
  engine::Ref<VembrikErrorView> errorView;

 private:
  engine::Task<> DecryptAsync(std::string passcode);

  DecryptFunc decrypt_;
  std::function<void(Account)> onFinish_;
  bool isTrying_ = false;
};

}  // namespace GameWallet
