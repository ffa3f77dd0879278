/*
 * Ties a tooltip to a scene object: opening it records the object's screen position, and later
 * state updates compare the current position with that record and hide the tooltip once they
 * differ by more than 10 pixels.
 */
#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include "engine/render/camera/Camera.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"

using engine::Vector3;

void TargetTooltip::Open(engine::SceneObject* newTarget) {
  SetupViewTransform(object->Find("Child"));
  target = newTarget;
  if (target) targetPos = FindTargetPos();
  Expand(nullptr);
}

Vector3 TargetTooltip::FindTargetPos() const {
  return WidgetManager::Instance().GetCamera()->WorldToScreen(target->Position());
}

void TargetTooltip::OnUpdateState() {
  constexpr float kPixels = 10;
  // The target is tested before its position is taken, because FindTargetPos dereferences it.
  if (!target || !target->IsActive() || Distance(FindTargetPos(), targetPos) > kPixels) Hide();
}

void TargetTooltip::PlaceBesideTarget(int width, int height) {
  object->SetPosition(Vector3(GUIUtil::GetOptimalPosition(target.Get(), width, height)));
}

void TargetTooltip::Write(std::string_view path, const std::string& text) const {
  viewTransform->At<engine::Label>(path)->text = text;
}
