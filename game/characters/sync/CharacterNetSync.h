#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/core/events/EventListener.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class CharacterBase;

// Tells the other players in the town what the player's character does: where it has appeared, where it is going, and
// which way it has turned. They are told the end of a way and find the way themselves.
class CharacterNetSync final : public engine::Component, public EventListener {
 public:
  enum class SyncStage { Idle, Begin, Update, End };

  // Seconds: between two looks at the character, and at least between two messages.
  static constexpr double SYNC_UPDATE_INTERVAL = 0.2, SYNC_SEND_INTERVAL = 1;

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;

  SyncStage Stage() const { return syncStage; }
  void SetStage(SyncStage stage) { syncStage = stage; }
  void BeginStage() { SetStage(SyncStage::Update); }
  void EndStage() { SetStage(SyncStage::Idle); }

  // Each new action of the player has the next number; what follows from it has the same.
  std::int64_t NextSyncID() { return ++syncID; }
  std::int64_t GetCurrentSyncID() const { return syncID; }

  // Where it has appeared; to those who have not met the player yet also who that is.
  void NotifySpawn();
  // What it is in the middle of; nothing when that does not last.
  std::shared_ptr<Kivra::SpawnAction> GetLastingAction() const;
  // The change that waits is sent now, or never.
  void FlushSync() { HandleSync(true); }
  void DiscardSync() { SavePositionAndClearDirty(); }
  // The others know where it is now.
  void ClearDirty();

 private:
  enum class DirtyFlags { Clear, Position, Path };

  void UpdateStage();
  void HandleSync(bool forced);
  bool HasEnoughDifference() const;
  void SavePositionAndClearDirty();
  // That, and whether the player looks at a screen.
  std::shared_ptr<Kivra::SpawnAction> GetSpawnAction();

  engine::Ref<CharacterBase> character;
  SyncStage syncStage = SyncStage::Idle;
  DirtyFlags dirtyFlag = DirtyFlags::Clear;
  engine::Vector2 pathTargetPosition;
  // What the others were told last.
  engine::Vector2 targetPosition;
  float targetHeight = 0, targetAngle = 0, targetStopDistance = 0;
  bool targetFastMove = false;
  bool isOutdoor = false;
  double lastUpdate = 0, lastSync = 0;
  std::int64_t syncID = 0;
};
