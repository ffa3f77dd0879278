/*
 * Declares the popup for one master's bag, together with the cell data and the slot of its grid.
 * The widget creates the cells and gives them a reference to itself; through it a slot reports a
 * tap back by OnSelected(). The choice is kept in the cells, where the widget reads it when it
 * collects.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class MasterInfo;
class TButtonEnabler;
class UIReuseGrid;

// Shows the goods in one master's bag. The player takes all of them, or only selected ones.
class MasterWorkBagContentWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Master/MasterWorkBagContentWidget";

  void UpdateView();
  void UpdateButtonState();
  void OnSelected() { UpdateButtonState(); }
  void OnClickGet();
  // An empty list stands for all goods, so this works without any selection.
  void OnClickGetAll() { Collect({}); }
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> grid;
  engine::Ref<TButtonEnabler> btnGet;
  // Set by the row that opens the popup. UpdateView() replaces it with the current record, or with
  // nullptr if the master is gone.
  std::shared_ptr<MasterInfo> master;

 private:
  std::vector<std::int32_t> ChosenItems() const;
  void Collect(const std::vector<std::int32_t>& items);
};

struct MasterWorkBagContentSlotCellData : IReuseCellData {
  std::int32_t itemId = 0;
  std::int64_t hasCount = 0;
  // Starts as false, so each refill of the grid begins without a choice.
  bool selected = false;
  engine::Ref<MasterWorkBagContentWidget> widget;
};

class MasterWorkBagContentSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();
  void OnClickSelected();

  engine::Ref<engine::TextureWidget> icon;
  engine::Ref<engine::Label> count;
  engine::Ref<engine::SceneObject> selected;
  std::shared_ptr<MasterWorkBagContentSlotCellData> data;
};
