#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

class RoadShopAdvertWait;

// One ware of a stall, up close. The owner advertises it or takes it back; for a trade, the owner sees what they give
// and get, and the visitor to whom it is offered accepts it.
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
  // Tells so, and closes.
  bool IsSoldMeanwhile();
};
