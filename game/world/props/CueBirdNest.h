#pragma once

#include "engine/scene/Component.h"

#include <memory>

class CreatureController;
class CreatureObject;

// The nest of a bird that tells the player of news at a building or a prop. The bird is startled once when the player
// comes near, and flies away when the news is old.
class CueBirdNest final : public engine::Component {
 public:
  static constexpr int TagIdle = 1, TagAlarm = 2, TagFlyout = 3;

  bool HasBird() const { return Bird() != nullptr; }
  void AppearBird(engine::SceneObject* nestPoint) { SpawnBird(nestPoint); }
  void SpawnBird(engine::SceneObject* nestPoint);
  // After this call HasBird() is false, while the bird still finishes its flight.
  void DisappearBird();

  void Update() override;
  void OnDestroy() override;

 private:
  CreatureObject* Bird() const;

  static engine::Routine BirdIdle(engine::Ref<CreatureObject> bird);
  static engine::Routine BirdAlarm(engine::Ref<CreatureObject> bird);
  static engine::Routine BirdFlyOut(std::weak_ptr<CreatureController> controller);

  std::weak_ptr<CreatureController> currentBird_;
  double lastWatchedAt_ = 0;  // when the bird last looked for the player, in real time
};
