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

// The order board's screen: a row of cards, from which orders are delivered, thrown away or called in early.
class BoardOrderWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Board Order Widget";

  static BoardOrderWidget* Find();
  static std::shared_ptr<BoardOrderItemData> GetOrder(int slotNo);

  void UpdateView();
  void UpdateSlot(const std::shared_ptr<BoardOrderItemData>& order);
  void DisableAdvertSlot();

  // Each is handed the card.
  void OnClickDeliver(engine::SceneObject* slot);
  void OnClickSkipWait(engine::SceneObject* slot);
  void OnClickTrash(engine::SceneObject* slot);
  void OnClickPlayAd(engine::SceneObject* slot);
  void OnClickGiveUpAd(engine::SceneObject* slot);
  void SendSupply(BoardOrderSlot& card);

  void OnShowBuffNpc();
  void OnHideBuffNpc();
  void OnClickClose();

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
  // For a pop-up's yes, by when the cards may have been laid out anew and the order may be gone.
  GOAction<>::Pointer SupplyLater(const std::shared_ptr<BoardOrderItemData>& order, bool isBought);
  // Scrolls to the first order that can be delivered.
  engine::Routine SetPositionDeliverable();

  engine::Ref<engine::SceneObject> adSlot_;
  int tweenPosID_ = 0, tweenClipID_ = 0;
};
