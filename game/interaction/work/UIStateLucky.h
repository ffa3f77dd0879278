#pragma once

#include "game/interaction/work/FieldWorkState.h"

// The player strews lucky powder on growing star seeds by dragging it over them, while the powder lasts.
class UIStateLucky final : public FieldWorkState {
 public:
  UIStateLucky(engine::Ref<engine::SceneObject> first, std::int32_t ticketRefID)
      : FieldWorkState(UIState::Lucky, first), ticketRefID(ticketRefID) {}

  float zoomRate() const override { return 0; }
  void TryAllTargets() override;

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;

  std::int32_t ticketRefID;
};
