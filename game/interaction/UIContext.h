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

// What was touched, and how. Without a finger, the ray and the place on the screen are zero.
struct InputTarget {
  engine::Ray inputRay;
  engine::Vector3 inputScreenPos;
  engine::Ref<engine::SceneObject> target;
  engine::Ref<Identity> identity;

  IdentifierType idType() const;
};

// What a button needs to know in order to show itself and to do its work.
class UIContextBase {
 public:
  virtual ~UIContextBase() = default;
};

// Of an action: what it was offered for.
class UIContextActionButton : public UIContextBase {
 public:
  explicit UIContextActionButton(const InputTarget& inputTarget) : inputTarget(inputTarget) {}

  // Nothing when the thing has gone meanwhile.
  engine::SceneObject* target() const;
  Identity* identity() const;

  InputTarget inputTarget;
};

// Of an action that uses something from barn or silo.
class UIContextItemChooseButton final : public UIContextActionButton {
 public:
  using UIContextActionButton::UIContextActionButton;
  void UpdateItemQty();

  std::int32_t iconRefID = 0, itemRefID = 0;
  std::int64_t mineQty = 0;  // that the player has
  std::int32_t reqQty = 0;
  Kivra::Blueprint::StuffType stuffType{};
};

// Of an action that uses a ticket.
class UIContextTicketChooseButton final : public UIContextActionButton {
 public:
  using UIContextActionButton::UIContextActionButton;
  void UpdateItemQty();

  std::int32_t iconRefID = 0, ticketRefID = 0;
  std::int32_t mineQty = 0, reqQty = 0;
};
