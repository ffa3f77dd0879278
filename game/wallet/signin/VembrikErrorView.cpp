#include "game/wallet/signin/VembrikErrorView.h"

#include "engine/scene/Declare.h"

#include <utility>

using VembrikSDK::SignInError;

namespace GameWallet {

static const engine::Declares<VembrikErrorView> declaredVembrikErrorView("VembrikErrorView", [](auto& type) {
  type.Field("text", &VembrikErrorView::text);
  type.Field("textErrorUserBanned", &VembrikErrorView::textErrorUserBanned);
  type.Field("textErrorNoEmail", &VembrikErrorView::textErrorNoEmail);
  type.Field("textErrorUnknown", &VembrikErrorView::textErrorUnknown);
  type.Operation("OnClickClose", &VembrikErrorView::OnClickClose);
});

void VembrikErrorView::Show(std::optional<SignInError> error, std::function<void()> onClose) {
  onClose_ = std::move(onClose);
  text->SetActive(!error);
  textErrorUserBanned->SetActive(error == SignInError::USER_BANNED);
  textErrorNoEmail->SetActive(error == SignInError::NO_EMAIL);
  textErrorUnknown->SetActive(error == SignInError::UNKNOWN_ERROR);
  object->SetActive(true);
}

void VembrikErrorView::OnClickClose() {
  object->SetActive(false);
  if (auto told = std::exchange(onClose_, nullptr)) told();
}

}  // namespace GameWallet
