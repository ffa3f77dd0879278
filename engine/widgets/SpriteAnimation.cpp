/*
 * Steps through a list of picture names and writes the current one into the sprite on the same
 * object. Update() counts real time and moves frame_, and Show() passes the name on. Awake() has
 * to find the sprite first, because Show() does nothing without it.
 */
#include "engine/widgets/SpriteAnimation.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"

namespace engine {

static const Declares<SpriteAnimation> declaredSpriteAnimation("SpriteAnimation", [](auto& type) {
  type.Field("frames", &SpriteAnimation::frames);
  type.Field("prefix", &SpriteAnimation::prefix);
  type.Field("framesPerSecond", &SpriteAnimation::framesPerSecond);
  type.Field("loop", &SpriteAnimation::loop);
  type.Operation("Play", &SpriteAnimation::Play);
  type.Operation("Pause", &SpriteAnimation::Pause);
  type.Operation("ResetToBeginning", &SpriteAnimation::ResetToBeginning);
});

void SpriteAnimation::Awake() {
  sprite_ = GetComponent<Sprite>();
  if (frames.empty() && sprite_ && sprite_->atlas) frames = sprite_->atlas->Names(prefix);
}

void SpriteAnimation::OnEnable() { Show(); }

void SpriteAnimation::Play() {
  isPlaying_ = true;
  ResetToBeginning();
}

void SpriteAnimation::ResetToBeginning() {
  frame_ = 0;
  shownFor_ = 0;
  Show();
}

void SpriteAnimation::Show() {
  if (sprite_ && frame_ < static_cast<int>(frames.size()))
    sprite_->spriteName = frames[static_cast<std::size_t>(frame_)];
}

void SpriteAnimation::Update() {
  if (!isPlaying_ || framesPerSecond <= 0) return;
  int before = frame_;
  shownFor_ += Clock::UnscaledDeltaTime();
  // At 30 pictures per second each lasts 1/30 s, so an update after 0.11 s moves on by three. The
  // remainder stays in shownFor_, so the speed does not depend on the update rate.
  for (float each = 1 / framesPerSecond; isPlaying_ && shownFor_ >= each; shownFor_ -= each) {
    if (frame_ + 1 < static_cast<int>(frames.size())) {
      frame_++;
    } else if (loop && !frames.empty()) {
      frame_ = 0;
    } else {
      isPlaying_ = false;
    }
  }
  if (frame_ != before) Show();
}

}  // namespace engine
