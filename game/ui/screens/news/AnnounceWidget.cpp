/*
 * Links the close button and the back action to one handler, which hides the pop-up while it is
 * expanded and does nothing in any other state.
 */
#include "game/ui/screens/news/AnnounceWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"

static const engine::Declares<AnnounceWidget, PopupBaseType1> declaredAnnounceWidget("AnnounceWidget", [](auto& type) {
  type.Operation("OnClickClose", &AnnounceWidget::OnClickClose);
  type.Operation("OnNavigateBack", &AnnounceWidget::OnClickClose);
});

void AnnounceWidget::Start() { SetupViewTransform(object->At("Child")); }
void AnnounceWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void AnnounceWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
