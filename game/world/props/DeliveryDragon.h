#pragma once

#include "engine/scene/Component.h"

#include <memory>

class BoatData;
class CreatureController;
class CreatureObject;

namespace engine {
class Animation;
}

// Shows a boat in the town, in the form of a dragon. It waits at the delivery pot, takes off with a lemur when the boat
// is loaded, and lands with the lemur in time for the reward.
class DeliveryDragon final : public engine::Component {
 public:
  enum class DragonState { None, Idle, Ready, Start, End, Hidden };

  void SetActive(bool active);
  void Hide();

  void PlayIdle(bool noFade);
  void PlayArrive();
  // Starts the take-off. Returns false if the dragon has already begun its trip.
  bool PlayReady();
  // Call this for a boat that has left. Shows the dragon as the boat's times say: taking off, away, landing or waiting.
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
  // Puts the lemur at the point of the dragon's model with this name, and plays the clip.
  void DirectLemur(const char* point, const char* clip, bool isTurned);

  engine::Ref<engine::Animation> anim_;
  std::weak_ptr<CreatureController> lemurCtrl_;
};
