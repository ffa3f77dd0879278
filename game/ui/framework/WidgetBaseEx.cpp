/*
 * Takes a widget's view through shrunk, expanding, expanded and shrinking. Expand and Shrink note
 * the wanted state in reqState and call UpdateWidgetState, which subclasses override to carry it
 * out. CompleteExpand and CompleteShrink then settle currentState, notify the object and call
 * UpdateWidgetState again, so that a request made during the animation is taken up. The back
 * screen follows the same cycle through the begin-expand and begin-shrink events.
 */
#include "game/ui/framework/WidgetBaseEx.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/foundation/scene/GOAction.h"
#include "game/interaction/states/UIStateGUIView.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

#include <utility>

static const engine::Declares<WidgetBaseEx, WidgetBase> declaredWidgetBaseEx("WidgetBaseEx");

// Sets whether the widget receives the back key. Shrunk widgets must not, although their objects stay active.
static void TakeBackKey(const WidgetBaseEx& widget, bool takes) {
  if (auto* navigation = widget.GetComponent<TBackNavigation>()) navigation->SetEnabled(takes);
}

void WidgetBaseEx::Update() {
  if (viewTransform) return UpdateWidgetState();
  // The widget has no view because its set-up failed, which is in the log. Removes the widget, whose remains would
  // block the screen.
  if (reqState != WidgetState::Expanded || ID.empty()) return;
  // Compared before the widget is taken down, because the answer is still needed after Destroy.
  bool isView = UIStateGUIView::CurrentWidgetID == ID;
  Release();
  object->Destroy();
  if (isView) UIManager::Instance().ChangeToBasicState();
}

void WidgetBaseEx::ForceHide() {
  // Shrink destroys an inactive autoDestruct widget at once. The reference is then empty, and no
  // member may be touched.
  engine::Ref<WidgetBaseEx> self(this);
  Shrink();
  if (!self || currentState != WidgetState::ShrinkProgress) return;
  engine::Tweens::Cancel(shrinkTweenID);
  CompleteShrink();
}

void WidgetBaseEx::SetupViewTransform(engine::SceneObject* view) {
  viewTransform = view;
  currentState = WidgetState::Shrinked;
  view->SetActive(false);
  viewIsDirty = true;
  OnSetupViewTransform();
}

void WidgetBaseEx::Expand(engine::SceneObject* target) {
  // The widget must not be destroyed by a shrink that only prepares the new expand.
  bool destructs = std::exchange(autoDestruct, false);
  // An open view is closed first and its shrink animation cut short, so the hide messages go out
  // before the view opens for the new target.
  if (currentState == WidgetState::Expanded || currentState == WidgetState::ExpandProgress) Shrink();
  if (shrinkTweenID != 0) {
    engine::Tweens::Cancel(shrinkTweenID);
    CompleteShrink();
  }
  autoDestruct = destructs;

  TakeBackKey(*this, true);
  attachTarget = target;
  reqState = WidgetState::Expanded;
  viewIsDirty = true;
  if (viewTransform) UpdateWidgetState();
}

void WidgetBaseEx::Shrink() {
  if (!object->IsActive()) {
    // An inactive object skips the animation and the hide hooks, so the state, subscriptions and
    // tween are reset by hand.
    reqState = WidgetState::Undefined;
    currentState = WidgetState::Shrinked;
    whileShown.Clear();
    engine::Tweens::Cancel(std::exchange(shrinkTweenID, 0));
    if (viewTransform) viewTransform->SetActive(false);
    if (!autoDestruct) return;
    Release();
    object->DestroyNow();
  } else if (currentState == WidgetState::Shrinked || currentState == WidgetState::ShrinkProgress) {
    // Withdraws an expand that is still waiting, for example one requested while the view was
    // shrinking.
    reqState = WidgetState::Undefined;
  } else {
    reqState = WidgetState::Shrinked;
    UpdateWidgetState();
  }
}

void WidgetBaseEx::CloseView() {
  if (IsExpanded()) UIManager::Instance().ChangeToBasicState();
}

bool WidgetBaseEx::IsExpanded() const {
  // A pending request counts as not expanded, so CloseView does nothing once a shrink has been
  // requested.
  if (reqState != WidgetState::Undefined) return false;
  return currentState == WidgetState::Expanded || currentState == WidgetState::ExpandProgress;
}

void WidgetBaseEx::CompleteExpand() {
  if (currentState != WidgetState::ExpandProgress) return;
  if (viewTransform) viewTransform->SetLocalScale(engine::Vector3::One());
  currentState = WidgetState::Expanded;
  OnEndExpand();
  object->SendMessage("OnEndExpandRaised");
  RaiseShow();
  // Carries out a request that arrived during the animation or from one of the receivers above.
  UpdateWidgetState();
}

void WidgetBaseEx::CompleteShrink() {
  shrinkTweenID = 0;
  if (currentState != WidgetState::ShrinkProgress) return;
  currentState = WidgetState::Shrinked;
  if (viewTransform) viewTransform->SetActive(false);
  // With an expand waiting, the widget keeps the back key, which Expand has already given it.
  if (reqState != WidgetState::Expanded) TakeBackKey(*this, false);
  OnEndShrink();
  object->SendMessage("OnEndShrinkRaised");
  RaiseHide();
  UpdateWidgetState();
}

void WidgetBaseEx::UseBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground) {
  UseBackscreen({panel, std::move(touchHandler), dimBackground, false});
}

void WidgetBaseEx::UseOverlayBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground) {
  UseBackscreen({panel, std::move(touchHandler), dimBackground, true});
}

void WidgetBaseEx::UseBackscreen(BackscreenUse use) {
  backscreen_ = std::move(use);
  // Subscribes only once. Later calls just replace the settings, which are read at the next
  // expand.
  if (std::exchange(watchesBackscreen_, true)) return;
  using namespace ObservableTriggerExtensions;
  OnBeginExpandAsObservable(this).Subscribe([this] { RaiseBackscreen(); }).EndWith(this);
  OnBeginShrinkAsObservable(this).Subscribe([this] { LowerBackscreen(); }).EndWith(this);
}

void WidgetBaseEx::RaiseBackscreen() {
  // Lowers the old back screen while raised_ still holds the settings it was shown with.
  LowerBackscreen();
  if (!backscreen_.panel) return;
  backscreenActive = true;
  raised_ = backscreen_;
  auto onTouch = GOAction<>::New(object)->OnLive(raised_.touchHandler);
  auto& manager = WidgetManager::Instance();
  raised_.isOverlay ? manager.ShowOverlayBackscreen(raised_.panel.Get(), onTouch, raised_.dimBackground)
                    : manager.ShowBackscreen(raised_.panel.Get(), onTouch, raised_.dimBackground);
  // Keeps one disable handler pending at a time. The handler clears the flag, so the next raise
  // registers a new one.
  if (std::exchange(lowersWhenDisabled_, true)) return;
  AtDisable([this] {
    lowersWhenDisabled_ = false;
    LowerBackscreen();
  });
}

void WidgetBaseEx::LowerBackscreen() {
  // Clearing the flag here makes a second call harmless, such as a disable after a shrink.
  if (!std::exchange(backscreenActive, false) || !raised_.panel) return;
  auto& manager = WidgetManager::Instance();
  raised_.isOverlay ? manager.HideOverlayBackscreen(raised_.panel.Get()) : manager.HideBackscreen(raised_.panel.Get());
}
