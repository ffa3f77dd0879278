#pragma once

#include "game/interaction/actions/PropAction.h"

// Where players sell to each other.

// The paper with the road shops' offers.
class PostBoxActionSelect final : public PropAction<PostBoxActionSelect> {
 public:
  PostBoxActionSelect() : PropAction(ActionButtonID::PostBoxSelect, {IdentifierType::PostBox}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

class RoadShopActionSelect final : public PropAction<RoadShopActionSelect> {
 public:
  RoadShopActionSelect() : PropAction(ActionButtonID::RoadShopSelect, {IdentifierType::RoadShop}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};
