#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace engine {

// Shows the pictures of a sprite one after the other. (The beginning of it: the sprite itself comes with the toolkit.)
class SpriteAnimation final : public Component {
 public:
  void Play();  // from the first picture
  void Pause() { isPlaying_ = false; }
  bool IsPlaying() const { return isPlaying_; }
  int CurrentFrame() const { return frame_; }

  void Update() override;

  std::vector<std::string> frames;
  float framesPerSecond = 30;
  bool loop = true;

 private:
  bool isPlaying_ = true;
  int frame_ = 0;
  float shownFor_ = 0;  // seconds since the current picture came
};

}  // namespace engine
