#pragma once

#include "game/interaction/work/WorkStateBase.h"

class ObjectController;

// The player drags food onto the pet from whose menu it was taken.
class UIStatePetFeed final : public WorkStateBase {
 public:
  UIStatePetFeed(engine::SceneObject* firstTarget, std::int32_t ticketRefID);

  std::int16_t GetReservedItemCount(std::int32_t stuffRefID) const { return stuffRefID == ticketRefID ? -1 : 0; }
  // Returns whether the selected pet is an elf that has nothing left to learn. If so, tells the player.
  static bool IsPetExpMax(const Selection& selection);

  float zoomRate() const override { return 0; }
  // A touch finds this pet even if other pets of the same player stand before it.
  engine::SceneObject* GetTouchTarget() const override { return pet_.Get(); }
  void Enter() override;
  void TryAllTargets() override;
  void Leave() override;

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool OnCheckStuff(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;

  std::int32_t ticketRefID;
  engine::Ref<engine::SceneObject> pet_;
  std::weak_ptr<ObjectController> locked_;
};
