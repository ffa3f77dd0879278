/*
 * Lets the player edit the town's name as one line and sends it with line breaks put in.
 * OnUpdateView fills the field, OnInputChange cleans each edit and decides whether OK is enabled,
 * and OnClickOK checks the text and sends it. Breaks are removed for editing and added again by
 * SetBrakLine when the name is sent.
 */
#include "game/ui/screens/lands/TownNameWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "game/data/DataManager.h"
#include "game/data/chat/NameRules.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AccountRequests.h"
#include "game/text/ColourTags.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/design/Constant.h"

#include <algorithm>
#include <cctype>

static const engine::Declares<TownNameWidget, PopupBaseTooltip> declaredTownNameWidget(
    "TownNameWidget", [](auto& type) {
      type.Field("uiInput", &TownNameWidget::uiInput);
      type.Operation("OnInputChange", &TownNameWidget::OnInputChange);
      type.Operation("OnClickOK", &TownNameWidget::OnClickOK);
      type.Operation("OnClickClose", &TownNameWidget::OnClickClose);
      type.Operation("OnNavigateBack", &TownNameWidget::OnClickClose);
    });

static std::string AsPlainLine(std::string_view name) {
  std::string line(name);
  // Line breaks go first, so that a colour tag split by one is whole again when the tags are
  // removed.
  std::erase(line, '\n');
  return WithoutColourTags(line);
}

std::string TownNameWidget::SetBrakLine(std::string_view name) {
  // Decodes first, so that the limits count characters rather than bytes and no character is cut
  // in two. At most three lines' worth is kept.
  std::u32string text = engine::Unicode::Decode(AsPlainLine(name)).substr(0, 3 * lineBreakLimit);
  // The step is one more than the limit to pass over the break just inserted. With a limit of 4,
  // nine characters get breaks at 4 and 9 and become lines of 4, 4 and 1.
  for (std::size_t end = lineBreakLimit; end < text.size(); end += lineBreakLimit + 1) text.insert(end, 1, U'\n');
  return engine::Unicode::Encode(text);
}

std::string TownNameWidget::ApplyLineBreak(std::string_view name, int characterLimit) {
  std::u32string text = engine::Unicode::Decode(name);
  std::size_t length = text.size();
  // Places at or past the end are ignored, so a name does not end in an added break.
  auto breakAt = [&text](std::size_t place) {
    if (place < text.size()) text.insert(place, 1, U'\n');
  };
  auto breaks = std::ranges::count(text, U'\n');
  if (breaks == 1) {
    breakAt(text.find(U'\n') + lineBreakLimit);
  } else if (breaks == 0 && length > lineBreakLimit) {
    // Leaves room for one break. With a line limit of 4 and a characterLimit of 8, ten characters
    // are cut to 7 and become 8 with the break. A characterLimit of 0 or less cuts nothing.
    if (characterLimit > 0 && std::ssize(text) >= characterLimit) text.resize(characterLimit - 1);
    breakAt(lineBreakLimit);
    if (length > 2 * lineBreakLimit) breakAt(2 * lineBreakLimit + 1);
  }
  return engine::Unicode::Encode(text);
}

void TownNameWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void TownNameWidget::Start() { SetupViewTransform(object->At("Child")); }

void TownNameWidget::OnUpdateView() {
  const DataManager& game = DataManager::Instance();
  uiInput->characterLimit = ConstantOf(Kivra::Blueprint::ConstantType::TownNameLengthMax);
  uiInput->selectsAllOnFocus = false;
  const std::string& name = game.Town->Name.Value();
  ShowInOneLine(name.empty() ? StringUtil::GetUIString("Town", Me().Nickname.Value()) : name);
  // OK stays disabled until an edit, so the unchanged name is not sent.
  viewTransform->At<TButtonEnabler>("OK")->enableButton = false;
}

// Takes a copy because OnInputChange passes the field's own text. The count is read from the
// field, so it must follow the assignment.
void TownNameWidget::ShowInOneLine(std::string name) {
  std::erase(name, '\n');
  uiInput->text = name;
  uiInput->object->At<engine::Label>("Count")->text = LengthOfText(*uiInput);
}

void TownNameWidget::OnInputChange() {
  if (currentState != WidgetState::Expanded) return;  // until then the field has the old name
  ShowInOneLine(uiInput->text);
  // Text that consists only of tags counts as empty and cannot be confirmed.
  viewTransform->At<TButtonEnabler>("OK")->enableButton = !engine::Markup::Strip(AsPlainLine(uiInput->text)).empty();
}

void TownNameWidget::OnClickOK() {
  // Checks the name without its tags, because a tag could hide a word from the filter.
  std::string read = engine::Markup::Strip(AsPlainLine(uiInput->text));
  if (!IsExpanded() || read.empty()) return;
  if (auto fault = DataHelper::FaultOfText(read); !fault.empty()) {
    // Returns with the popup still open, so the player can correct the name.
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
  }
  NetworkHelper::SendTownNameChange(SetBrakLine(uiInput->text));
  UIManager::Instance().ChangeToBasicState();
}
