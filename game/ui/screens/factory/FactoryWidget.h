#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <cstdint>

class FactoryRecipeSlot;

// The screen of a factory: what it can make, and what it has in work. (The beginning of it.)
class FactoryWidget final : public WidgetBase {
 public:
  // A recipe is dragged; its tooltip goes along. Over the products, its picture shows where it would be made.
  void OnDragStartFactorySlot();
  void UpdateTooltipPos(engine::SceneObject* target);
  void ShowPossibleSlot(engine::SceneObject* recipe);
  void HidePossibleSlot();
  void OnDragReleaseFactorySlot();
  // Makes it, if the factory can take it.
  void OnMakeStart(FactoryRecipeSlot* recipe);

  // A product is dragged to another place among those in work: by where it is in the world.
  void OnDragFactoryProductSlot(std::int64_t productID);
  void OnMoveFactoryProductSlot(float x, std::int64_t productID);
  void OnReleaseFactoryProductSlot(std::int64_t productID);
};
