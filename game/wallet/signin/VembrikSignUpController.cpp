#include "game/wallet/signin/VembrikSignUpController.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/config/GameConfig.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/signin/PasscodeView.h"
#include "game/wallet/signin/VembrikErrorView.h"

#include <utility>

namespace GameWallet {

static const engine::Declares<VembrikSignUpController> declaredVembrikSignUpController(
    "VembrikSignUpController", [](auto& type) {
      using Controller = VembrikSignUpController;
      type.Field("signUpTopView", &Controller::signUpTopView);
      type.Field("signUpCompleteView", &Controller::signUpCompleteView);
      type.Field("emailLabel", &Controller::emailLabel);
      type.Field("registerPasscodeView", &Controller::registerPasscodeView);
      type.Field("passcodeConfirmView", &Controller::passcodeConfirmView);
      type.Field("errorView", &Controller::errorView);
      type.Operation("ShowSignUpTopView", &Controller::ShowSignUpTopView);
      type.Operation("ShowRegisterPasscodeView", &Controller::ShowRegisterPasscodeView);
      type.Operation("OnClickNext", &Controller::OnClickNext);
      type.Operation("OnClickClose", &Controller::OnClickClose);
      type.Operation("OnClickTermsOfService", &Controller::OnClickTermsOfService);
      type.Operation("OnClickPrivacyPolicy", &Controller::OnClickPrivacyPolicy);
    });

// How long the last digit stays visible before the passcode is asked for again, in seconds.
static constexpr float kPause = 0.5f;

void VembrikSignUpController::Setup(SignUpFunc signUp, std::function<void(Account)> onFinish,
                                    const std::string& maskedEmail) {
  signUp_ = std::move(signUp);
  onFinish_ = std::move(onFinish);
  emailLabel->text = maskedEmail;
  object->SetActive(true);
  ShowSignUpTopView();
}

void VembrikSignUpController::ShowView(const engine::SceneObject* view) {
  for (engine::SceneObject* each :
       {signUpTopView.Get(), registerPasscodeView->object, passcodeConfirmView->object, signUpCompleteView.Get()}) {
    each->SetActive(each == view);
  }
}

// The back key gets here even while the buttons are disabled. Going back is not allowed while the key is being made,
// because the player could then choose another passcode than the key's.
void VembrikSignUpController::ShowSignUpTopView() {
  if (!tryingSignUp_) ShowView(signUpTopView.Get());
}

void VembrikSignUpController::ShowRegisterPasscodeView() {
  if (tryingSignUp_) return;
  inputtedPasscode_.clear();
  ShowView(registerPasscodeView->object);
  registerPasscodeView->Setup([this](const std::string& passcode) { RegisterPasscode(passcode); });
}

void VembrikSignUpController::RegisterPasscode(const std::string& passcode) {
  bool isValid = VembrikSDKManager::IsValidPasscode(passcode);
  registerPasscodeView->SetActiveIncorrectPasswordText(!isValid);
  if (!isValid) return;
  inputtedPasscode_ = passcode;
  ConfirmSoon().Forget();
}

engine::Task<> VembrikSignUpController::ConfirmSoon() {
  registerPasscodeView->SetBusy(true);
  co_await engine::WaitForSeconds(kPause);
  // Goes on only if the player has not gone back or begun again in the meantime.
  if (registerPasscodeView->object->IsActive() && !inputtedPasscode_.empty()) ShowPasscodeConfirmView();
}

void VembrikSignUpController::ShowPasscodeConfirmView() {
  ShowView(passcodeConfirmView->object);
  auto isSame = [this](const std::string& passcode) { return passcode == inputtedPasscode_; };
  passcodeConfirmView->Setup(
      [this, isSame](const std::string& passcode) {
        passcodeConfirmView->SetActiveIncorrectPasswordText(!isSame(passcode));
      },
      isSame);
}

void VembrikSignUpController::OnClickNext() { SignUpAsync().Forget(); }

engine::Task<> VembrikSignUpController::SignUpAsync() {
  if (std::exchange(tryingSignUp_, true)) co_return;
  passcodeConfirmView->SetBusy(true);
  bool isOther = false;
  try {
    account_ = co_await signUp_(inputtedPasscode_);
  } catch (const VembrikSDK::WalletRecoverFailedException&) {
    isOther = true;
  } catch (const std::exception& error) {
    engine::LogWarning("[SignUpAsync] {}", error.what());
  }
  tryingSignUp_ = false;
  if (account_) {
    ShowView(signUpCompleteView.Get());
  } else if (isOther) {
    // The stored key may already be encrypted with the passcode of the first try, so the player has to enter that one.
    ShowRegisterPasscodeView();
    registerPasscodeView->SetActiveIncorrectPasswordText(true);
  } else {
    engine::LogWarning("error: Failed SignUp()");
    ShowSignUpTopView();
    errorView->Show({}, {});
  }
}

void VembrikSignUpController::OnClickClose() {
  ShowView(nullptr);
  if (auto told = std::exchange(onFinish_, nullptr)) told(account_);
}

static WalletSetting Documents() {
  return VembrikSDKManager::GetSetting(GameConfig::WalletProduction() ? SettingEnvironment::Production
                                                                      : SettingEnvironment::Dev);
}
void VembrikSignUpController::OnClickTermsOfService() { engine::Window::OpenPage(Documents().termsOfServiceUrl); }
void VembrikSignUpController::OnClickPrivacyPolicy() { engine::Window::OpenPage(Documents().privacyPolicyUrl); }

}  // namespace GameWallet
