#pragma once

#include "game/characters/TownCharacter.h"
#include "schema/wire/Forward.h"

#include <memory>

class GridObjectController;
class MasterInfo;
struct MasterWorkActionChangeArgs;
namespace Reactive {
class TargetBase;
}

// The character of a hired worker. It goes to the workplace, and has a sign over its head when its bag can be
// collected. The server does the work.
class Master final : public TownCharacter {
 public:
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  void OnFreeResource() override;
  void ResetMove() override;
  bool HasWaypoints() const override { return !waypoints.empty(); }

  const std::shared_ptr<MasterInfo>& GetData() const { return Data; }
  void SetData(std::shared_ptr<MasterInfo> data) { Data = std::move(data); }
  void ApplyOutfit();
  // Stores the work house as the character's place. Returns false if the town has no work house.
  bool UpdatePositionFromSpawnLoc();

  // Does nothing if the workplace is not on the shown land.
  void OnWorkActionChange(const MasterWorkActionChangeArgs& args);
  // Returns where a worker who comes from `from` stands to work on `ctrl`.
  static engine::Vector2 PlaceAtWork(Kivra::WorkKind workKind, const GridObjectController& ctrl, engine::Vector2 from);
  engine::Vector2 GetWorkPosition(Kivra::WorkKind workKind, const GridObjectController& ctrl) const;
  void SetMaster2WorkTargetPostion(Kivra::WorkKind workKind, const GridObjectController& ctrl);
  using CharacterBase::MoveTo;
  void MoveTo(const Reactive::TargetBase& target);

  bool LookAtPlayer = false, StepAwayFromPlayer = false;
  std::shared_ptr<MasterInfo> Data;

 private:
  void OnTargetReached() override;
  void ShowWaitMarker();

  engine::Ref<engine::SceneObject> widgetObj;
};
