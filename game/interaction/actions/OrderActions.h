#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for the places where orders are accepted and delivered.

class DeliveryPotActionShipStuff final : public PropAction<DeliveryPotActionShipStuff> {
 public:
  DeliveryPotActionShipStuff() : PropAction(ActionButtonID::ShipStuff, {IdentifierType::DeliveryPot}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Opens the list of orders, or collects the reward for a delivered order. An advert may be offered before that.
class OrderBoardActionSelect final : public PropAction<OrderBoardActionSelect> {
 public:
  OrderBoardActionSelect()
      : PropAction(ActionButtonID::OrderBoardSelect, {IdentifierType::HotAirBallon, IdentifierType::OrderBoard}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
