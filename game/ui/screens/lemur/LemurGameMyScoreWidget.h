#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// The player's score and rank in the lemur game, a counter for each kind of gem, and the time left.
class LemurGameMyScoreWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LemurGame MyScore Widget";

  // Returns where a gem's effect flies to: its counter, or the panel if this kind of gem has no counter.
  engine::Vector3 GetEffectTargetPosition(std::int32_t gemRefID) const;

  void Start() override;
  void OnSetupView() override;

 private:
  void SetupGem(std::int32_t gemRefID);
  void SetupTime();
  void UpdateScore();
  void UpdateRank();

  engine::Ref<engine::Label> scoreLabel, rankLabel;
  engine::Ref<engine::Sprite> rankIcon;  // a crown for the first three ranks
};
