/*
 * Animates a view by tweening its local scale along two loaded curves, and decides where the
 * player lands when it closes. OnSetupViewTransform has to run before the poses and animations,
 * since it loads both curves and derives the starting scale from the first. Each tween reports its
 * end through CompleteExpand or CompleteShrink. CloseOrBack and the maintenance methods leave the
 * view through UIManager instead of starting the shrinking themselves.
 */
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"

#include <algorithm>

namespace Tweens = engine::Tweens;

static const engine::Declares<PopupBaseType1, WidgetBaseEx> declaredPopupBaseType1("PopupBaseType1", [](auto& type) {
  type.Field("expandDuration", &PopupBaseType1::expandDuration);
  type.Field("shrinkDuration", &PopupBaseType1::shrinkDuration);
});

namespace {

// Pairs of views: closing `current` returns to `previous` if it was opened from there.
constexpr struct {
  std::string_view current, previous;
} _returnPairTable[] = {
    {"FAQ Widget", "Roulette/RouletteWidget"},
    {"NewAllShop Widget", "Roulette/RouletteWidget"},
    {"Roulette/RoulettePerViewWidget", "Roulette/RouletteWidget"},
};

}  // namespace

void PopupBaseType1::OnSetupViewTransform() {
  expandCurve = TAnimationCurve::Load("AnimCurves/PopupExpandScale");
  shrinkCurve = TAnimationCurve::Load("AnimCurves/PopupShrinkScale");
  // The curve's value at time 0 scales all three axes, so a curve that begins at 0.5 poses the
  // view at half its size.
  initialScale = engine::Vector3::One() * expandCurve.At(0);
  viewTransform->SetLocalScale(initialScale);
}

void PopupBaseType1::PoseForExpand() { viewTransform->SetLocalScale(initialScale); }

void PopupBaseType1::PlayExpand() {
  Tweens::Scale(viewTransform.Get(), engine::Vector3::One(), expandDuration).Ease(expandCurve).OnComplete([this] {
    CompleteExpand();
  });
}

int PopupBaseType1::PlayShrink() {
  // The tween runs from 0 to 1, so the eased value is itself the scale. The curve therefore has to
  // fall, for example from 1 to 0, for the view to shrink.
  auto scale = [this](float value) { viewTransform->SetLocalScale(engine::Vector3::One() * value); };
  return Tweens::Value(viewTransform.Get(), 0, 1, shrinkDuration, scale)
      .Ease(shrinkCurve)
      .OnComplete([this] { CompleteShrink(); })
      .Id();
}

void PopupBaseType1::CloseOrBack() {
  if (!IsExpanded()) return;  // otherwise a second touch would also close the previous view
  UIManager& ui = UIManager::Instance();
  std::string current = ui.CurrentViewWidgetID(), previous = ui.BeforeViewWidgetID();
  // Both names have to match: "FAQ Widget" opened from any view other than the roulette leads to
  // the basic state.
  bool leadsBack = std::any_of(std::begin(_returnPairTable), std::end(_returnPairTable),
                               [&](auto& pair) { return pair.current == current && pair.previous == previous; });
  DCon::Log("From {} to {}: {}", current, previous, leadsBack);
  leadsBack ? ui.ChangeToGUIView(previous, GUIViewOption::Default, {}) : ui.ChangeToBasicState();
}

void PopupBaseType1::UnderMaintenanceBreak(bool maintenanceMode) {
  // Stored before the call, because the overload without a parameter returns at once while the
  // flag is false.
  _isMaintenanceMode = maintenanceMode;
  UnderMaintenanceBreak();
}

void PopupBaseType1::UnderMaintenanceBreak() {
  if (!_isMaintenanceMode) return;
  UIManager::Instance().ChangeToBasicState();
  WidgetManager::Instance().CheckMessagePopUp("Roulette_Maintenance", true);
}
