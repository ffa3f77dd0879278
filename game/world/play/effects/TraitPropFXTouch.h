#pragma once

#include "game/world/play/TraitPropFX.h"

// What the effects have in common that answer a touch: they take no turns, and a touch while they play is lost.
class TraitPropFXTouch : public TraitPropFX {
 public:
  void OnLoadPool() override { globalCoordination = false; }
  // The stop that was queued is dropped with the queue.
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
