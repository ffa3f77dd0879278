/*
 * Runs one login on a page and reports its end through a callback. Setup() stores the connector
 * and the callback, then starts StartConnect(), which waits for the connector's result. Success
 * and cancellation go straight to Finish(), while a failure is first shown in the error view,
 * which receives Finish() as its callback.
 */
#include "game/wallet/signin/VembrikConnectController.h"

#include "engine/scene/Declare.h"
#include "game/wallet/signin/ProcessDeepLinkManager.h"
#include "game/wallet/signin/VembrikErrorView.h"

#include <utility>

using SocialConnect::LoginAsyncResult;

namespace GameWallet {

static const engine::Declares<VembrikConnectController> declaredVembrikConnectController(
    "VembrikConnectController", [](auto& type) {
      using Controller = VembrikConnectController;
      type.Field("errorView", &Controller::errorView);
      type.Field("webviewSection", &Controller::webviewSection);
      type.Field("touchLock", &Controller::touchLock);
      type.Field("processDeepLinkManager", &Controller::processDeepLinkManager);
      type.Operation("OnClickBack", &Controller::OnClickBack);
    });

void VembrikConnectController::Setup(std::shared_ptr<SocialConnect::SocialConnector> connector,
                                     std::function<void(Language)> setLanguage, OnFinish onFinish) {
  connector_ = std::move(connector);
  onFinish_ = std::move(onFinish);
  object->SetActive(true);
  // The service's pages have a back button, too.
  connector_->SetCancelCallback(engine::Guarded(this, [this] { OnClickBack(); }));
  StartConnect({.parent = webviewSection,
                .touchLock = touchLock,
                .deepLinks = processDeepLinkManager,
                .setLanguage = std::move(setLanguage)})
      .Forget();
}

void VembrikConnectController::OnClickBack() {
  // Only ends the connector's attempt; StartConnect() then receives Cancelled and calls Finish().
  // The pointer is null if the component is destroyed before Setup().
  if (connector_) connector_->Cancel();
}

engine::Task<> VembrikConnectController::StartConnect(SocialConnect::LoginStage stage) {
  LoginAsyncResult result = co_await connector_->LoginAsync(stage);
  touchLock->SetActive(false);
  errorView->object->SetActive(false);  // closes the message that no browser was found
  // Failed is the default, so a result with only `isHopeless` or `signInError` set goes on to the
  // message.
  if (result.loginResult != SignInResultType::Failed) co_return Finish(result);
  // Copies the result, because the message can outlast this coroutine.
  auto finish = engine::Guarded(this, [this, result] { Finish(result); });
  if (result.takenAddress.empty()) {
    errorView->Show(result.signInError, finish);
  } else {
    errorView->ShowTakenAddress(result.takenAddress, finish);
  }
}

// Calls `onFinish_` last, because it may destroy the page.
void VembrikConnectController::Finish(const LoginAsyncResult& result) {
  // Emptying `onFinish_` first makes a second call do nothing, and the local copy keeps the
  // callback alive while it runs.
  if (auto told = std::exchange(onFinish_, nullptr)) told(result);
}

}  // namespace GameWallet
