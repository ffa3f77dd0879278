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

// The character of a hired worker. The server does the work; this one only goes where it is done, and waits there with
// a sign over its head when its bag wants collecting.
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
  // Notes the work house as its place. False when the town has none.
  bool UpdatePositionFromSpawnLoc();

  // Nothing happens when the town that is shown does not have the workplace.
  void OnWorkActionChange(const MasterWorkActionChangeArgs& args);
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
