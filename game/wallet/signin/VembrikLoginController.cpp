#include "game/wallet/signin/VembrikLoginController.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/signin/PasscodeView.h"
#include "game/wallet/signin/VembrikErrorView.h"

#include <utility>

namespace GameWallet {

static const engine::Declares<VembrikLoginController> declaredVembrikLoginController(
    "VembrikLoginController", [](auto& type) {
      using Controller = VembrikLoginController;
      type.Field("loginTopView", &Controller::loginTopView);
      type.Field("emailLabel", &Controller::emailLabel);
      type.Field("enterPasscodeView", &Controller::enterPasscodeView);
      type.Field("errorView", &Controller::errorView);
      type.Operation("ShowLoginTopView", &Controller::ShowLoginTopView);
      type.Operation("ShowEnterPasscodeView", &Controller::ShowEnterPasscodeView);
    });

void VembrikLoginController::Setup(DecryptFunc decrypt, std::function<void(Account)> onFinish,
                                   const std::string& maskedEmail) {
  decrypt_ = std::move(decrypt);
  onFinish_ = std::move(onFinish);
  emailLabel->text = maskedEmail;
  object->SetActive(true);
  ShowLoginTopView();
}

void VembrikLoginController::ShowLoginTopView() {
  if (isTrying_) return;  // the back key gets here even while the back button is disabled
  enterPasscodeView->object->SetActive(false);
  loginTopView->SetActive(true);
}

void VembrikLoginController::ShowEnterPasscodeView() {
  loginTopView->SetActive(false);
  enterPasscodeView->object->SetActive(true);
  enterPasscodeView->Setup([this](std::string passcode) { DecryptAsync(std::move(passcode)).Forget(); });
}

engine::Task<> VembrikLoginController::DecryptAsync(std::string passcode) {
  if (std::exchange(isTrying_, true)) co_return;
  enterPasscodeView->SetActiveIncorrectPasswordText(false);
  enterPasscodeView->SetBusy(true);
  Account account;
  bool isWrong = !VembrikSDKManager::IsValidPasscode(passcode), isIncomplete = false;
  try {
    if (!isWrong) account = co_await decrypt_(passcode);
  } catch (const VembrikSDK::WalletRecoverFailedException&) {
    isWrong = true;
  } catch (const VembrikSDK::KeyRecoverFailedException& error) {
    engine::LogError("[DecryptAsync] {}", error.what());
    isIncomplete = true;
  } catch (const std::exception& error) {
    engine::LogWarning("[DecryptAsync] {}", error.what());
  }
  isTrying_ = false;
  if (account) {
    if (auto told = std::exchange(onFinish_, nullptr)) told(account);
    co_return;
  }
  enterPasscodeView->SetBusy(false);
  enterPasscodeView->Clear();
  enterPasscodeView->SetActiveIncorrectPasswordText(isWrong);
  // Closing the message takes the keyboard focus away from the passcode's boxes. Clear() gives it back.
  auto goOn = [this] { enterPasscodeView->Clear(); };
  if (isIncomplete) {
    errorView->ShowIncompleteKey(goOn);
  } else if (!isWrong) {
    errorView->Show({}, goOn);
  }
}

}  // namespace GameWallet
