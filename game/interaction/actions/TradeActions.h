#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for the places where players trade with each other.

// Opens the newspaper with the offers of other players' stalls.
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
