#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/core/events/EventListener.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class CharacterBase;

// Tells the other players in the town what the player's character does: where it has appeared, where it is going and
// which way it has turned. They receive only the end of a path and find the path themselves.
class CharacterNetSync final : public engine::Component, public EventListener {
 public:
  enum class SyncStage { Idle, Begin, Update, End };

  // Seconds between two checks of the character, and the least seconds between two messages.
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

  // Returns the number for a new action of the player. Messages about the same action carry the same number.
  std::int64_t NextSyncID() { return ++syncID; }
  std::int64_t GetCurrentSyncID() const { return syncID; }

  // Sends the position at which the character has appeared. Adds the player's name and looks if somebody in the town
  // has not received them yet.
  void NotifySpawn();
  // Returns what the character is doing, for players who arrive later. nullptr if it is doing nothing that lasts.
  std::shared_ptr<Kivra::SpawnAction> GetLastingAction() const;
  // FlushSync() sends a waiting change of the position at once, DiscardSync() drops it.
  void FlushSync() { HandleSync(true); }
  void DiscardSync() { SavePositionAndClearDirty(); }
  // Call this when the other players' games already show the character at its current position.
  void ClearDirty();

 private:
  enum class DirtyFlags { Clear, Position, Path };

  void UpdateStage();
  void HandleSync(bool forced);
  bool HasEnoughDifference() const;
  void SavePositionAndClearDirty();
  // Returns GetLastingAction(), and whether the player is looking at a screen. nullptr if there is neither.
  std::shared_ptr<Kivra::SpawnAction> GetSpawnAction();

  engine::Ref<CharacterBase> character;
  SyncStage syncStage = SyncStage::Idle;
  DirtyFlags dirtyFlag = DirtyFlags::Clear;
  engine::Vector2 pathTargetPosition;
  // Where the character was going at the last message, or when DiscardSync() or ClearDirty() was called.
  engine::Vector2 targetPosition;
  float targetHeight = 0, targetAngle = 0, targetStopDistance = 0;
  bool targetFastMove = false;
  bool isOutdoor = false;
  double lastUpdate = 0, lastSync = 0;
  std::int64_t syncID = 0;
};
