#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace engine {

class Sprite;

// Shows the pictures of a sprite one after the other. Goes by real time, also while game time stands still.
class SpriteAnimation final : public Component {
 public:
  void Play();  // from the first picture
  void Pause() { isPlaying_ = false; }
  bool IsPlaying() const { return isPlaying_; }
  int CurrentFrame() const { return frame_; }
  void ResetToBeginning();

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  // Names in the atlas of the sprite on the same object. Without any, all whose names begin with the prefix.
  std::vector<std::string> frames;
  std::string prefix;
  float framesPerSecond = 30;
  bool loop = true;

 private:
  void Show();

  Ref<Sprite> sprite_;
  bool isPlaying_ = true;
  int frame_ = 0;
  float shownFor_ = 0;  // seconds since the current picture came
};

}  // namespace engine
