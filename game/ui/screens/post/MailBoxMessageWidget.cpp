/*
 * Shows mail with a text of its own in one of two layouts, depending on whether it brings rewards.
 * Open() hands over the mail before the view is set up, and the base class prepares the rewards
 * first. Touched links are then looked up in the label of the layout in use.
 */
#include "game/ui/screens/post/MailBoxMessageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "game/ui/screens/shared/TouchedLink.h"

static const engine::Declares<MailBoxMessageWidget, MailRewardsWidget> declaredMailBoxMessageWidget(
    "MailBoxMessageWidget", [](auto& type) {
      type.Field("btnText", &MailBoxMessageWidget::btnText);
      type.Operation("OnClcikURL", &MailBoxMessageWidget::OnClcikURL);
      type.Operation("OnClcikURL1", &MailBoxMessageWidget::OnClcikURL1);
    });

void MailBoxMessageWidget::Open(std::shared_ptr<MailSlotData> mail) {
  WidgetManager::Instance().Show<MailBoxMessageWidget>([=](MailBoxMessageWidget* popup) { popup->mailData = mail; });
}

void MailBoxMessageWidget::OnSetupView() {
  MailRewardsWidget::OnSetupView();
  std::size_t rewards = mailData->Rewards().size();
  // Two or more rewards get the text for taking items. With one or none, the button shows the
  // confirmation text.
  btnText->text = StringUtil::GetUIString(rewards > 1 ? "MailBox_GetItem" : "Email_Confirmation_Btn");
  for (const char* part : {"BackFrame/BackGround", "Msg"}) viewTransform->At(part)->SetActive(rewards > 0);
  for (const char* part : {"BackFrame/BackGround1", "Msg1"}) viewTransform->At(part)->SetActive(rewards == 0);
  // Both labels get the text, so it is right whichever layout is visible.
  for (const char* text : {"Msg/Label", "Msg1/Label"}) viewTransform->At<engine::Label>(text)->text = mailData->Text();
}

void MailBoxMessageWidget::OnClcikURL() { OpenTouchedLink(*viewTransform->At<engine::Label>("Msg/Label")); }
void MailBoxMessageWidget::OnClcikURL1() { OpenTouchedLink(*viewTransform->At<engine::Label>("Msg1/Label")); }
