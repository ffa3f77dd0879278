#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class Template;
}  // namespace engine

// One of the products that gain from the land under what the player holds.
class MoveOutdoorStuffSlot final : public engine::Component {
 public:
  void SetStuffView(const Kivra::Blueprint::Stuff& stuff);
};

// The buttons for what the player holds in the town. Each calls the placement state. Over them it lists the products
// that would gain from the element of the land there.
class MoveOutdoorWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "MoveOutdoor Widget";
  static constexpr std::size_t MinCountForArrow = 5;
  static constexpr int AutoDragX = 540;  // how far an arrow scrolls

  void SetPlaceModeTarget(const InstanceID& targetInstance, bool rotate, bool isRemoveAll, bool isPlaceMode,
                          bool isPriceCrystal);
  void EnableOKButton(bool enable);
  void CheckAndUpdateProductsList(const InstanceID& targetInstanceId, bool isPlaceable, std::int32_t element);

  void OnClickPlace();
  void OnClickCancel();
  void OnClickRotate();
  void OnClickRetrieval();
  void OnClickRetrievalAll();
  void OnClickRemove();
  void OnClickMoving() { MarkForMoving(true); }
  void OnClickMovingOff() { MarkForMoving(false); }
  void OnClickArrowL() { SetProductPosition(false); }
  void OnClickArrowR() { SetProductPosition(true); }

  void Awake() override;
  void OnBeginShrink() override;
  void OnEndShrink() override;

  engine::Ref<engine::SceneObject> placeButton, placeOffButton, roateButton, retrievalButton, retrievalAllButton,
      removeButton, movingButton, movingOffButton, cancelButton;
  engine::Ref<engine::Grid> buttonGrid, productGrid;

 private:
  void MarkForMoving(bool active);
  void UpdateProductsList(const InstanceID& target, std::int32_t element);
  void UpdateProductsListUi();
  MoveOutdoorStuffSlot* GetSlot(int index);
  void SetProductPosition(bool isRight);
  void StopScrolling();

  std::shared_ptr<engine::Template> slotTemplate;
  engine::Ref<engine::SceneObject> _productsListUi;
  std::vector<std::shared_ptr<Kivra::Blueprint::Stuff>> _productsList;
  // What the list was made for: most steps of a drag change neither.
  InstanceID listedTarget_;
  std::int32_t listedElement_ = 0;
  int tweenPosID = 0, tweenClipID = 0;
};
