#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// A pack on the store's page of events: a daily or monthly one, or one that is sold as long as its event runs. Its
// templates are UI/EventParts/DailySlot and SpecialSlot.
class DailyEventItemSlot final : public engine::Component {
 public:
  static constexpr int PURCHASE_UNLIMITED = -1;

  void UpdateSlot(const Kivra::DailyItemEventSlot& slot, std::int32_t eventId);
  void UpdateSlot(const Kivra::MonthItemEventSlot& slot, std::int32_t eventId);
  void UpdateSlot(const Kivra::SpecialItemEventSlot& slot, std::int32_t eventId, engine::DateTime endAt);
  void OnClickGetItem();

 private:
  // ShowSorted() shows the pack's main item first, if it has one, and marks the others as a bonus.
  template <class Slot>
  void ShowSorted(const engine::SceneObject& cells, const Slot& slot);
  void ShowSale(Kivra::Blueprint::SaleItemCategory category, bool isOnSale);
  void ShowCount(int bought, int limit, bool isLimited);

  Kivra::Blueprint::SaleItemCategory category_{};
  std::int32_t saleItemRef_ = 0;
};
