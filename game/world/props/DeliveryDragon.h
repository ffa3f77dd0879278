#pragma once

#include "engine/scene/Component.h"

#include <memory>

class BoatData;
class CreatureController;
class CreatureObject;

namespace engine {
class Animation;
}

// A boat as the town sees it. It waits at the delivery pot, takes off with a lemur when it is loaded, and lands with
// the lemur in time for its reward.
class DeliveryDragon final : public engine::Component {
 public:
  enum class DragonState { None, Idle, Ready, Start, End, Hidden };

  void SetActive(bool active);
  void Hide();

  void PlayIdle(bool noFade);
  void PlayArrive();
  // False when it is not at the pot.
  bool PlayReady();
  // For a boat that has left: whatever fits its times.
  void PlayDelivering(const BoatData& boat);
  void Stop();

  void Start() override;
  void OnDisable() override;

  DragonState state = DragonState::None;

 private:
  engine::Routine OnPlayReadyAndStart();
  engine::Routine OnArriveAndPlayIdle();
  engine::Routine FadeOut(engine::Ref<engine::SceneObject> dragon, int renderQueueOffset, float seconds);
  float LengthOf(const char* clip) const;
  void ShowVfx(bool idle, bool start, bool end);

  void SpawnLemur();
  void DespawnLemur();
  CreatureObject* Lemur() const;
  // It stands at the model's point of that name and plays its part.
  void DirectLemur(const char* point, const char* clip, bool isTurned);

  engine::Ref<engine::Animation> anim_;
  std::weak_ptr<CreatureController> lemurCtrl_;
};
