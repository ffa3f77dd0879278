/*
 * Declares the screen for choosing what a pet fetches, with the slots of its grid and the data
 * each slot shows. The widget owns the selection; slots report clicks to it and only display the
 * mark in their cell data.
 */
#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

class UIReuseGrid;
namespace engine {
class TextureWidget;
}

struct PetCollectItemCellData final : IReuseCellData {
  std::int32_t RefID = 0;
  bool IsSelected = false;
  std::string TextureName;
  std::int64_t Count = 0;  // how many the player has
};

class PetItemCollectSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();
  void OnClickItemSlot();

  engine::Ref<engine::TextureWidget> iconTexture;
  // Shared with the grid, so a mark the widget changes there is visible here at the next
  // UpdateView().
  std::shared_ptr<PetCollectItemCellData> data;
};

// Lets the player choose what the pet fetches.
class PetItemCollectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pet Item Collect Widget";

  void Start() override;
  void OnUpdateView() override;
  void UpdateSelectItem(int index, std::int32_t refID);
  void OnClickCollect();
  void OnClose() { CloseView(); }

  engine::Ref<UIReuseGrid> uiGrid;
  // Set by whoever opens the screen, before anything is collected.
  InstanceID PetID;

 private:
  void InitItem();
  void UpdateStuffView();

  std::vector<std::shared_ptr<Kivra::Blueprint::Stuff>> stuffList;
  // Position in stuffList, worked out anew by InitItem() from selectRefID.
  int selectIndex = 0;
  std::int32_t selectRefID = 0;
};
