#pragma once

#include "game/design/Contents.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

// Shows how many roses of the three kinds the player has, with a button to the shop that takes red roses. The button of
// the other rose shop is hidden, because nothing is sold there.
class RoseInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Rose Info Widget";
  static constexpr std::int32_t pinkRoseTicketRef = GameConfig::Contents::TicketRefID_LuckyPowder;
  static constexpr std::int32_t redRoseBudTicketRef = GameConfig::Contents::TicketRefID_SpecialLuckyPowder;
  static constexpr std::int32_t redRoseTicketRef = GameConfig::Contents::TicketRefID_RoseCoin;

  void UpdateTicketCount() const;
  void OnClickRoseShop();
  void OnClickRoseCoinShop();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> childView, pinkView, redBudView, redView;
};
