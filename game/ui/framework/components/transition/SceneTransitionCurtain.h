#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <string>
#include <vector>

namespace engine {
class CanvasImage;
class Label;
class Material;
class Sprite;
}  // namespace engine

// A black curtain with a round hole. The hole closes over the old place and opens on the new one. While it is closed,
// the curtain shows a message and a waiting animation.
class SceneTransitionCurtain final : public engine::Component {
 public:
  static constexpr float FadeSpeed = 1;      // change of the radius per second; twice as fast outside of the screen
  static constexpr float SafeRadius = 1.5f;  // radius at which the hole is open
  static constexpr float VisibleRadius = 1;  // radius at which the hole reaches the edges of the screen

  std::vector<std::string> loadingSprites;  // names of the waiting animation's pictures

  void FadeOut(std::string newMessage, GOAction<>::Pointer onFinish);
  void FadeIn(GOAction<>::Pointer onFinish);
  // True from the start of FadeOut until the end of FadeIn.
  bool IsPlaying() const { return isPlaying; }
  void ShowProgress();
  void HideProgress();

  void Awake() override;
  void Update() override;

 private:
  using Fade = engine::Routine (SceneTransitionCurtain::*)(GOAction<>::Pointer);
  void Begin(Fade fade, GOAction<>::Pointer onFinish);
  void PrepareImage();
  engine::Routine Close(GOAction<>::Pointer onFinish);
  engine::Routine Open(GOAction<>::Pointer onFinish);
  engine::Routine SwitchProgressOff();
  void FadeProgress(float alpha);
  void UpdateSprite();
  void UpdateText();

  engine::Ref<engine::CanvasImage> image;
  std::shared_ptr<engine::Material> material;
  engine::Ref<engine::SceneObject> progress;
  engine::Ref<engine::Sprite> loadingSprite;
  engine::Ref<engine::Label> loadingText, ellipsisText;
  bool isPlaying = false;
  std::string message;
  // Next picture and next number of dots, and the game times at which they are due.
  int spriteIndex = 0, textIndex = 0;
  double nextSpriteTime = 0, nextTextTime = 0;
  engine::RoutineHandle switchingOff_;
};
