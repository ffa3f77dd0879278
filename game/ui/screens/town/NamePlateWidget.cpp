/*
 * Lets the player edit the text of a name plate and sends the result to the server. OnUpdateView
 * prepares the input field from the plate's data, OnInputChange keeps the counter and the OK
 * button in step with the typing, and OnClickOK checks the text once more before sending it. The
 * plate is reached through ctrl without a null check, so ctrl has to be set before the view is
 * updated.
 */
#include "game/ui/screens/town/NamePlateWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "game/data/chat/NameRules.h"
#include "game/data/town/NamePlateData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/placing/PropTexts.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "game/world/decorations/NamePlateController.h"
#include "schema/design/Artifact.h"
#include "schema/design/Constant.h"

#include <algorithm>

static const engine::Declares<NamePlateWidget, PopupBaseTooltip> declaredNamePlateWidget(
    "NamePlateWidget", [](auto& type) {
      type.Field("uiInput", &NamePlateWidget::uiInput);
      type.Operation("OnInputChange", &NamePlateWidget::OnInputChange);
      type.Operation("OnClickOK", &NamePlateWidget::OnClickOK);
      type.Operation("OnClickClose", &NamePlateWidget::OnClickClose);
      // Navigating back closes the view just as the close button does.
      type.Operation("OnNavigateBack", &NamePlateWidget::OnClickClose);
    });

void NamePlateWidget::Start() { SetupViewTransform(object->At("Child")); }

void NamePlateWidget::OnUpdateView() {
  const NamePlateData& plate = *ctrl->Data;
  viewTransform->At<TWidgetTitle>("Title")->Text =
      PropTexts::Of(IdentifierType::NamePlate, plate.ArtifactRef->ID()).Name;
  uiInput->selectsAllOnFocus = false;
  uiInput->characterLimit = ConstantOf(Kivra::Blueprint::ConstantType::NamePlateTextLengthMax);
  // The present text appears as the placeholder, not as input. A plate without a text shows a
  // general hint there.
  uiInput->placeholder = plate.NamePlateDesc.empty() ? StringUtil::GetUIString("Tutorial_Chat") : plate.NamePlateDesc;
  // Off until OnInputChange finds a text worth sending.
  viewTransform->At<TButtonEnabler>("OK")->enableButton = false;
  ShowCount();
}

void NamePlateWidget::ShowCount() { uiInput->object->At<engine::Label>("Count")->text = LengthOfText(*uiInput); }

void NamePlateWidget::OnInputChange() {
  if (!IsExpanded()) return;
  ShowCount();
  // A text of markup alone counts as empty. The comparison uses the text with its markup, so a
  // change of tags alone is enough to enable the button.
  viewTransform->At<TButtonEnabler>("OK")->enableButton =
      !engine::Markup::Strip(uiInput->text).empty() && uiInput->text != ctrl->Data->NamePlateDesc;
}

void NamePlateWidget::OnClickOK() {
  // Checks the text without its markup, because a tag inside a word would hide the word from the filter.
  std::string read = engine::Markup::Strip(uiInput->text);
  if (!IsExpanded() || read.empty()) return;
  // An empty result means that the text is accepted; otherwise it is the message to show. The
  // popup then stays open for a correction.
  if (auto fault = DataHelper::FaultOfText(read); !fault.empty()) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
  }
  std::string text = uiInput->text;
  // The text is sent with its markup but on one line: "Blue\nHouse" becomes "Blue House", with its
  // length unchanged.
  std::ranges::replace(text, '\n', ' ');
  NetworkHelper::SendNamePlateTextChange(ctrl->Data->ArtifactID, text);
  UIManager::Instance().ChangeToBasicState();
}
