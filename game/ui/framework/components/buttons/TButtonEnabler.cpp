/*
 * Carries the switch enableButton over to the buttons, captions and colliders of `target`. Other
 * code only sets the field; Update compares it with isEnabled, the state applied last, and acts on
 * a difference.
 */
#include "game/ui/framework/components/buttons/TButtonEnabler.h"

#include "engine/physics/Collider2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "game/ui/framework/components/buttons/TButtonText.h"

static const engine::Declares<TButtonEnabler> declaredTButtonEnabler("TButtonEnabler", [](auto& type) {
  type.Field("target", &TButtonEnabler::target);
  type.Field("applyToChildren", &TButtonEnabler::applyToChildren);
  type.Field("enableButton", &TButtonEnabler::enableButton);
});

// The colliders of an enabled button are enabled again every kRepeat seconds, because screens also disable single
// colliders.
constexpr double kRepeat = 0.5;

// Calls `action` for the object and for the active objects below it.
template <class F>
static void ForEachActive(engine::SceneObject* object, const F& action) {
  // The starting object gets the action even if it is inactive. An inactive child is skipped
  // together with everything below it.
  action(object);
  for (auto* child = object->FirstChild(); child; child = child->NextSibling()) {
    if (child->IsActiveSelf()) ForEachActive(child, action);
  }
}

void TButtonEnabler::UpdateButtons(bool flag) {
  if (!target) return;
  ForEachActive(target.Get(), [&](engine::SceneObject* part) {
    // applyToChildren limits only buttons and captions; the colliders below the target follow the
    // flag either way.
    if (applyToChildren || part == target) {
      if (auto* button = part->GetComponent<engine::Button>()) button->SetEnabled(flag);
      if (auto* caption = part->GetComponent<TButtonText>()) caption->SetIsEnabled(flag);
    }
    bool scrolls = part->GetComponent<engine::DragScrollView>();
    // The collider of a scroll view stays enabled, so a list can still be dragged while its
    // buttons are disabled.
    if (auto* collider = part->GetComponent<engine::Collider2D>()) collider->SetEnabled(flag || scrolls);
  });
}

void TButtonEnabler::Start() {
  if (!target) target = object;
  isEnabled = enableButton;
  UpdateButtons(isEnabled);
}

void TButtonEnabler::Update() {
  if (!target) return;
  double now = engine::Clock::RealTime();
  if (isEnabled != enableButton) {
    isEnabled = enableButton;
    UpdateButtons(isEnabled);
  } else if (isEnabled && now - lastUpdateTime > kRepeat) {
    // Only the enabled state is repeated. After a repeat at 10.0 s, the next comes in the first
    // frame later than 10.5 s.
    UpdateButtons(true);
    lastUpdateTime = now;
  }
}
