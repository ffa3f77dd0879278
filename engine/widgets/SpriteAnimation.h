#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace engine {

class Sprite;

// Shows several pictures on a sprite, one after the other. Uses real time, so it also runs while game time stands
// still.
class SpriteAnimation final : public Component {
 public:
  void Play();  // starts at the first picture
  void Pause() { isPlaying_ = false; }
  bool IsPlaying() const { return isPlaying_; }
  int CurrentFrame() const { return frame_; }
  void ResetToBeginning();

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  // Names of the pictures in the atlas of the sprite on the same object. If empty, all pictures are used whose names
  // begin with `prefix`.
  std::vector<std::string> frames;
  std::string prefix;
  float framesPerSecond = 30;
  bool loop = true;

 private:
  void Show();

  Ref<Sprite> sprite_;
  bool isPlaying_ = true;
  int frame_ = 0;
  float shownFor_ = 0;  // seconds for which the current picture has been shown
};

}  // namespace engine
