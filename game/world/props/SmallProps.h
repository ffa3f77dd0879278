#pragma once

#include "engine/math/Color.h"
#include "game/world/props/FixedProp.h"

// Props that are little more than something to touch.

// Gives its identity to a prop whose own component sets none.
class FixedIdentity final : public engine::Component {
 public:
  void Start() override { FixedProp::SetIdentity(object, type); }

  IdentifierType type = IdentifierType::Undefined;
};

// It serves the order board.
class HotAirBalloon final : public FixedProp {
 public:
  HotAirBalloon() : FixedProp({.identity = IdentifierType::HotAirBallon, .runsInMapTool = true}) {}
};

// The coin on it, whose colour pulses.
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

// Touching it means the hairdresser.
class BeautyShopChair final : public engine::Component {};

// One of the aquarium's two tanks, with the place where its fish are fed.
class AquariumTank final : public engine::Component {
 public:
  void Start() override;

  engine::Ref<engine::SceneObject> feedObj;
  engine::Ref<engine::Animation> feedAnim;
};
