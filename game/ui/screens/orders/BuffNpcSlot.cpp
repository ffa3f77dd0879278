/*
 * Shows one of the townsfolk with a portrait and the size of the boost, and marks whether it
 * raises coins or experience; for other kinds of boost both marks are hidden.
 */
#include "game/ui/screens/orders/BuffNpcSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Dweller.h"
#include "schema/design/Npc.h"

#include <fmt/format.h>

static const engine::Declares<BuffNpcSlot> declaredBuffNpcSlot("BuffNpcSlot");

void BuffNpcSlot::UpdateView(const Kivra::Blueprint::Dweller& dwellerRef) {
  using Kivra::Blueprint::DwellerBoostType;
  auto npc = Designs().Npc->Item(dwellerRef.ID());
  object->At<engine::TextureWidget>("Icon")->texture =
      npc ? ResourceHelper::GetNpcIconTexture(fmt::format("{}_{}", npc->Name(), NameOf(dwellerRef.Grade()))) : nullptr;
  object->At("Coin")->SetActive(dwellerRef.BoostType() == DwellerBoostType::BoardOrderCoin);
  object->At("Exp")->SetActive(dwellerRef.BoostType() == DwellerBoostType::BoardOrderExp);
  // BoostPml counts tenths of a percent, so 125 reads "+12.5%". Dividing by 10.0 keeps the
  // fraction.
  object->At<engine::Label>("Label")->text = fmt::format("+{}%", dwellerRef.BoostPml() / 10.0);
}
