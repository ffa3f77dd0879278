#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class Slider;
}  // namespace engine

// Shows the player's energy and its effect on the work.
class HudtipEnergy final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Hudtip Energy";

  engine::Ref<engine::Slider> Energy;
  engine::Ref<engine::Label> EnergyValue, SkillName, SkillDescription;

  void OnClickAddEnergy();

  void Start() override;
  void OnUpdateView() override;
  void OnDisable() override;

 private:
  static std::int32_t GetEnergy();
  void ShowEnergy();
  // Returns the range of energy that contains the player's energy, or nullptr if there is none.
  std::shared_ptr<Kivra::Blueprint::UserEnergy> FindBand() const;
  void ShowSkill();

  std::int32_t maxEnergy = 0;
  engine::Subscription energyChanges_;
};
