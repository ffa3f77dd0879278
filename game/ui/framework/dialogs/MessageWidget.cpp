#include "game/ui/framework/dialogs/MessageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/foundation/StringUtil.h"
#include "game/ui/framework/UIManager.h"

#include <utility>

static const engine::Declares<MessageWidget, AnsweringDialog> declared("MessageWidget", [](auto& type) {
  type.Field("b1Label", &MessageWidget::b1Label);
  type.Field("okButton", &MessageWidget::okButton);
  type.Field("showBackscreen", &MessageWidget::showBackscreen);
  type.Operation("OnClickYes", &MessageWidget::OnClickYes);
  type.Operation("OnClickNo", &MessageWidget::OnClickNo);
  type.Operation("OnNavigateBack", &MessageWidget::OnNavigateBack);
});

void MessageWidget::SetCallback(Core::Action<MessageWidget*> newUpdateViewCallback,
                                Core::Action<Result> newResultCallback) {
  updateViewCallack = std::move(newUpdateViewCallback);
  resultCallback = std::move(newResultCallback);
}

void MessageWidget::Start() { SetupViewTransform(object->Find("DRT")); }

void MessageWidget::OnUpdateView() {
  AnsweringDialog::OnUpdateView();
  viewTransform->Find("Title")->SetActive(false);
  if (auto fillIn = updateViewCallack) fillIn(this);
}

void MessageWidget::OnBeginExpand() {
  if (showBackscreen) UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void MessageWidget::SetTitleOnUpdateView(std::string_view title) {
  engine::SceneObject* place = viewTransform->Find("Title");
  place->SetActive(true);
  place->GetComponentInChildren<engine::Label>()->text = title;
}

void MessageWidget::SetButtonTypeOnUpdateView(ButtonType buttonType) {
  if (buttonType != ButtonType::Okay && buttonType != ButtonType::YesNo) return;
  viewTransform->Find("B1")->SetActive(buttonType == ButtonType::Okay);
  viewTransform->Find("B2")->SetActive(buttonType == ButtonType::YesNo);
}

void MessageWidget::SetMessageViewOnUpdateView(std::string_view message, Alignment alignment) {
  viewTransform->Find("V1")->SetActive(true);
  auto* label = viewTransform->Find("V1/Text")->GetComponent<engine::Label>();
  label->alignment = alignment;
  label->text = message;
}

void MessageWidget::SetColorMessageView(const engine::Color& color) {
  viewTransform->Find("V1/Text")->GetComponent<engine::Label>()->color = color;
}

void MessageWidget::SetShowCloseButton(bool show) { viewTransform->Find("Frame/Close")->SetActive(show); }

void MessageWidget::SetB1Label(std::string_view stringId) { b1Label->text = StringUtil::GetUIString(stringId); }

void MessageWidget::SetB1LabelSize(int fontSize) { b1Label->fontSize = fontSize; }

void MessageWidget::Leave() { uiStateMode ? UIManager::Instance().ChangeToBasicState() : Hide(); }

// Whoever hears yes finds the dialog gone already, and the town back; whoever hears no does not.
void MessageWidget::OnClickYes() {
  if (currentState != WidgetState::Expanded || IsShownAgain()) return;
  Core::Action<Result> asker = TakeAsker(Result::Yes);
  Leave();
  if (asker) asker(Result::Yes);
}

void MessageWidget::OnClickNo() {
  if (currentState != WidgetState::Expanded || IsShownAgain()) return;
  Answer(Result::No);
  if (!IsShownAgain()) Leave();
}

void MessageWidget::OnNavigateBack() {
  if (isCanBack) Leave();
}
