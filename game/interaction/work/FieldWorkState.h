#pragma once

#include "game/interaction/work/WorkStateBase.h"

#include <cstdint>

class FarmController;

// Base of the states in which the player works on plots. Leave() unlocks the selected plots.
class FieldWorkState : public WorkStateBase {
 public:
  void Leave() override;

 protected:
  FieldWorkState(UIState mode, engine::Ref<engine::SceneObject> first) : WorkStateBase(mode) { firstTarget = first; }

  // Returns the plot of `target`, or nullptr if it is no plot, is locked or cannot be selected now.
  std::shared_ptr<FarmController> FindFreePlot(const engine::SceneObject* target) const;
  // Returns whether `target` may be selected now. The first plot has to be the one from whose menu the work was
  // started.
  bool IsItsTurn(const engine::SceneObject* target) const { return !firstTarget || firstTarget.Get() == target; }
  // Locks the plot that has been selected, and plays `sound`.
  std::shared_ptr<FarmController> TakePlot(const Selection& selection, std::string_view sound, float volume);

  // Returns whether the plot still needs the work. A hired worker may have done it since the plot was selected.
  virtual bool IsStillDue(const FarmController&) const { return true; }

  std::vector<std::shared_ptr<FarmController>> SelectedPlots() const;
  std::vector<std::int32_t> SelectedFarmNumbers() const;  // only those that still need the work
  // Returns whether the request has to be sent now. Ends the state if no selected plot needs the work any more.
  bool BeginSending();
  static std::int32_t GuildID();

  bool isSent_ = false;
};
