#include "game/ui/screens/orders/BoardOrderTipsWidget.h"

#include "engine/scene/Declare.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"

static const engine::Declares<BoardOrderTipsWidget, WorldMarker> declaredOrderTips(
    "BoardOrderTipsWidget", [](auto& type) {
      type.Field("Deliverable", &BoardOrderTipsWidget::Deliverable);
      type.Field("Acceptable", &BoardOrderTipsWidget::Acceptable);
    });

bool BoardOrderTipsWidget::IsSeen() const { return WorldMarker::IsSeen() && !IsViewOpen(BoardOrderWidget::kID); }

void BoardOrderTipsWidget::ShowFace(bool isAcceptable) {
  Acceptable->SetActive(isAcceptable);
  Deliverable->SetActive(!isAcceptable);
}
