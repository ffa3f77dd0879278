#pragma once

#include "engine/math/Ray.h"
#include "engine/scene/Ref.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>

namespace engine {
class SceneObject;
}
class Identity;

// The object that was touched, and where. If an action runs without a touch, the ray and the screen position are zero.
struct InputTarget {
  engine::Ray inputRay;
  engine::Vector3 inputScreenPos;
  engine::Ref<engine::SceneObject> target;
  engine::Ref<Identity> identity;

  IdentifierType idType() const;
};

// The data that a button needs to draw itself and to run its action.
class UIContextBase {
 public:
  virtual ~UIContextBase() = default;
};

// For the button of an action: the object that the action was offered for.
class UIContextActionButton : public UIContextBase {
 public:
  explicit UIContextActionButton(const InputTarget& inputTarget) : inputTarget(inputTarget) {}

  // These return nullptr if the object no longer exists.
  engine::SceneObject* target() const;
  Identity* identity() const;

  InputTarget inputTarget;
};

// For the button of an action that uses an item from the barn or the silo.
class UIContextItemChooseButton final : public UIContextActionButton {
 public:
  using UIContextActionButton::UIContextActionButton;
  void UpdateItemQty();

  std::int32_t iconRefID = 0, itemRefID = 0;
  std::int64_t mineQty = 0;  // how many the player has
  std::int32_t reqQty = 0;
  Kivra::Blueprint::StuffType stuffType{};
};

// For the button of an action that uses a ticket.
class UIContextTicketChooseButton final : public UIContextActionButton {
 public:
  using UIContextActionButton::UIContextActionButton;
  void UpdateItemQty();

  std::int32_t iconRefID = 0, ticketRefID = 0;
  std::int32_t mineQty = 0, reqQty = 0;
};
