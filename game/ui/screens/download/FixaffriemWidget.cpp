#include "game/ui/screens/download/FixaffriemWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<FixaffriemWidget, PopupBaseType0> declaredFixaffriemWidget(
    "FixaffriemWidget", [](auto& type) {
      type.Operation("OnClickOk", &FixaffriemWidget::OnClickOk);
      type.Operation("OnClikClose", &FixaffriemWidget::OnClikClose);
    });

void FixaffriemWidget::Start() { SetupViewTransform(object->Find("Child")); }

void FixaffriemWidget::OnClickOk() {
  if (auto action = OkAction) action();
  Hide();
}
