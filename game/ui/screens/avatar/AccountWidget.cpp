/*
 * Shows one step of the account dialog and moves on when the player submits. The state picks the
 * texts and the visible controls in OnUpdateView, and OnClickSubmit decides from it whether to go
 * to another step, close, or start the change of the avatar. In ResetConfirm the dialog acts on
 * the AvatarChangeWidget that is open with it: submitting sends the outfit, closing restores the
 * original look.
 */
#include "game/ui/screens/avatar/AccountWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/avatar/AvatarChangeWidget.h"

static const engine::Declares<AccountWidget, PopupBaseType1> declaredAccountWidget("AccountWidget", [](auto& type) {
  type.Field("title", &AccountWidget::title);
  type.Field("uiDesc", &AccountWidget::uiDesc);
  type.Field("uiInput", &AccountWidget::uiInput);
  type.Field("uiInputDesc", &AccountWidget::uiInputDesc);
  type.Field("btnGoogle", &AccountWidget::btnGoogle);
  type.Field("btnApple", &AccountWidget::btnApple);
  type.Field("connectT", &AccountWidget::connectT);
  type.Operation("OnClickSubmit", &AccountWidget::OnClickSubmit);
  type.Operation("OnClickClose", &AccountWidget::OnClickClose);
  type.Operation("OnNavigateBack", &AccountWidget::OnNavigateBack);
  type.Operation("OnClickGoogle", &AccountWidget::OnClickGoogle);
  type.Operation("OnClickGameCenter", &AccountWidget::OnClickGameCenter);
  type.Operation("OnClickGameAppleId", &AccountWidget::OnClickGameAppleId);
  type.Operation("OnClickFacebook", &AccountWidget::OnClickFacebook);
});

// The texts of each state, in the order of AccountWidgetState. A state has a description, a text above the input, or
// neither.
constexpr struct {
  // These are keys of UI strings, not the texts themselves. An empty description or aboveInput
  // hides its label.
  std::string_view title, description, aboveInput;
} kAccountSteps[] = {
    {"Password_Title", "AvatarReset_Desc1", ""},
    {"Password_Title", "", "AvatarReset_Desc2"},
    {"Password_Title", "Password_Desc3", ""},
    {"Password_Title", "", "Password_Desc4"},
    {"AvatarReset_Title", "AvatarReset_Desc", ""},
    {"AvatarReset_Title", "AvatarReset_Confirm", ""},
    {"LoadAccount_Title", "", ""},
    {"LoadAccount_Title", "", "LoadAccount_Confirm"},
};

static AvatarChangeWidget* ShownAvatarChange() {
  // Gives nullptr unless that widget is active, and ResetConfirm then merely closes the dialog.
  WidgetManager& widgets = WidgetManager::Instance();
  return widgets.IsActive(AvatarChangeWidget::kID) ? widgets.Get<AvatarChangeWidget>() : nullptr;
}

void AccountWidget::Open(AccountWidgetState step) {
  WidgetManager::Instance().Show<AccountWidget>([step](AccountWidget* account) { account->state = step; });
}

void AccountWidget::Start() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  SetupViewTransform(object->At("Child"));
}

void AccountWidget::OnUpdateView() {
  auto write = [](engine::Label& label, std::string_view key) {
    label.object->SetActive(!key.empty());
    if (!key.empty()) label.text = StringUtil::GetUIString(key);
  };
  // The state is used as an index without a check, so a new AccountWidgetState needs its row at
  // the same position. Otherwise a wrong row, or one past the end, would be read.
  const auto& step = kAccountSteps[static_cast<int>(state)];
  title->StringID = std::string(step.title);
  write(*uiDesc, step.description);
  write(*uiInputDesc, step.aboveInput);
  if (state == AccountWidgetState::Create) uiInput->text = "created code";
  // Text left from an earlier step must not count as input here, since OnClickSubmit closes this
  // step as soon as the field is not empty.
  if (state == AccountWidgetState::Input) uiInput->text.clear();

  bool isConnecting = state == AccountWidgetState::Connect;
  btnApple->SetActive(false);
  btnGoogle->SetActive(isConnecting);
  connectT->SetActive(isConnecting);
  // The Connect step shows connectT and the Google button in place of the usual buttons.
  viewTransform->At("Buttons")->SetActive(!isConnecting);
  if (isConnecting) DescribeConnecting("LoadAccount_Desc");
}

void AccountWidget::DescribeConnecting(std::string_view stringID) const {
  connectT->At<engine::Label>("Desc")->text = StringUtil::GetUIString(stringID);
}

void AccountWidget::OnEndExpand() { uiInput->placeholder = StringUtil::GetUIString("Password_Input"); }

void AccountWidget::OnClickSubmit() {
  using enum AccountWidgetState;
  if (!IsExpanded()) return;
  switch (state) {
    case CreateDesc:
    case InputDesc:
      // The steps that only describe lead to the ones with the input: CreateDesc to Create,
      // InputDesc to Input. The widget stays open, so it is redrawn directly.
      state = state == CreateDesc ? Create : Input;
      return OnUpdateView();
    case Input:
      if (!uiInput->text.empty()) OnClickClose();
      return;
    case Create:
    case Connect:
      return OnClickClose();
    case Reset:
      // The state is still Reset here, so OnClickClose only hides the dialog and leaves the
      // avatar's look alone.
      OnClickClose();
      return UIManager::Instance().ChangeState(std::make_shared<UIStateChangeAvatar>());
    case ResetConfirm:
      // Returns without OnClickClose, which would put the original look back while the new outfit
      // is being sent.
      if (AvatarChangeWidget* change = ShownAvatarChange()) return change->SendOutfit();
      return OnClickClose();
    case ConnectInput:
      return;
  }
}

void AccountWidget::OnClickClose() {
  // Closing in ResetConfirm means that the player declines the new look, so it is undone before
  // the dialog hides. In the other states the AvatarChangeWidget is not touched.
  AvatarChangeWidget* change = state == AccountWidgetState::ResetConfirm ? ShownAvatarChange() : nullptr;
  if (change) change->ResetToOriginalLook();
  Hide();
}
