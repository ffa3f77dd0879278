#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

class BoardOrderItemData;
class BoardOrderWidget;

namespace engine {
struct DateTime;
}

// A card on the order board's screen. Shows an order with its goods and reward, the time until the next order comes, or
// an advert.
class BoardOrderSlot final : public engine::Component {
 public:
  // Returns the price, in crystals, of the next special order today.
  static int GetSpecialOrderCrystals();
  static const Kivra::AvatarSpecialBoardOrder& GetAvatarSpecialBoardOrder();
  static bool IsEnableSpecialOrder(const BoardOrderItemData& order);

  void UpdateSlot(std::shared_ptr<BoardOrderItemData> newOrder);
  void UpdateAdSlot();
  void UpdateOfferwallSlot();

  void OnClickDeliver();
  void OnClickSkipWait();
  void OnClickTrash();
  void OnClickPlayAd();
  void OnClickGiveUpAd();
  void OnPressMaterialItem(engine::SceneObject* cell);
  void OnDragOutMaterialItem();

  void OnDestroy() override;

  std::shared_ptr<BoardOrderItemData> order;
  bool deliverable = false;  // whether the player has all the goods
  engine::Ref<engine::SceneObject> tutorialTouchArrow;

 private:
  using Screen = BoardOrderWidget;
  static constexpr int kMaterialCells = 4;

  void Tell(void (Screen::*handler)(engine::SceneObject*));
  // Shows one of the panels "On", "Off", "Ad" and "Offerwall", and hides the others.
  void ShowPanel(std::string_view shown);
  void Write(const std::string& path, std::string text);
  void UpdateTitle();
  void UpdateWaiting(engine::DateTime coolEndAt);
  void UpdateRewardView();
  void UpdateDeliverableSign();
  void UpdateMaterialItems();
  // Shows the goods in `cell`. Returns false if the player has too few of them.
  static bool UpdateOrderItem(engine::SceneObject* cell, const Kivra::MaterialItem* item);

  engine::SubscriptionSet disposables_;
  engine::Subscription countdown_;
};
