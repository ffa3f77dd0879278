#include "game/ui/screens/placing/MoveOutdoorWidget.h"

#include "engine/platform/Log.h"

void MoveOutdoorWidget::SetPlaceModeTarget(const InstanceID&, bool, bool, bool, bool) {
  engine::Pending("MoveOutdoorWidget");
}
void MoveOutdoorWidget::EnableOKButton(bool) {}
void MoveOutdoorWidget::CheckAndUpdateProductsList(const InstanceID&, bool, std::int32_t) {}
void MoveOutdoorWidget::Awake() {}
void MoveOutdoorWidget::OnBeginShrink() {}
void MoveOutdoorWidget::OnEndShrink() {}
