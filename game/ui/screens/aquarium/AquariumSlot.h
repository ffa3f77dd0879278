#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace engine {
class ScrollView;
}

// One fish of a tank, with the button that lets it go.
class AquariumSlot final : public engine::Component {
 public:
  // The handler gets the slot's object.
  void UpdateSlot(const Kivra::Fish& fish, engine::ScrollView* scrollView, Core::Action<engine::SceneObject*> onClick);

  // These fill any view that is made of UI/Slots/FishCard.
  static void ShowFish(engine::SceneObject& card, const Kivra::Fish& fish);
  static void ShowHabitat(engine::SceneObject& card, Kivra::Blueprint::FishHabitat habitat);
};
