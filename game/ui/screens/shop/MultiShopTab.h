#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <functional>
#include <memory>
#include <vector>

class TItemView;

// The tab of a shop. It looks different while its shop is shown.
class MultiShopTab final : public engine::Component {
 public:
  using MultiShopType = Kivra::Blueprint::MultiShopType;
  using TicketShopType = Kivra::Blueprint::TicketShopType;

  using Chosen = std::function<void(MultiShopType, TicketShopType)>;

  // Adds a copy of `slot` to `parent` for each shop.
  static void MakeAll(const engine::SceneObject& slot, engine::SceneObject& parent,
                      const std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>>& shops, const Chosen& onChosen);
  static void Select(const engine::SceneObject& parent, MultiShopType shopType, TicketShopType ticketShopType);

  void SetData(std::shared_ptr<Kivra::Blueprint::MultiShop> shop);
  void SetState(bool isSelected);
  bool CheckShopType(MultiShopType shopType, TicketShopType ticketShopType) const;
  void OnClickTab();

  engine::Ref<TItemView> on, off;  // looks of the tab while its shop is shown, and otherwise
  std::shared_ptr<Kivra::Blueprint::MultiShop> multiShop;
  Chosen onChosen;  // called when the tab is touched
};
