#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

class RoadShopAdvertWait;

// Shows one ware of a stall. The owner can advertise the ware or take it back. If it is a trade, the owner sees what
// they give and get, and the visitor to whom it is offered can accept it.
class RoadShopItemWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RoadShopItem Widget";

  static void Open(std::shared_ptr<Kivra::RoadShopItem> item);

  void ResetLayout();
  void SetAdState();

  void DumpItem();
  void AcceptItem();
  void OnClickOk();
  void OnClickAdCoolTimeSkip();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::SceneObject> sellView, tradeView;
  engine::Ref<RoadShopAdvertWait> advertWait;
  std::shared_ptr<Kivra::RoadShopItem> shopItem;

 private:
  void ShowTrade();
  void ShowSale();
  void FillBox(std::string_view box, std::int32_t stuffRef, std::int32_t count) const;
  void RequestItemAdvert() const;
  // Returns whether the ware has been sold meanwhile. If so, tells the player and closes the screen.
  bool IsSoldMeanwhile();
};
