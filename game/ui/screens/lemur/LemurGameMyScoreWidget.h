#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// The player's score and place in the lemur game, with a counter for each kind of gem, and how long the game lasts.
class LemurGameMyScoreWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LemurGame MyScore Widget";

  // The panel's own for a kind that has no counter.
  engine::Vector3 GetEffectTargetPosition(std::int32_t gemRefID) const;

  void Start() override;
  void OnSetupView() override;

 private:
  void SetupGem(std::int32_t gemRefID);
  void SetupTime();
  void UpdateScore();
  void UpdateRank();

  engine::Ref<engine::Label> scoreLabel, rankLabel;
  engine::Ref<engine::Sprite> rankIcon;  // a crown for the first three
};
