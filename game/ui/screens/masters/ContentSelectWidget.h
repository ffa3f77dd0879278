#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class ContentSelectWidget;
class UIReuseGrid;

struct ContentSelectCellData : IReuseCellData {
  std::shared_ptr<Kivra::Blueprint::Stuff> stuff;
  std::int64_t hasCount = 0;
  std::int32_t levelLimit = 0;  // level that the crop or recipe needs
  std::int32_t gain = 0;        // energy or strength that the food gives
  bool selected = false;
  engine::Ref<ContentSelectWidget> widget;
};

// One kind of goods in a ContentSelectWidget, with the amount that the player has.
class ContentSelectSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSelected();

  engine::Ref<engine::TextureWidget> icon;
  engine::Ref<engine::Label> count, gain;
  engine::Ref<engine::SceneObject> selected;
  std::shared_ptr<ContentSelectCellData> data;
};

// A strip of goods from which the player selects one: a crop or a recipe for a master, or food. Arrows turn its pages,
// and a touch outside the strip closes it.
class ContentSelectWidget : public PopupBaseType0 {
 public:
  using Cell = std::shared_ptr<ContentSelectCellData>;
  static constexpr int MinCountForArrow = 5;
  static constexpr float AutoDragX = 540;

  virtual void OnSelectChanged(const Cell& cell) = 0;
  void UpdateList(bool resetsPosition);
  void EnableArrow();
  void OnClickLeft();
  void OnClickRight();
  void SetCropPosition(bool toTheRight);
  void OnNavigateBack() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> grid;
  engine::Ref<engine::SceneObject> btnLeft, btnRight;
  engine::Ref<engine::SceneObject> noTips;  // nullptr in some templates
  bool dimsBackground = true;

 protected:
  virtual std::vector<Cell> ListItems() const = 0;
  // Returns the player's goods for which `gainOf` is more than 0, the smallest gain first.
  static std::vector<Cell> ListFoods(const std::function<std::int32_t(const Kivra::Blueprint::Stuff&)>& gainOf);
  // Calls `send`. If the food gives more than can still be used (`room`), the player is asked first.
  static void Eat(const Cell& food, std::int32_t room, Core::Action<> send);
  void Mark(const Cell& cell);

 private:
  engine::Panel& StripPanel() const;
  float StripWidth() const;
  bool IsTurning() const { return tweenPosID != 0 || tweenClipID != 0; }

  Cell selectedSlotData;
  int tweenPosID = 0, tweenClipID = 0;
};
