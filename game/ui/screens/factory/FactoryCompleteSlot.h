#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A finished product on the factory screen, which waits for a finger on its "Icon".
class FactoryCompleteSlot final : public engine::Component {
 public:
  static constexpr float positionVal = 20;  // how high it hops

  void UpdateView(std::shared_ptr<Kivra::FactoryProduct> finished);
  // The product hops and sparkles.
  void PlayAddFx();

  std::shared_ptr<Kivra::FactoryProduct> product;
  std::int32_t count = 0;  // of the items that it is
  engine::Ref<engine::SceneObject> PowderEffect;

 private:
  void PlayPositionEffect();
  engine::Routine PlaySpriteAnimation();

  engine::Ref<engine::SceneObject> playingPowder;
  int tweenID = 0;
};
