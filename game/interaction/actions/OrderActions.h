#pragma once

#include "game/interaction/actions/PropAction.h"

// Where orders are taken and shipped.

class DeliveryPotActionShipStuff final : public PropAction<DeliveryPotActionShipStuff> {
 public:
  DeliveryPotActionShipStuff() : PropAction(ActionButtonID::ShipStuff, {IdentifierType::DeliveryPot}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Collects the reward that waits, or else shows the orders.
class OrderBoardActionSelect final : public PropAction<OrderBoardActionSelect> {
 public:
  OrderBoardActionSelect()
      : PropAction(ActionButtonID::OrderBoardSelect, {IdentifierType::HotAirBallon, IdentifierType::OrderBoard}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
