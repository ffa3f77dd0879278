#include "engine/widgets/SpriteAnimation.h"

#include "engine/platform/Clock.h"

namespace engine {

void SpriteAnimation::Play() {
  isPlaying_ = true;
  frame_ = 0;
  shownFor_ = 0;
}

void SpriteAnimation::Update() {
  if (!isPlaying_ || framesPerSecond <= 0) return;
  shownFor_ += Clock::UnscaledDeltaTime();
  for (float each = 1 / framesPerSecond; isPlaying_ && shownFor_ >= each; shownFor_ -= each) {
    if (frame_ + 1 < static_cast<int>(frames.size())) {
      frame_++;
    } else if (loop && !frames.empty()) {
      frame_ = 0;
    } else {
      isPlaying_ = false;
    }
  }
}

}  // namespace engine
