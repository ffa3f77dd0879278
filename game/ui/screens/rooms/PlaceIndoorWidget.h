#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"

class UIReuseGrid;

// The catalogue of the player's furniture, coverings and partitions, from which they are dragged into the room.
class PlaceIndoorWidget final : public PopupBaseSlideV {
 public:
  static constexpr std::string_view kID = "Place Indoor Widget";
  static constexpr int TabFurniture = 0, TabWallpaper = 1, TabLinoleum = 2, TabPartition = 3;

  // `button` has the number of its tab as its name.
  void ChangeTab(engine::Component* button);
  void ChangeTabIndex(int tab);
  // Fills the list again without changing how far it is scrolled.
  void ApplyFurnitureChanged();
  // Scrolls the card of that design into view and returns it. nullptr if the open tab has none.
  engine::SceneObject* FindSlot(std::int32_t refId) const;
  void OnClickClose();

  void Awake() override;
  void OnSetupViewTransform() override;
  void OnUpdateView() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> uiGrid;

 private:
  void ResetLayout();

  int currentTabIndex = TabFurniture;
};
