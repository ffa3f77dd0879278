#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

class BoardOrderItemData;
class BoardOrderSlot;

namespace engine {
class Grid;
class ProgressBar;
class Template;
}  // namespace engine

// The order board's screen. On its row of cards the player delivers orders, refuses them, or pays to get the next ones
// at once.
class BoardOrderWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Board Order Widget";

  static BoardOrderWidget* Find();
  static std::shared_ptr<BoardOrderItemData> GetOrder(int slotNo);

  void UpdateView();
  void UpdateSlot(const std::shared_ptr<BoardOrderItemData>& order);
  void DisableAdvertSlot();

  // `slot` is the card that was clicked.
  void OnClickDeliver(engine::SceneObject* slot);
  void OnClickSkipWait(engine::SceneObject* slot);
  void OnClickTrash(engine::SceneObject* slot);
  void OnClickPlayAd(engine::SceneObject* slot);
  void OnClickGiveUpAd(engine::SceneObject* slot);
  void SendSupply(BoardOrderSlot& card);

  void OnShowBuffNpc();
  void OnHideBuffNpc();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;
  void Update() override;
  void OnEndShrink() override;

  std::shared_ptr<engine::Template> orderSlotPrefab, buffNpcSlot;
  engine::Ref<engine::Grid> slotGrid, npcGrid;
  engine::Ref<engine::ProgressBar> deleverGage;

 private:
  void ResetLayout(bool isFirst);
  void ShowDelivery();
  BoardOrderSlot* AddCard(const std::string& name);
  BoardOrderSlot* FindCard(int slotNo) const;
  // Returns the handler for a pop-up's yes button. It does nothing if the order has gone by then, and looks for the
  // card again, because the cards may have been replaced.
  GOAction<>::Pointer SupplyLater(const std::shared_ptr<BoardOrderItemData>& order, bool isBought);
  // Scrolls to the first order that can be delivered.
  engine::Routine SetPositionDeliverable();

  engine::Ref<engine::SceneObject> adSlot_;
  int tweenPosID_ = 0, tweenClipID_ = 0;
};
