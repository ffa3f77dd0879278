#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// Where orders are taken and shipped. (The beginning of it.)

class DeliveryPotActionShipStuff final : public UnbuiltAction<DeliveryPotActionShipStuff> {
 public:
  DeliveryPotActionShipStuff() : UnbuiltAction(ActionButtonID::ShipStuff, {IdentifierType::DeliveryPot}) {}
};

class OrderBoardActionSelect final : public UnbuiltAction<OrderBoardActionSelect> {
 public:
  OrderBoardActionSelect()
      : UnbuiltAction(ActionButtonID::OrderBoardSelect, {IdentifierType::HotAirBallon, IdentifierType::OrderBoard}) {}
};
