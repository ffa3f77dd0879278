#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/shop/MultiShopSlot.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
}
class TItemTooltip;
class UIReuseGrid;

// Gives goods of the barn for exchange coins. Its template is UI/Shop/BarnItemExchanger.
class BarnItemExchanger final : public engine::Component {
 public:
  void UpdateTicket();
  // 0 when there are no such coins.
  static std::int32_t GetElPayTicketId();
  // What counts for the match that is on cannot be had for coins.
  static bool IsIndividualRankingTargetItem(std::int32_t stuffId);

  void Start() override;

  engine::Ref<UIReuseGrid> uiReuseGrid;
  engine::Ref<engine::Label> ticketCountLabel;
};

// One of its offers.
class ExchangableBarnItemSlot final : public MultiShopSlot {
 public:
  void Awake() override;

  engine::Ref<TItemTooltip> itemTooltip;

 private:
  bool HasTickets(const Kivra::RewardItem& price) const override;
  bool CanBuy() const override;
  bool AsksBeforeBuying() const override;
  void Buy() override;
  void ShowProduct() override;
  std::string WaitingText(engine::TimeSpan left) const override;
};
