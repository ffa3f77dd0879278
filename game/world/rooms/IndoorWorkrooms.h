#pragma once

#include "engine/scene/Component.h"

// A room with a seat for the customer. While the player sits there, the front wall is hidden so that the camera can
// look in, and the rear wall is shown as the background.
class IndoorWorkroom : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> frontWall, rearWall, seat;
};

class IndoorBeautyShop final : public IndoorWorkroom {};
class IndoorCraftShop final : public IndoorWorkroom {};
