/*
 * Shows messages for many callers with one reused dialog. A caller's settings last for one
 * opening: OnUpdateView marks them as served, and the next setter that calls BeginSettings clears
 * them first. Such setters can therefore be called in any order. When the message opens, the view
 * returns to the look saved in Start, and then the caller's function fills it in.
 */
#include "game/ui/framework/dialogs/MessageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/views/TWidgetTitle.h"

#include <utility>

static const engine::Declares<MessageWidget, AnsweringDialog> declaredMessageWidget("MessageWidget", [](auto& type) {
  type.Field("b1LocalizedString", &MessageWidget::b1LocalizedString);
  type.Field("b1Label", &MessageWidget::b1Label);
  type.Field("okButton", &MessageWidget::okButton);
  type.Field("showBackscreen", &MessageWidget::showBackscreen);
  type.Operation("OnClickYes", &MessageWidget::OnClickYes);
  type.Operation("OnClickNo", &MessageWidget::OnClickNo);
  type.Operation("OnNavigateBack", &MessageWidget::OnNavigateBack);
});

static engine::Label* TextOf(const engine::SceneObject& view) { return view.At<engine::Label>("V1/Text"); }

void MessageWidget::BeginSettings() {
  // Only the first setter after an opening clears anything. If ShowBackscreen is followed by
  // SetCallback, the first call resets the old settings and the second one keeps the new
  // backscreen.
  if (!std::exchange(isServed_, false)) return;
  showBackscreen = uiStateMode = false;
  isCanBack = true;
  updateViewCallack = nullptr;
  resultCallback = nullptr;
}

void MessageWidget::SetCallback(Core::Action<MessageWidget*> newUpdateViewCallback,
                                Core::Action<Result> newResultCallback) {
  BeginSettings();
  updateViewCallack = std::move(newUpdateViewCallback);
  resultCallback = std::move(newResultCallback);
}

void MessageWidget::SetUIStateMode() {
  BeginSettings();
  uiStateMode = true;
}

void MessageWidget::ShowBackscreen() {
  BeginSettings();
  showBackscreen = true;
}

void MessageWidget::SetCanBack(bool canBack) {
  BeginSettings();
  isCanBack = canBack;
}

void MessageWidget::Start() {
  SetupViewTransform(object->Find("DRT"));
  // These values are saved before any caller changes them, and RestoreView needs them for each
  // opening.
  textColor_ = TextOf(*viewTransform)->color;
  b1StringID_ = b1LocalizedString->stringID;
  b1FontSize_ = b1Label->fontSize;
}

void MessageWidget::OnUpdateView() {
  AnsweringDialog::OnUpdateView();
  // Must come before the caller's function, or it would undo what that function sets.
  RestoreView();
  isServed_ = false;  // the settings that are made now belong to this opening
  // Runs a copy, because the function may itself call SetCallback and so replace the stored one.
  if (auto fillIn = updateViewCallack) fillIn(this);
  isServed_ = true;
}

void MessageWidget::RestoreView() {
  viewTransform->At("Title")->SetActive(false);
  SetColorMessageView(textColor_);
  SetShowCloseButton(true);
  SetB1Label(b1StringID_);
  SetB1LabelSize(b1FontSize_);
}

void MessageWidget::OnBeginExpand() {
  UseBackscreen(showBackscreen ? GetComponent<engine::Panel>() : nullptr, {}, true);
}

void MessageWidget::SetTitleOnUpdateView(std::string_view title) {
  engine::SceneObject* place = viewTransform->Find("Title");
  place->SetActive(true);
  place->GetComponent<TWidgetTitle>()->Text = std::string(title);
}

void MessageWidget::SetButtonTypeOnUpdateView(ButtonType buttonType) {
  // Other types leave both button groups as the last message had them.
  if (buttonType != ButtonType::Okay && buttonType != ButtonType::YesNo) return;
  viewTransform->At("B1")->SetActive(buttonType == ButtonType::Okay);
  viewTransform->At("B2")->SetActive(buttonType == ButtonType::YesNo);
}

void MessageWidget::SetMessageViewOnUpdateView(std::string_view message, Alignment alignment) {
  viewTransform->At("V1")->SetActive(true);
  engine::Label* label = TextOf(*viewTransform);
  label->alignment = alignment;
  label->text = std::string(message);
}

void MessageWidget::SetColorMessageView(const engine::Color& color) { TextOf(*viewTransform)->color = color; }

void MessageWidget::SetShowCloseButton(bool show) { viewTransform->At("Frame/Close")->SetActive(show); }

void MessageWidget::SetB1Label(std::string_view stringId) {
  b1LocalizedString->stringID = stringId;
  b1LocalizedString->UpdateString();
}

void MessageWidget::SetB1LabelSize(int fontSize) { b1Label->fontSize = fontSize; }

// In the UI state mode, the dialog is left by changing the state instead of hiding it directly.
void MessageWidget::Leave() { uiStateMode ? UIManager::Instance().ChangeToBasicState() : Hide(); }

// Closes the dialog before the callback runs, unlike OnClickNo().
void MessageWidget::OnClickYes() {
  if (currentState != WidgetState::Expanded || IsShownAgain()) return;
  // The callback is taken before leaving, because the closing would otherwise report Cancel. It is
  // called last, so a message that it shows is not closed here.
  Core::Action<Result> asker = TakeAsker(Result::Yes);
  Leave();
  if (asker) asker(Result::Yes);
}

void MessageWidget::OnClickNo() {
  if (currentState != WidgetState::Expanded || IsShownAgain()) return;
  Answer(Result::No);
  // The callback has already run and may have shown the next message, which must stay open.
  if (!IsShownAgain()) Leave();
}

void MessageWidget::OnNavigateBack() {
  // No answer is given here. The caller receives Cancel when the dialog has finished closing.
  if (isCanBack) Leave();
}
