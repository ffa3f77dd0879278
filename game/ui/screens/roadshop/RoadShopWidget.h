#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>
#include <string_view>

class UIReuseGrid;

// The stall by the road. At home the player sells and trades there, and writes the text of its sign. In other towns
// they buy. The NPCs' town has a stall with all kinds of goods.
class RoadShopWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RoadShop Widget";

  static void Open();
  // Returns nullptr if the stall is not open.
  static RoadShopWidget* Find();

  void ResetLayout(bool keepPosition);
  void UpdateNotice();
  // AddSlotClicked() asks the servers for another slot. AddItemClicked() lets the player fill an empty one.
  void AddSlotClicked();
  void AddItemClicked(std::int16_t slotNo);

  void OnClickTab(engine::SceneObject* tab);
  void OnClickNotice();
  void OnPressNotice();
  void OnReleaseNotice();
  void OnClickClose() { CloseView(); }
  // The back key does not leave the stall.
  void OnNavigateBack() {}

  void Start() override;
  void OnSetupView() override;
  void OnEndExpand() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> uiGrid;
  engine::Ref<engine::SceneObject> tabs;

 private:
  // Returns the text of the sign, or the usual greeting if it is empty.
  std::string Notice() const;
  int SlotLimit() const;
  int SlotCount() const;
  // Moves the list a little and back, to show that there is more below.
  engine::Routine SpringBack();

  bool isMyTown = false;
  bool isNpcRoadShop = false;
  bool isEmeraldActiveOnExpand = true;
  bool firstOpenPanel = true;
  engine::Ref<engine::SceneObject> lastTab;
};
