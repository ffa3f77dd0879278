/*
 * Picks the child effect whose range holds the product's powder count and swaps it for the one
 * shown before.
 */
#include "game/ui/screens/factory/ProductPowder.h"

#include "engine/scene/SceneObject.h"
#include "game/data/avatar/LuckLvData.h"
#include "schema/design/Lucky.h"
#include "schema/wire/FactoryProduct.h"

#include <fmt/format.h>

void ProductPowder::Show(const Kivra::FactoryProduct* product, engine::SceneObject* effects,
                         engine::Ref<engine::SceneObject>& shown) {
  if (!effects) return;
  std::int32_t count = product ? product->LuckyPowderCount() : 0;
  engine::SceneObject* wanted = nullptr;
  for (const auto& row : LuckLvData::LuckyPowderEffect) {
    // A negative Max means no upper limit, so a row from 5 to -1 takes a count of 7. If ranges
    // overlap, the last row wins.
    if (count > 0 && row->Min() <= count && (row->Max() >= count || row->Max() < 0))
      wanted = effects->Find(fmt::format("Powder_effect_{}", row->Effects()));
  }
  if (shown && shown.Get() != wanted) shown->SetActive(false);
  shown = wanted;
  if (wanted) wanted->SetActive(true);
}
