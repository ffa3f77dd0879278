#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

class PrizeList;

// Shows the prizes of a card bag, and how many tickets for draws the player has.
class GachaPerviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Gacha/GachaPerviewWidget";

  // Opens the screen, unless the player is busy with something else.
  static void Open(std::int32_t cardId);

  void UpdateRes();
  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  engine::Ref<PrizeList> prizes;
};
