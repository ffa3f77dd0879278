/*
 * Builds a row of shop tabs and keeps their looks in step with the chosen shop. MakeAll copies a
 * template for each shop and gives each copy its shop and a shared callback. A touch only reports
 * the shop through that callback; the tab does not mark itself, so the owner has to call Select,
 * which updates the whole row.
 */
#include "game/ui/screens/shop/MultiShopTab.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "schema/design/Shop.h"
#include "schema/design/Ticket.h"

#include <fmt/format.h>

static const engine::Declares<MultiShopTab> declaredMultiShopTab("MultiShopTab", [](auto& type) {
  type.Field("on", &MultiShopTab::on);
  type.Field("off", &MultiShopTab::off);
  type.Operation("OnClickTab", &MultiShopTab::OnClickTab);
});

static TItemType IconOf(Kivra::Blueprint::MultiShopType shopType) {
  using enum Kivra::Blueprint::MultiShopType;
  static constexpr std::pair<Kivra::Blueprint::MultiShopType, TItemType> kIcons[] = {
      {CoinShop, TItemType::Coin},     {CrystalShop, TItemType::Crystal},      {HeartShop, TItemType::Heart},
      {TicketShop, TItemType::Ticket}, {RoseShop, TItemType::Ticket},          {AdvertShop, TItemType::Advert},
      {SkinShop, TItemType::SkinShop}, {CurrencyShop, TItemType::CurrencyShop}};
  // Both the ticket shop and the rose shop use the ticket icon type. A shop type that is not
  // listed gets None.
  for (auto& [shop, icon] : kIcons) {
    if (shop == shopType) return icon;
  }
  return TItemType::None;
}

void MultiShopTab::MakeAll(const engine::SceneObject& slot, engine::SceneObject& parent,
                           const std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>>& shops,
                           const Chosen& onChosen) {
  for (const auto& shop : shops) {
    engine::SceneObject* made = engine::SceneObject::Instantiate(slot, &parent);
    // Two digits keep the order of names equal to the order of numbers up to 99: "02" comes before
    // "10", while "2" would not.
    made->SetName(fmt::format("{:02}", shop->ID()));
    // The template itself may be switched off; its copies have to be visible.
    made->SetActive(true);
    auto* tab = made->GetComponent<MultiShopTab>();
    tab->SetData(shop);
    tab->onChosen = onChosen;
  }
}

void MultiShopTab::Select(const engine::SceneObject& parent, MultiShopType shopType, TicketShopType ticketShopType) {
  for (engine::SceneObject* child : parent.Children()) {
    // Children without this component are skipped, so the parent may hold other objects too.
    if (auto* tab = child->GetComponent<MultiShopTab>()) tab->SetState(tab->CheckShopType(shopType, ticketShopType));
  }
}

void MultiShopTab::SetData(std::shared_ptr<Kivra::Blueprint::MultiShop> shop) {
  multiShop = std::move(shop);
  // Reads multiShop, not the parameter, which has just been moved from. Both looks get the same
  // icon, and SetState chooses between them.
  for (auto* look : {on.Get(), off.Get()}) look->SetItem(IconOf(multiShop->ShopType()), multiShop->ItemRef(), 0, false);
}

void MultiShopTab::SetState(bool isSelected) {
  on->object->SetActive(isSelected);
  off->object->SetActive(!isSelected);
}

bool MultiShopTab::CheckShopType(MultiShopType shopType, TicketShopType ticketShopType) const {
  // The shop type alone is not enough: shops that share it are told apart by their ticket type. A
  // tab without a shop matches nothing.
  return multiShop && multiShop->ShopType() == shopType && multiShop->TicketShopType() == ticketShopType;
}

void MultiShopTab::OnClickTab() {
  if (multiShop && onChosen) onChosen(multiShop->ShopType(), multiShop->TicketShopType());
}
