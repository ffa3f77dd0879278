#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>
#include <string_view>

class PrizeDetails;
class UIReuseGrid;

// Lists the prizes of a card bag beside the player's tickets for draws. No other screen opens this one yet.
class RoulettePrizeListWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RoulettePrizeListWidget";

  void UpdateRes();
  void UpdateCachList();
  // Shows the details of the prize at this place in the list.
  void UpdateSelect(int index);

  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<PrizeDetails> details;

 private:
  AwardSlotData::List awards_;
};
