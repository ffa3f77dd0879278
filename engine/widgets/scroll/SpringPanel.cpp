/*
 * Moves a panel a share of the remaining way to its target in each frame. Begin() reuses or adds
 * the component and enables it, and Update() runs until less than half a point is left, then
 * disables it and calls onFinished.
 */
#include "engine/widgets/scroll/SpringPanel.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"

#include <cmath>
#include <utility>

namespace engine {

static const Declares<SpringPanel> declaredSpringPanel("SpringPanel", [](auto& type) {
  type.Field("target", &SpringPanel::target);
  type.Field("strength", &SpringPanel::strength);
});

// With strength 10 and a frame of 0.02 seconds, exp(-0.2) leaves about 82% of the distance.
// Exponents add up over frames, so the frame rate does not change the course.
float SpringRest(float strength, float seconds) { return std::exp(-strength * seconds); }

SpringPanel* SpringPanel::Begin(SceneObject* panel, const Vector3& target, float strength) {
  auto* spring = panel->GetComponent<SpringPanel>();
  if (!spring) spring = panel->AddComponent<SpringPanel>();
  spring->target = target;
  spring->strength = strength;
  // A reused spring may still hold the callback of an earlier movement.
  spring->onFinished = nullptr;
  spring->SetEnabled(true);
  return spring;
}

void SpringPanel::Update() {
  constexpr float kThere = 0.5f;  // points; at less than this the panel has arrived
  Vector3 before = object->LocalPosition();
  Vector3 after = target + (before - target) * SpringRest(strength, Clock::UnscaledDeltaTime());
  bool isThere = Distance(after, target) < kThere;
  if (isThere) after = target;
  object->SetLocalPosition(after);
  if (auto* panel = GetComponent<Panel>()) panel->SetClipOffset(panel->ClipOffset() - (after - before).XY());
  if (auto* view = GetComponent<ScrollView>()) view->UpdateScrollBars();
  if (!isThere) return;
  SetEnabled(false);
  // The callback runs last and from a local copy, so it can call Begin() and set a new onFinished
  // without losing either.
  if (auto finished = std::exchange(onFinished, nullptr)) finished();
}

}  // namespace engine
