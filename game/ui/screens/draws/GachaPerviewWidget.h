#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

class PrizeList;

// What can be drawn from a card bag, beside the player's tickets for it.
class GachaPerviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Gacha/GachaPerviewWidget";

  // Unless the player is busy with something else.
  static void Open(std::int32_t cardId);

  void UpdateRes();
  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  engine::Ref<PrizeList> prizes;
};
