#pragma once

#include "game/world/play/TraitPropFX.h"

// Base of the effects that answer a touch. PropFXManager never starts them, and a touch while they play is ignored.
class TraitPropFXTouch : public TraitPropFX {
 public:
  void OnLoadPool() override { globalCoordination = false; }
  // Resets `playing`, because the queued Stop() is dropped with the queue.
  void OnFreePool() override;
  void Play() override;
  void Stop() override;
  bool IsPlaying() const { return playing; }

  engine::Ref<engine::Animation> anim;

 protected:
  bool playing = false;

 private:
  virtual void Answer() = 0;
};
