/*
 * Offers a widget's messages as streams. Each message has a pair of methods that share one field:
 * the AsObservable method creates the stream through Made(), and the Raised method sends into it
 * through Tell(). On destruction the existing streams complete, so that subscribers learn that
 * nothing more will come.
 */
#pragma once

#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"

#include <optional>

// Turns the messages that a widget sends to its object into streams. Each stream is created when it is first asked for,
// and completes when the widget is destroyed.
class TObservableWidgetEventTrigger final : public engine::Component {
 public:
  using UnitStream = std::optional<engine::Stream<>>;

  engine::Observable<engine::Unit> OnShowAsObservable() { return Made(onShow); }
  engine::Observable<engine::Unit> OnHideAsObservable() { return Made(onHide); }
  engine::Observable<engine::Unit> OnBeginExpandAsObservable() { return Made(onBeginExpand); }
  engine::Observable<engine::Unit> OnEndExpandAsObservable() { return Made(onEndExpand); }
  engine::Observable<engine::Unit> OnBeginShrinkAsObservable() { return Made(onBeginShrink); }
  engine::Observable<engine::Unit> OnEndShrinkAsObservable() { return Made(onEndShrink); }
  engine::Observable<engine::Unit> OnUpdateViewAsObservable() { return Made(onUpdateView); }

  // These are called by the names registered in the .cpp file, so renaming one means changing its
  // string as well.
  void OnShowRaised() { Tell(onShow); }
  void OnHideRaised() { Tell(onHide); }
  void OnBeginExpandRaised() { Tell(onBeginExpand); }
  void OnEndExpandRaised() { Tell(onEndExpand); }
  void OnBeginShrinkRaised() { Tell(onBeginShrink); }
  void OnEndShrinkRaised() { Tell(onEndShrink); }
  void OnUpdateViewRaised() { Tell(onUpdateView); }

  void OnDestroy() override { RaiseOnCompletedOnDestroy(); }
  void RaiseOnCompletedOnDestroy();

  // Empty until somebody asks, so an unused message costs only a test in Tell().
  UnitStream onShow, onHide, onBeginExpand, onEndExpand, onBeginShrink, onEndShrink, onUpdateView;

 private:
  static engine::Observable<engine::Unit> Made(UnitStream& stream);
  static void Tell(UnitStream& stream);
};
