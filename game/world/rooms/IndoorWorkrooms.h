#pragma once

#include "engine/scene/Component.h"

// A room with a seat for the customer. While the player sits there the camera looks from where the front wall was, and
// a rear wall closes the picture.
class IndoorWorkroom : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> frontWall, rearWall, seat;
};

class IndoorBeautyShop final : public IndoorWorkroom {};
class IndoorCraftShop final : public IndoorWorkroom {};
