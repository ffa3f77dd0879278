#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

// Asks for a second tap before a click counts. (The beginning of it.)
class TDoubleClickButton final : public engine::Component {
 public:
  // Takes over the clicks that the object has listed by now.
  static void CheckUpdate(engine::SceneObject* object);

  Core::Func<bool> shouldConfirmOnClick;
};
