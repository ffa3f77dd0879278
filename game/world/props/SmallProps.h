#pragma once

#include "engine/math/Color.h"
#include "game/world/props/FixedProp.h"

// Props that have hardly any code besides their identity for touches.

// Sets the identity of a prop that has no component to do so.
class FixedIdentity final : public engine::Component {
 public:
  void Start() override { FixedProp::SetIdentity(object, type); }

  IdentifierType type = IdentifierType::Undefined;
};

// The hot-air balloon that belongs to the order board.
class HotAirBalloon final : public FixedProp {
 public:
  HotAirBalloon() : FixedProp({.identity = IdentifierType::HotAirBallon, .runsInMapTool = true}) {}
};

// The coin on the balloon, whose colour pulses.
class HotAirBalloonCoin final : public engine::Component {
 public:
  void Update() override;

  engine::Color from, to;
};

// The shop of a brand.
class IPStore final : public FixedProp {
 public:
  IPStore() : FixedProp({IdentifierType::IPStore}) {}

  std::int32_t GetBrandShopID() const { return brandShopID; }

  std::int32_t brandShopID = 0;
};

// The chair in the beauty shop. Touching it is the same as touching the hairdresser.
class BeautyShopChair final : public engine::Component {};

// One of the aquarium's two tanks, with the place where its fish are fed.
class AquariumTank final : public engine::Component {
 public:
  void Start() override;

  engine::Ref<engine::SceneObject> feedObj;
  engine::Ref<engine::Animation> feedAnim;
};
