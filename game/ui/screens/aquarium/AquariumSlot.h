#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace engine {
class ScrollView;
}

// A fish in the list of a tank, with the button that releases it.
class AquariumSlot final : public engine::Component {
 public:
  // `onClick` is called with the slot's object.
  void UpdateSlot(const Kivra::Fish& fish, engine::ScrollView* scrollView, Core::Action<engine::SceneObject*> onClick);

  // Fill any view that is made of UI/Slots/FishCard.
  static void ShowFish(engine::SceneObject& card, const Kivra::Fish& fish);
  static void ShowHabitat(engine::SceneObject& card, Kivra::Blueprint::FishHabitat habitat);
};
