#include "game/wallet/signin/VembrikErrorView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

#include <utility>

using VembrikSDK::SignInError;

namespace GameWallet {

static const engine::Declares<VembrikErrorView> declaredVembrikErrorView("VembrikErrorView", [](auto& type) {
  type.Field("text", &VembrikErrorView::text);
  type.Field("textErrorUserBanned", &VembrikErrorView::textErrorUserBanned);
  type.Field("textErrorNoEmail", &VembrikErrorView::textErrorNoEmail);
  type.Field("textErrorUnknown", &VembrikErrorView::textErrorUnknown);
  type.Field("textIncompleteKey", &VembrikErrorView::textIncompleteKey);
  type.Field("textTakenAddress", &VembrikErrorView::textTakenAddress);
  type.Field("textNoBrowser", &VembrikErrorView::textNoBrowser);
  type.Operation("OnClickClose", &VembrikErrorView::OnClickClose);
});

void VembrikErrorView::Show(std::optional<SignInError> error, std::function<void()> onClose) {
  onClose_ = std::move(onClose);
  ShowText(!error                              ? text
           : error == SignInError::USER_BANNED ? textErrorUserBanned
           : error == SignInError::NO_EMAIL    ? textErrorNoEmail
                                               : textErrorUnknown);
}

void VembrikErrorView::ShowTakenAddress(const std::string& address, std::function<void()> onClose) {
  onClose_ = std::move(onClose);
  textTakenAddress->At<engine::Label>("Address")->text = address;
  ShowText(textTakenAddress);
}

void VembrikErrorView::ShowIncompleteKey(std::function<void()> onClose) {
  onClose_ = std::move(onClose);
  ShowText(textIncompleteKey);
}

void VembrikErrorView::ShowNoBrowser(const std::string& address) {
  textNoBrowser->At<engine::Label>("Address")->text = address;
  ShowText(textNoBrowser);
}

void VembrikErrorView::ShowText(const engine::Ref<engine::SceneObject>& shown) {
  for (auto* each : {&text, &textErrorUserBanned, &textErrorNoEmail, &textErrorUnknown, &textIncompleteKey,
                     &textTakenAddress, &textNoBrowser}) {
    (*each)->SetActive(each->Get() == shown.Get());
  }
  object->SetActive(true);
}

void VembrikErrorView::OnClickClose() {
  object->SetActive(false);
  if (auto told = std::exchange(onClose_, nullptr)) told();
}

}  // namespace GameWallet
