/*
 * A popup with two outcomes: OK runs the stored action and then hides it, while closing or
 * navigating back just hides it.
 */
#include "game/ui/screens/download/FixaffriemWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"

static const engine::Declares<FixaffriemWidget, PopupBaseType0> declaredFixaffriemWidget(
    "FixaffriemWidget", [](auto& type) {
      type.Operation("OnClickOk", &FixaffriemWidget::OnClickOk);
      type.Operation("OnClikClose", &FixaffriemWidget::OnClikClose);
      type.Operation("OnNavigateBack", &FixaffriemWidget::OnClikClose);
    });

void FixaffriemWidget::Start() { SetupViewTransform(object->Find("Child")); }
void FixaffriemWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void FixaffriemWidget::OnClickOk() {
  // Calls a copy, so the handler may reassign OkAction while it runs.
  if (auto action = OkAction) action();
  Hide();
}
