/*
 * Covers the old place, and later uncovers the new one, with either the curtain or the tip screen,
 * and switches the interface state and the sound along with it. `onFaded_` holds the one action
 * that is due when the current fade ends: BeginFade() replaces it, EndFade() takes it out and runs
 * it. FadeOut() comes before FadeIn(), which reads the mode stored there to pick the same cover.
 * After FadeIn() the object destroys itself, unless another fade has begun.
 */
#include "game/ui/framework/components/transition/UISceneTransition.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Debug.h"
#include "game/interaction/states/UIStateTransition.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/transition/SceneTransitionCurtain.h"
#include "game/ui/framework/components/transition/SceneTransitionTipScreen.h"
#include "game/world/sky/SkyManager.h"

#include <utility>

using SceneFXState = WidgetManager::SceneFXState;

static const engine::Declares<UISceneTransition> declaredUISceneTransition("UISceneTransition");

bool UISceneTransition::IsVisible = false;
bool UISceneTransition::IsFadingOut = false;
engine::Ref<UISceneTransition> UISceneTransition::Latest;

// Returns the key of the curtain's message, or an empty string if the tip screen is used.
static std::string_view CurtainMessage(SceneTransitionMode mode) {
  if (mode == SceneTransitionMode::Wait_EnterBuilding) return "Wait_EnterBuilding";
  if (mode == SceneTransitionMode::Wait_LeaveBuilding) return "Wait_LeaveBuilding";
  return {};
}

template <class State>
static void ChangeState() {
  UIManager::Instance().ChangeState(std::make_shared<State>());
}

void UISceneTransition::Awake() {
  // The object has to survive the change of scene between FadeOut() and FadeIn().
  object->KeepAcrossScenes();
  Latest = this;
  tipScreen = GetComponentInChildren<SceneTransitionTipScreen>(true);
  curtain = GetComponentInChildren<SceneTransitionCurtain>(true);
}

void UISceneTransition::BeginFade(GOAction<>::Pointer next) {
  // The new action is stored before the interrupted one ends, because the action of FadeIn()
  // checks `onFaded_` and would otherwise destroy this object. The state is set to Play last,
  // because the interrupted action may set it to Finish.
  auto interrupted = std::exchange(onFaded_, std::move(next));
  IsFadingOut = false;
  End(interrupted, false);
  WidgetManager::Instance().sceneFXState = SceneFXState::Play;
}

void UISceneTransition::EndFade(bool isSeen) {
  IsFadingOut = false;
  // Emptied before the action runs, so that it runs only once and FadeIn() does not mistake its
  // own action for a next transition.
  End(std::exchange(onFaded_, nullptr), isSeen);
}

void UISceneTransition::End(const GOAction<>::Pointer& next, bool isSeen) {
  if (!next) return;
  // An action whose fade was cut short loses its target, on which its OnLive part depends. The
  // OnAlways part does the tidying up.
  if (!isSeen) next->target = nullptr;
  next->Do();
}

GOAction<>::Pointer UISceneTransition::WhenFaded() {
  // The tip screen and the curtain each finish their last fade, even if the other has begun the next one meanwhile.
  return GOAction<>::New(object)->OnLive([this, fade = onFaded_] {
    if (fade == onFaded_) EndFade(true);
  });
}

void UISceneTransition::FadeOut(SceneTransitionMode mode) {
  ChangeState<UIStateTransitionPre>();
  SoundManager::Instance().StopAmbience();
  currentTransition = mode;
  BeginFade(GOAction<>::New(object)->OnLive([] { ChangeState<UIStateTransition>(); })->OnAlways([] {
    WidgetManager::Instance().sceneFXState = SceneFXState::Finish;
    IsVisible = true;
  }));
  // Set after BeginFade(), which resets it.
  IsFadingOut = true;
  if (std::string_view message = CurtainMessage(mode); !message.empty()) {
    curtain->FadeOut(StringUtil::GetUIString(message), WhenFaded());
  } else {
    tipScreen->FadeOut(WhenFaded());
  }
}

void UISceneTransition::FadeIn(Core::Action<> onFinishedFadeIn) {
  ChangeState<UIStateTransitionPost>();
  SkyManager::Instance().UpdateSky();
  SoundManager::Instance().PlayBgmAndAmbienceSound();
  auto seen = [onFinishedFadeIn] {
    DCon::Log("OnFinishFadeIn");
    if (onFinishedFadeIn) onFinishedFadeIn();
  };
  // Tested before `onFaded_` is read, because that member belongs to this object, which may be
  // gone by then.
  engine::Ref<engine::SceneObject> screen = object;
  BeginFade(GOAction<>::New(object)->OnLive(seen)->OnAlways([this, screen] {
    DCon::Log("OnFinish");
    if (screen && onFaded_) return;  // the next transition has begun and needs this object
    WidgetManager::Instance().sceneFXState = SceneFXState::Finish;
    if (screen) screen->Destroy();
  }));
  // Has to follow BeginFade(): if that interrupts a FadeOut(), the old action sets IsVisible to
  // true.
  IsVisible = false;
  CurtainMessage(currentTransition).empty() ? tipScreen->FadeIn(WhenFaded()) : curtain->FadeIn(WhenFaded());
}

// Covers the screen at once, without a fade, a change of state or an action at the end.
void UISceneTransition::Show() {
  tipScreen->Show();
  IsVisible = true;
}

void UISceneTransition::DestroyAll() { object->Destroy(); }

// If the player has left the game on the way, nothing is hidden any more.
void UISceneTransition::OnDestroy() {
  // Runs the pending action, so that the scene effect does not stay at Play. It may set IsVisible,
  // so the flag is cleared afterwards, and only by the latest object: an older one must not clear
  // it for its successor.
  EndFade(false);
  if (Latest == this) IsVisible = false;
}
