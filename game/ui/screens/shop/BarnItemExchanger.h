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

// Lets the player buy goods for the barn with exchange coins. Its template is UI/Shop/BarnItemExchanger.
class BarnItemExchanger final : public engine::Component {
 public:
  void UpdateTicket();
  // Returns the number of the exchange coins' ticket, or 0 if the tables have no such ticket.
  static std::int32_t GetElPayTicketId();
  // Returns true if these goods count in the running delivery contest. The player cannot buy such goods.
  static bool IsIndividualRankingTargetItem(std::int32_t stuffId);

  void Start() override;

  engine::Ref<UIReuseGrid> uiReuseGrid;
  engine::Ref<engine::Label> ticketCountLabel;
};

// A slot of the exchanger, with one kind of goods.
class ExchangableBarnItemSlot final : public MultiShopSlot {
 public:
  engine::Ref<TItemTooltip> itemTooltip;

 private:
  bool HasTickets(const Kivra::RewardItem& price) const override;
  bool CanBuy() const override;
  bool AsksBeforeBuying() const override;
  void Buy() override;
  void ShowProduct() override;
  std::string WaitingText(engine::TimeSpan left) const override;
};
