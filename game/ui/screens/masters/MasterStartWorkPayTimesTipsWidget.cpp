/*
 * Lets the player type a count and hands it to the action that the opener has set. While the
 * player types, OnInputChanged() limits the number; when the field loses the focus,
 * OnInputSubmit() replaces a text that is no number. Confirming runs both checks once more, hides
 * the popup and then calls the action; cancelling just hides it.
 */
#include "game/ui/screens/masters/MasterStartWorkPayTimesTipsWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"

#include <charconv>
#include <optional>
#include <utility>

static const engine::Declares<MasterStartWorkPayTimesTipsWidget, PopupBaseType1>
    declaredMasterStartWorkPayTimesTipsWidget("MasterStartWorkPayTimesTipsWidget", [](auto& type) {
      type.Field("countInput", &MasterStartWorkPayTimesTipsWidget::countInput);
      type.Operation("OnInputChanged", &MasterStartWorkPayTimesTipsWidget::OnInputChanged);
      type.Operation("OnInputSubmit", &MasterStartWorkPayTimesTipsWidget::OnInputSubmit);
      type.Operation("OnClickConfirm", &MasterStartWorkPayTimesTipsWidget::OnClickConfirm);
      type.Operation("OnClickCancel", &MasterStartWorkPayTimesTipsWidget::OnClickCancel);
      // Navigating back counts as cancelling, so the action is not called.
      type.Operation("OnNavigateBack", &MasterStartWorkPayTimesTipsWidget::OnClickCancel);
    });

// Accepts the text only if all of it is one number that fits into an int. An empty text, "12a", "
// 5" and "+5" all give nullopt.
static std::optional<int> TypedCount(std::string_view text) {
  int count = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(count) : std::nullopt;
}

void MasterStartWorkPayTimesTipsWidget::Start() { SetupViewTransform(object->At("DRT")); }

void MasterStartWorkPayTimesTipsWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, true);
}

// Submits the input also when the player touches something else and the field loses the focus.
void MasterStartWorkPayTimesTipsWidget::OnUpdateState() {
  // The exchange stores the present state and returns the former one, so the condition holds just
  // once for each loss of focus.
  if (std::exchange(wasTyping_, countInput->isSelected) && !countInput->isSelected) OnInputSubmit();
}

void MasterStartWorkPayTimesTipsWidget::OnInputChanged() {
  auto count = TypedCount(countInput->text);
  // Leaves an empty field or a single "-" alone, so that the player can go on typing.
  if (!count) return;
  if (*count < 0) countInput->text = "0";
  // Goes by the length of the text: "1000" becomes "999".
  if (countInput->text.size() > 3) countInput->text = "999";
}

void MasterStartWorkPayTimesTipsWidget::OnInputSubmit() {
  if (!TypedCount(countInput->text)) countInput->text = "10";
}

void MasterStartWorkPayTimesTipsWidget::OnClickConfirm() {
  OnInputChanged();
  OnInputSubmit();
  // Needs the two calls above: after them the text is a number, so the optional has a value.
  int count = *TypedCount(countInput->text);
  // Takes the action out of the field, so a second tap cannot run it again.
  auto action = std::exchange(callback, nullptr);
  Hide();
  if (action) action->Do(count);
}
