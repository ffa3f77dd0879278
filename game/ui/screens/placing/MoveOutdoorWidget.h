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

// The icon of a product that would gain from the element of the land where the player is placing something.
class MoveOutdoorStuffSlot final : public engine::Component {
 public:
  void SetStuffView(const Kivra::Blueprint::Stuff& stuff);
};

// The buttons for a thing that the player is placing in the town. Each calls the current placement state. Also shows
// the products that would gain from the element of the land there.
class MoveOutdoorWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "MoveOutdoor Widget";
  static constexpr std::size_t MinCountForArrow = 5;
  static constexpr int AutoDragX = 540;  // how far a touch on an arrow scrolls the products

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
  // The thing and the element for which _productsList was made. The list is kept while both stay the same.
  InstanceID listedTarget_;
  std::int32_t listedElement_ = 0;
  int tweenPosID = 0, tweenClipID = 0;
};
