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

// A black curtain with a round hole that closes over the place that is left and opens on the new one. While it is
// closed, it says what is awaited.
class SceneTransitionCurtain final : public engine::Component {
 public:
  static constexpr float FadeSpeed = 1;      // of the radius, in a second; outside of the screen it moves twice as fast
  static constexpr float SafeRadius = 1.5f;  // open
  static constexpr float VisibleRadius = 1;  // reaches the edges of the screen

  std::vector<std::string> loadingSprites;  // the pictures of the waiting animation, by name

  void FadeOut(std::string newMessage, GOAction<>::Pointer onFinish);
  void FadeIn(GOAction<>::Pointer onFinish);
  // From the start of a fade to the end of a fade-in.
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
  // The next picture and the next number of dots, and when they are due in game time.
  int spriteIndex = 0, textIndex = 0;
  double nextSpriteTime = 0, nextTextTime = 0;
  engine::RoutineHandle switchingOff_;
};
