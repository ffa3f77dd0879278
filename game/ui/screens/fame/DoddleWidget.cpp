/*
 * Edits one line of text in a pop-up and hands it to the callback given to Open. Both submitting
 * the field and confirming bring the text to one line, but only confirming cleans it, passes it on
 * and closes. Closing otherwise calls nothing.
 */
#include "game/ui/screens/fame/DoddleWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/chat/NameRules.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/design/Constant.h"

#include <utility>

static const engine::Declares<DoddleWidget, PopupBaseType1> declaredDoddleWidget("DoddleWidget", [](auto& type) {
  type.Field("inputDoddle", &DoddleWidget::inputDoddle);
  type.Operation("OnSubmitDoddle", &DoddleWidget::OnSubmitDoddle);
  type.Operation("OnClickDoddleChange", &DoddleWidget::OnClickDoddleChange);
  type.Operation("OnClickClose", &DoddleWidget::OnClickClose);
  type.Operation("OnNavigateBack", &DoddleWidget::OnClickClose);
});

void DoddleWidget::Open(Submit submit) {
  // The lambda refers to the parameter of Open, so Show must run it before it returns.
  WidgetManager::Instance().Show<DoddleWidget>([&](DoddleWidget* editor) { editor->submit_ = std::move(submit); });
}

void DoddleWidget::Start() { SetupViewTransform(object->At("Child")); }

void DoddleWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  inputDoddle->characterLimit = ConstantOf(Kivra::Blueprint::ConstantType::FameHallCommentTextLengthMax);
  ShowLength();
}

void DoddleWidget::ShowLength() {
  inputDoddle->object->At<engine::Label>("Edit/Label")->text = LengthOfText(*inputDoddle);
}

void DoddleWidget::OnSubmitDoddle() {
  if (!IsExpanded()) return;
  KeepToOneLine(*inputDoddle);
  ShowLength();
}

void DoddleWidget::OnClickDoddleChange() {
  OnSubmitDoddle();
  std::string comment = DataHelper::CleanText(inputDoddle->text);
  // Text that is empty after cleaning keeps the pop-up open and the callback unspent.
  if (!IsExpanded() || comment.empty()) return;
  // The member is emptied before the call, so a second click cannot send the comment twice.
  if (submit_) std::exchange(submit_, {})(comment);
  Hide();
}

void DoddleWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
