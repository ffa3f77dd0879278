#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>

class SceneTransitionCurtain;
class SceneTransitionTipScreen;

// Where the player is going. This decides what hides the change of scenes: a curtain for houses and buildings, the tip
// screen for everything else.
enum class SceneTransitionMode : std::int32_t {
  None = 0,
  Wait_Load = 1,
  Wait_EnterBuilding = 2,
  Wait_LeaveBuilding = 3,
  Wait_VisitTown = 4
};

// Hides the old place while the new one is loading. This object outlives the scenes and is destroyed when the new place
// is visible. During a fade, the widget manager's sceneFXState is Play. That state also ends if this object is
// destroyed during the fade.
class UISceneTransition final : public engine::Component {
 public:
  void FadeOut(SceneTransitionMode mode);
  // Uncovers the new place with the same effect that has hidden the old one.
  void FadeIn(Core::Action<> onFinishedFadeIn);
  // Shows the tip screen without a fade.
  void Show();
  void DestroyAll();

  // Whether the place is hidden: true from the end of a fade-out, or from Show(), until the next fade-in or until this
  // object is destroyed.
  static bool IsVisible;
  // Whether the place is being hidden.
  static bool IsFadingOut;
  // The latest transition, or nullptr. Kept here because many frames need it, and a search would go through the whole
  // town.
  static engine::Ref<UISceneTransition> Latest;

  void Awake() override;
  void OnDestroy() override;

 private:
  void BeginFade(GOAction<>::Pointer next);
  // Runs the callback of the fade. If `isSeen` is false, only the part runs that is always necessary.
  void EndFade(bool isSeen);
  static void End(const GOAction<>::Pointer& next, bool isSeen);
  GOAction<>::Pointer WhenFaded();

  engine::Ref<SceneTransitionTipScreen> tipScreen;
  engine::Ref<SceneTransitionCurtain> curtain;
  SceneTransitionMode currentTransition = SceneTransitionMode::None;
  GOAction<>::Pointer onFaded_;  // callback of the running fade
};
