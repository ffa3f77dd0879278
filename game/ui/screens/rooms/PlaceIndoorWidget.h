#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"

class UIReuseGrid;

// The player's furniture, coverings and partitions, from which they are dragged into the room.
class PlaceIndoorWidget final : public PopupBaseSlideV {
 public:
  static constexpr std::string_view kID = "Place Indoor Widget";
  static constexpr int TabFurniture = 0, TabWallpaper = 1, TabLinoleum = 2, TabPartition = 3;

  // The button is named by its tab.
  void ChangeTab(engine::Component* button);
  void ChangeTabIndex(int tab);
  // Lists it anew, scrolled as far as it is.
  void ApplyFurnitureChanged();
  // The card of that design, brought into view. Nothing when this tab has none.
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
