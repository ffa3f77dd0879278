/*
 * Carries out at most one requested transition per call of UpdateWidgetState. A request waits in
 * reqState; BeginShrink or BeginExpand consumes it, moves currentState to the matching progress
 * state, runs the hooks and then starts the subclass's animation.
 */
#include "game/ui/framework/layouts/PopupLayout.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/components/placement/TFollowObject.h"

#include <utility>

void PopupLayout::UpdateWidgetState() {
  // A request made while the view is expanding is left in reqState and carried out by a later
  // call.
  if (currentState == WidgetState::Undefined || currentState == WidgetState::ExpandProgress) return;
  if (reqState == WidgetState::Shrinked) {
    BeginShrink();
  } else if (reqState == WidgetState::Expanded) {
    BeginExpand();
  } else if (currentState == WidgetState::Expanded) {
    OnUpdateState();
  }
  // Tested after the requests, so a shrunken widget that has just been asked to expand is in
  // ExpandProgress here and is not destroyed.
  if (currentState != WidgetState::Shrinked || !autoDestruct) return;
  Release();
  object->Destroy();
}

void PopupLayout::BeginShrink() {
  currentState = WidgetState::ShrinkProgress;
  reqState = WidgetState::Undefined;
  OnBeginShrink();
  object->SendMessage("OnBeginShrinkRaised");
  if (currentState != WidgetState::ShrinkProgress) return;  // a receiver of the message has opened the widget again
  shrinkTweenID = PlayShrink();
}

void PopupLayout::BeginExpand() {
  currentState = WidgetState::ExpandProgress;
  reqState = WidgetState::Undefined;
  object->SetActive(true);
  if (attachTarget) {
    if (auto* follow = GetComponent<TFollowObject>()) {
      follow->SetTarget(attachTarget.Get());
    } else {
      engine::LogError("{} is shown at a target and has no TFollowObject", object->Name());
    }
  }
  viewTransform->SetActive(true);
  // If a hook fails, the view opens with what it has. Otherwise it could never be closed or opened again.
  auto call = [this](auto hook) {
    try {
      hook();
    } catch (...) {
      engine::LogException("the contents of " + object->Name());
    }
  };
  call([this] {
    // The flag is set before the call, so a setup that throws is not repeated at the next opening.
    // viewIsDirty stays true in that case, so the update is tried again.
    if (!std::exchange(viewInitialized, true)) OnSetupView();
    if (!viewIsDirty) return;
    OnUpdateView();
    RaiseUpdateView();
    viewIsDirty = false;
  });
  PoseForExpand();
  call([this] { OnBeginExpand(); });
  object->SendMessage("OnBeginExpandRaised");
  PlayExpand();
}
