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

// Lets a new player choose a passcode and enter it again, and then makes their key.
class VembrikSignUpController final : public engine::Component {
 public:
  using Account = VembrikSDKManager::Account;
  using SignUpFunc = std::function<engine::Task<Account>(std::string passcode)>;

  void Setup(SignUpFunc signUp, std::function<void(Account)> onFinish, const std::string& maskedEmail);
  void ShowSignUpTopView();
  void ShowRegisterPasscodeView();
  void ShowPasscodeConfirmView();
  void OnClickNext();
  void OnClickClose();
  void OnClickTermsOfService();
  void OnClickPrivacyPolicy();

  engine::Ref<engine::SceneObject> signUpTopView, signUpCompleteView;
  engine::Ref<engine::Label> emailLabel;
  engine::Ref<PasscodeView> registerPasscodeView, passcodeConfirmView;
  engine::Ref<VembrikErrorView> errorView;

 private:
  void ShowView(const engine::SceneObject* view);
  void RegisterPasscode(const std::string& passcode);
  engine::Task<> ConfirmSoon();
  engine::Task<> SignUpAsync();

  SignUpFunc signUp_;
  std::function<void(Account)> onFinish_;
  Account account_;
  std::string inputtedPasscode_;
  bool tryingSignUp_ = false;
};

}  // namespace GameWallet
