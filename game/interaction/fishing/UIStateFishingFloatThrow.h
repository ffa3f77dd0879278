#pragma once

#include "engine/math/Vector.h"
#include "game/interaction/UIStateBase.h"
#include "schema/design/Forward.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

// From the moment that a float is picked up until the fish is shown or lost: the character goes to the shore, the
// server says what will bite, and a gauge runs while the character's own states do the rest.
class UIStateFishingFloatThrow final : public UIStateBase {
 public:
  static constexpr float kSecondsToCast = 3;  // before a fish nibbles

  explicit UIStateFishingFloatThrow(std::int32_t fishingFloatRefID)
      : UIStateBase(UIState::FishingFloatThrow), fishingFloatRefID(fishingFloatRefID) {}

  // The last water on the way from the spot to the player, and no further than three steps.
  static Vector3 FindShortMoveToPosition(const Vector3& player, const Vector3& spot);

  void Enter() override;
  void Update() override;
  void Leave() override;

  // A float that the player lacks is offered for crystals.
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
  engine::Ref<engine::SceneObject> spotEffect_;  // until the cast takes it over
  bool hasRod_ = false, hasCast_ = false;
};
