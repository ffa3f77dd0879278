#pragma once

#include "engine/math/Vector.h"
#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

// Fishing with a float, from picking up the float until the fish is shown or lost. The character walks to the shore,
// the servers decide which fish bites, and a gauge shows how long fishing still takes.
class UIStateFishingFloatThrow final : public UIStateBase {
 public:
  static constexpr float kSecondsToCast = 3;  // seconds that the cast takes, before a fish nibbles

  explicit UIStateFishingFloatThrow(std::int32_t fishingFloatRefID)
      : UIStateBase(UIState::FishingFloatThrow), fishingFloatRefID(fishingFloatRefID) {}

  // Returns the last position in the water on the way from `spot` to `player`, at most three steps away from `spot`.
  static Vector3 FindShortMoveToPosition(const Vector3& player, const Vector3& spot);

  void Enter() override;
  void Update() override;
  void Leave() override;

  // Starts fishing at `spot`. If the player lacks the chosen float, first offers one for crystals.
  void TryFishing(engine::SceneObject* spot);

 private:
  void DoFishing(engine::SceneObject* spot);
  void AskForFish();
  void Cast(Kivra::Blueprint::FishHabitat habitat);
  void ShowGauge();
  void UpdateGauge();

  std::int32_t fishingFloatRefID;
  float fishingTime = 0, totalProgressTime = 0;
  engine::Ref<engine::Slider> gaugeSlider;
  engine::Ref<engine::Label> gaugeTime;
  bool isSelectedTarget = false;

  Vector3 target_;
  engine::Ref<engine::SceneObject> spotEffect_;  // the marker in the water, until the cast takes it over
  bool hasRod_ = false, hasCast_ = false;
};
