#pragma once

#include "game/characters/TownCharacter.h"

class NpcData;

// What the authors of a map note about an NPC. The game does not read it.
struct NpcToolData {
  std::int32_t id = 0;
  std::string waypointGroup;
  std::int32_t waypointLevel = 0;
};

// The character of an NPC. It moves as its NpcData says.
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

  // Both take the way of moving from the NpcData. ResetPosition() also puts the character at the position stored there.
  void ResetMove() override;
  void ResetPosition() override;
  // Only logs an error, because the agent decides whom its character follows.
  void Follow(engine::SceneObject* target) override;
  bool HasWaypoints() const override { return hasWaypoints_; }
  bool IsUsingObject() const { return false; }
  // Sends CHARACTER_SPAWNED if the agent has been given a new place since the last time.
  void NotifySpawn();

  // These do nothing: NPCs never fade.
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
