#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A slot in a factory's queue: with a product, empty, or still to be bought. Holding it for a second starts the editing
// of the queue, if the player has the skill for that.
class FactoryProductSlot final : public engine::Component {
 public:
  using Product = std::shared_ptr<Kivra::FactoryProduct>;

  static constexpr float kIconScale = 0.8f;

  void UpdateData(Product product, std::int64_t factoryID, std::int64_t workingProductID);
  // UpdateTempData() changes only the shown product. Used while the queue is edited.
  void UpdateTempData(Product product, std::int64_t workingProductID);
  void SetLockData(std::int32_t price);
  // While active, the slot wobbles, and its product can be dragged or removed.
  void SetOrderChangeMode(bool active);
  // Enlarges the picture of the product for a moment.
  void EffectProduct();

  void OnClickExpandSlot();
  void OnClickRemoveProduct();
  void OnPressSlot();
  void OnReleaseSlot();
  void OnDragOutSlot() { isPressed = false; }
  void OnDrag();

  void Update() override;

  std::int64_t productID = 0;
  engine::Ref<engine::SceneObject> PowderEffect, UsePowderEffect;

 private:
  void PlayUsePowderEffect();
  void Wobble(bool active);
  void DisableDrag();

  Product productInfo;
  std::int32_t PowderCount = 0;
  engine::Ref<engine::SceneObject> playingPowder;
  bool dragMode = false, reorderSkill = false;
  bool isPressed = false;
  float timeDelta = 0;  // seconds since the slot was pressed
};
