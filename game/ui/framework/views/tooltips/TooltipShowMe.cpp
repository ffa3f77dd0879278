/*
 * Shows a hint whose button runs a stored action. UpdateView stores the text and the action before
 * it expands the view, because OnUpdateView reads the text from the member.
 */
#include "game/ui/framework/views/tooltips/TooltipShowMe.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

#include <utility>

static const engine::Declares<TooltipShowMe, WidgetBaseEx> declaredTooltipShowMe("TooltipShowMe", [](auto& type) {
  type.Operation("OnClickShortCut", &TooltipShowMe::OnClickShortCut);
  type.Operation("OnClickClose", &TooltipShowMe::OnClickClose);
  type.Operation("OnNavigateBack", &TooltipShowMe::OnNavigateBack);
});

void TooltipShowMe::UpdateView(std::string desc, engine::SceneObject* target, Core::Action<> newOnClick) {
  description = std::move(desc);
  onClick = std::move(newOnClick);
  // The position is copied as a local one, so both objects need parents with the same origin.
  // Without a target the tooltip stays where it is.
  if (target) object->SetLocalPosition(target->LocalPosition());
  SetupViewTransform(object->Find("Child"));
  Expand(nullptr);
}

void TooltipShowMe::OnUpdateView() { viewTransform->At<engine::Label>("Desc")->text = description; }

void TooltipShowMe::OnClickShortCut() {
  auto action = onClick;  // a copy, because the action may destroy this tooltip
  Hide();
  if (action) action();
}

void TooltipShowMe::OnClickClose() {
  if (IsExpanded()) Hide();
}
