#pragma once

#include "engine/math/Color.h"
#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/world/objects/FieldObject.h"

#include <cstdint>

class HouseYard;

// The model of the room that the player is in.
class InteriorObject final : public FieldObject {
 public:
  void ApplyLuminance(float pointLightValue, float glowValue);
  void ApplyYardDiffuseColor(const engine::Color& diffuseColor);

  // For shops: the clock in the room counts down to `expireAt`, when the client asks the server for the next goods.
  void SetShopItemStatus(engine::DateTime expireAt, std::int32_t buildingNo);
  static void UpdateShopItemStatus(std::int32_t buildingNo);
  // Plays the sparkle that a shop shows when it gets new goods.
  void ChangeFxChange();

  void Awake() override;

  engine::Ref<HouseYard> yard;
  engine::Ref<engine::SceneObject> FxChange;

 private:
  engine::Routine Sparkle();
};
