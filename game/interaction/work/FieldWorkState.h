#pragma once

#include "game/interaction/work/WorkStateBase.h"

#include <cstdint>

class FarmController;

// Work on plots. Those that it has selected are unlocked when it ends.
class FieldWorkState : public WorkStateBase {
 public:
  void Leave() override;

 protected:
  FieldWorkState(UIState mode, engine::Ref<engine::SceneObject> first) : WorkStateBase(mode) { firstTarget = first; }

  // Nothing when it is no plot, when it is locked, or when nothing may be selected now.
  std::shared_ptr<FarmController> FindFreePlot(const engine::SceneObject* target) const;
  // A stroke begins on the plot whose menu it came from.
  bool IsItsTurn(const engine::SceneObject* target) const { return !firstTarget || firstTarget.Get() == target; }
  // Locks the plot that has been selected, with a sound.
  std::shared_ptr<FarmController> TakePlot(const Selection& selection, std::string_view sound, float volume);

  // One of the workers may have done it since the plot was selected.
  virtual bool IsStillDue(const FarmController&) const { return true; }

  std::vector<std::shared_ptr<FarmController>> SelectedPlots() const;
  std::vector<std::int32_t> SelectedFarmNumbers() const;  // of those that are still due
  // For the end of a stroke: whether there is something to send now. Without any plot the work is over.
  bool BeginSending();
  static std::int32_t GuildID();

  bool isSent_ = false;
};
