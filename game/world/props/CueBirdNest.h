#pragma once

#include "engine/scene/Component.h"

#include <memory>

class CreatureController;
class CreatureObject;

// Where a bird sits that tells of news at a building or a prop. It starts up once when the player comes near, and flies
// off when the news is old.
class CueBirdNest final : public engine::Component {
 public:
  static constexpr int TagIdle = 1, TagAlarm = 2, TagFlyout = 3;

  bool HasBird() const { return Bird() != nullptr; }
  void AppearBird(engine::SceneObject* nestPoint) { SpawnBird(nestPoint); }
  void SpawnBird(engine::SceneObject* nestPoint);
  // The nest is empty at once; the bird finishes its flight by itself.
  void DisappearBird();

  void Update() override;
  void OnDestroy() override;

 private:
  CreatureObject* Bird() const;

  static engine::Routine BirdIdle(engine::Ref<CreatureObject> bird);
  static engine::Routine BirdAlarm(engine::Ref<CreatureObject> bird);
  static engine::Routine BirdFlyOut(std::weak_ptr<CreatureController> controller);

  std::weak_ptr<CreatureController> currentBird_;
  double lastWatchedAt_ = 0;  // real time
};
