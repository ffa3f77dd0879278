/*
 * Shows a fixed pop-up with nothing to fill in; its one action, shared by the close button and
 * back navigation, closes it.
 */
#include "game/ui/screens/fame/FameInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/ui/screens/fame/FameRewards.h"
#include "game/ui/screens/people/SocialInfoWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"

static const engine::Declares<FameInfoWidget, PopupBaseType1> declaredFameInfoWidget("FameInfoWidget", [](auto& type) {
  type.Operation("OnClickClose", &FameInfoWidget::OnClickClose);
  type.Operation("OnNavigateBack", &FameInfoWidget::OnClickClose);
});

void FameInfoWidget::Start() { SetupViewTransform(object->At("Child")); }
void FameInfoWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void FameInfoWidget::OnClickClose() {
  // A click that comes while the pop-up is not fully open is ignored, so it cannot leave twice.
  if (!IsExpanded()) return;
  Hide();
  LeaveFameUnlessOver({RankingWidget::kID, SocialInfoWidget::kID});
}
