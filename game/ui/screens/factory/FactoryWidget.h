#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

class FactoryRecipeSlot;

// The screen of a factory: what it can make, and what it has in work. (The beginning of it.)
class FactoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Factory Widget";

  void SetFactoryWidgetData(std::int64_t) { engine::Pending("FactoryWidget.SetFactoryWidgetData"); }
  void OnProductsChanged() { engine::Pending("FactoryWidget.OnProductsChanged"); }
  void SetEfftTargetID(std::int64_t) { engine::Pending("FactoryWidget.SetEfftTargetID"); }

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
