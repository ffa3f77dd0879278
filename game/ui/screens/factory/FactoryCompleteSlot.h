#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A finished product on the factory screen. Touching its "Icon" collects it.
class FactoryCompleteSlot final : public engine::Component {
 public:
  static constexpr float positionVal = 20;  // height of the hop in points

  void UpdateView(std::shared_ptr<Kivra::FactoryProduct> finished);
  // Makes the product hop and sparkle.
  void PlayAddFx();

  std::shared_ptr<Kivra::FactoryProduct> product;
  std::int32_t count = 0;  // number of items that the product brings
  engine::Ref<engine::SceneObject> PowderEffect;

 private:
  void PlayPositionEffect();
  engine::Routine PlaySpriteAnimation();

  engine::Ref<engine::SceneObject> playingPowder;
  int tweenID = 0;
};
