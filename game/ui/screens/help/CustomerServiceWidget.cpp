/*
 * Gathers a letter to the support from one of two forms and sends it by mail. `isConsult` selects
 * the form, and through Input() also the text field that the other methods read, so it has to be
 * set before ShowForm(). OnClickSend() locks the screen with Wait(true); the callback unlocks it,
 * then closes it on success or shows an alert on failure.
 */
#include "game/ui/screens/help/CustomerServiceWidget.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Mail.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/shared/TypedLine.h"

#include <fmt/format.h>

static const engine::Declares<CustomerServiceWidget, PopupBaseType1> declaredCustomerServiceWidget(
    "CustomerServiceWidget", [](auto& type) {
      type.Field("normalNode", &CustomerServiceWidget::normalNode);
      type.Field("deleteNode", &CustomerServiceWidget::deleteNode);
      type.Field("userNameNode", &CustomerServiceWidget::userNameNode);
      type.Field("walletAddressNode", &CustomerServiceWidget::walletAddressNode);
      type.Field("idNode", &CustomerServiceWidget::idNode);
      type.Field("inputNormal", &CustomerServiceWidget::inputNormal);
      type.Field("inputDelete", &CustomerServiceWidget::inputDelete);
      type.Field("inputContact", &CustomerServiceWidget::inputContact);
      // Both inputs share one handler, because Input() already returns the field of the form on
      // view.
      type.Operation("OnChangeInputNormal", &CustomerServiceWidget::OnChangeInput);
      type.Operation("OnChangeInputDelete", &CustomerServiceWidget::OnChangeInput);
      type.Operation("OnClickSend", &CustomerServiceWidget::OnClickSend);
      type.Operation("OnClickClose", &CustomerServiceWidget::OnClickClose);
      type.Operation("OnNavigateBack", &CustomerServiceWidget::OnClickClose);
    });

// These subjects are read by the support, so they do not depend on the player's language.
static constexpr const char *kInquirySubject = "Inquiry", *kDeletionSubject = "Request to delete an account";

// The ID on the screen and the one in the letter both come from here, so the support sees the same
// characters as the player.
static std::string MyUserID() { return DataHelper::ChangeLongToBase32(GameManager::Account->UserID()); }

void CustomerServiceWidget::Open(Form form) {
  WidgetManager::Instance().Show<CustomerServiceWidget>(
      [form](CustomerServiceWidget* letter) { form == Form::Consult ? letter->ShowNormal() : letter->ShowDelete(); });
}

void CustomerServiceWidget::Start() { SetupViewTransform(object->At("Child")); }

void CustomerServiceWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  // Clears the waiting state before the form is shown, so that the button is enabled and the wait
  // panel stopped.
  Wait(false);
  ShowForm();
}

void CustomerServiceWidget::ShowNormal() {
  isConsult = true;
  // Open() may choose the form before the view is set up. In that case just the choice is stored,
  // and OnSetupView() draws the form later.
  if (viewInitialized) ShowForm();
}

void CustomerServiceWidget::ShowDelete() {
  isConsult = false;
  if (viewInitialized) ShowForm();
}

void CustomerServiceWidget::ShowForm() {
  normalNode->SetActive(isConsult);
  deleteNode->SetActive(!isConsult);
  const DataManager& data = DataManager::Instance();
  userNameNode->text = Me().Nickname.Value();
  walletAddressNode->text = data.Account->WalletAddress;
  idNode->text = MyUserID();
  // Input() depends on `isConsult`, so this sets the placeholder of the visible form's field. The
  // contact field is shared by both forms.
  Input().placeholder = StringUtil::GetUIString("Desc_CustomerService_04");
  inputContact->placeholder = StringUtil::GetUIString("Desc_CustomerService_06");
  ShowLength();
}

void CustomerServiceWidget::ShowLength() const {
  Input().object->At<engine::Label>("WriteWordsNum")->text = LengthOfText(Input());
}

void CustomerServiceWidget::OnChangeInput() {
  if (!IsExpanded()) return;
  // The text is adjusted before ShowLength(), so the counter refers to what is left in the field.
  KeepToOneLine(Input());
  ShowLength();
}

// Puts the message first, then the contact and the user ID. A question ends there, while a request
// for deletion also gets the nickname and the wallet address, which help to identify the account.
std::string CustomerServiceWidget::LetterText() const {
  std::string text = fmt::format("{}\nContact:{}\n\nUser ID:{}", Input().text, inputContact->text, MyUserID());
  if (isConsult) return text;
  const DataManager& data = DataManager::Instance();
  return fmt::format("{}\nNickname:{}\nWallet address:{}", text, Me().Nickname.Value(), data.Account->WalletAddress);
}

// Changes the flag, the button and the wait panel together, so that they cannot disagree.
// `isSending_` is what OnClickSend() and OnClickClose() check.
void CustomerServiceWidget::Wait(bool isWaiting) {
  isSending_ = isWaiting;
  viewTransform->At<TButtonEnabler>("Send")->enableButton = !isWaiting;
  auto* panel = viewTransform->At<TWaitPanel>("WaitPanel");
  isWaiting ? panel->Play() : panel->Stop();
}

void CustomerServiceWidget::OnClickSend() {
  if (!IsExpanded() || isSending_) return;
  Wait(true);
  using namespace GameConfig;
  // The player is told about a failure even if the screen has closed meanwhile, for example because they left the town.
  auto finish = [letter = engine::Ref(this)](const std::string& error) {
    if (letter) letter->Wait(false);
    // An empty error means that the letter was sent. The wait has already ended in the line above,
    // so after a failure the player can try again with the text still in place.
    if (error.empty()) return letter ? letter->Hide() : void();
    engine::LogWarning("A letter to the support was not sent: {}", error);
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "CustomerService_NotSent");
  };
  // Subject and text are put together now, from the form on view, so later changes to the inputs
  // do not affect this letter.
  engine::Mail::Send({.Server = Build::SMTPServer,
                      .Password = Build::mailCode,
                      .From = Build::SendMailAddress,
                      .To = Build::CustomerMailAddress,
                      .Subject = isConsult ? kInquirySubject : kDeletionSubject,
                      .Text = LetterText()},
                     finish);
}

void CustomerServiceWidget::OnClickClose() {
  // Ignored while a letter is being sent. The callback of OnClickSend() calls Hide() directly and
  // so does not pass this check.
  if (IsExpanded() && !isSending_) Hide();
}
