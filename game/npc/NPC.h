#pragma once

#include "game/characters/TownCharacter.h"

class NpcData;

// What the authors of a map note about one of the townsfolk. The game does not read it.
struct NpcToolData {
  std::int32_t id = 0;
  std::string waypointGroup;
  std::int32_t waypointLevel = 0;
};

// The character of one of the townsfolk. It moves as its data says.
class NPC final : public TownCharacter {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  bool IsNPC() const override { return true; }
  void SetNpcData(std::shared_ptr<NpcData> data) { npcData = std::move(data); }
  const std::shared_ptr<NpcData>& GetNpcData() const { return npcData; }

  // Takes the way of moving from its data; the second one also goes back to the place that is noted there.
  void ResetMove() override;
  void ResetPosition() override;
  // Its agent decides whom it follows.
  void Follow(engine::SceneObject* target) override;
  bool HasWaypoints() const override { return hasWaypoints_; }
  bool IsUsingObject() const { return false; }
  // Tells the world that it is where its agent wanted it.
  void NotifySpawn();

  // Townsfolk never fade.
  void EnableAlpha() {}
  void DisableAlpha() {}

  std::shared_ptr<NpcData> npcData;
  NpcToolData toolData;
  bool lookAtPlayer = false, stepAwayFromPlayer = false;

 private:
  void OnSpawned() override;
  void OnTargetReached() override;
  void TakeMoveMode();
  void OnScenePreparing(const EventBase& event);
  void OnDialog(bool opens);

  bool hasWaypoints_ = false;
};
