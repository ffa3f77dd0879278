#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// Where players sell to each other. (The beginning of it.)

class PostBoxActionSelect final : public UnbuiltAction<PostBoxActionSelect> {
 public:
  PostBoxActionSelect() : UnbuiltAction(ActionButtonID::PostBoxSelect, {IdentifierType::PostBox}) {}
};

class RoadShopActionSelect final : public UnbuiltAction<RoadShopActionSelect> {
 public:
  RoadShopActionSelect() : UnbuiltAction(ActionButtonID::RoadShopSelect, {IdentifierType::RoadShop}) {}
};
