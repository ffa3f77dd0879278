#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>

class SceneTransitionCurtain;
class SceneTransitionTipScreen;

// Where the player is going, which decides what hides the way there: a curtain for houses and buildings, a picture with
// a tip for everything else.
enum class SceneTransitionMode : std::int32_t {
  None = 0,
  Wait_Load = 1,
  Wait_EnterBuilding = 2,
  Wait_LeaveBuilding = 3,
  Wait_VisitTown = 4
};

// Hides a place while it gives way to another. It outlives the scenes, and is gone once the new place is seen. While it
// fades, the widget manager's scene effect plays; that ends even when this is destroyed on the way.
class UISceneTransition final : public engine::Component {
 public:
  void FadeOut(SceneTransitionMode mode);
  // Shows the new place, in the way in which the last one was hidden.
  void FadeIn(Core::Action<> onFinishedFadeIn);
  // The tip screen at once.
  void Show();
  void DestroyAll();
  bool IsFadingOut() const { return isFadingOut_; }

  // The place is hidden: from the end of a fade-out until the next fade-in.
  static bool IsVisible;
  // The latest one, which is asked for in many frames: a search would go through the whole town.
  static engine::Ref<UISceneTransition> Latest;

  void Awake() override;
  void OnDestroy() override { EndFade(false); }

 private:
  void BeginFade(GOAction<>::Pointer next);
  // Does what follows: all of it, or what has to be done when nothing is to be seen of it any more.
  void EndFade(bool isSeen);
  static void End(const GOAction<>::Pointer& next, bool isSeen);
  GOAction<>::Pointer WhenFaded();

  engine::Ref<SceneTransitionTipScreen> tipScreen;
  engine::Ref<SceneTransitionCurtain> curtain;
  SceneTransitionMode currentTransition = SceneTransitionMode::None;
  GOAction<>::Pointer onFaded_;  // while it fades
  bool isFadingOut_ = false;
};
