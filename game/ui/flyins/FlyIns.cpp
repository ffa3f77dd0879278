/*
 * Builds ready-made effects for the different kinds of gain. Most functions look up the design
 * first, spawn the matching template through FlyInEffect::Spawn(), store the number in `value` and
 * then set the icon. The effect reads these values later, when it prepares, aims and appears, so
 * everything is filled in before the pointer is returned.
 */
#include "game/ui/flyins/FlyIns.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

namespace FlyIns {
namespace {

// T must be the effect class on the template or a base of it, because Spawn() casts to it and
// gives nullptr otherwise.
template <class T>
T* SpawnGoods(std::string_view templateName, std::int64_t count) {
  T* effect = FlyInEffect::Spawn<T>(templateName);
  if (effect) effect->value = count;
  return effect;
}

// Serves artifacts and specialties, whose rows are different types.
template <class Row>
MagnetFieldDeco* Decoration(const std::shared_ptr<Row>& row, std::int32_t count,
                            std::shared_ptr<engine::Texture> icon) {
  auto* effect = SpawnGoods<MagnetFieldDeco>("Magnet FieldDeco", count);
  if (!effect) return nullptr;
  effect->SetFieldDecoTexture(std::move(icon));
  // The enum is taken from the row's own type, so one line fits both tables. A missing row is no
  // failure here: the effect counts as a whole decoration and flies to the decoration target
  // instead of the storage.
  effect->piece = row && row->AssemblyType() == decltype(row->AssemblyType())::Piece;
  return effect;
}

}  // namespace

// The template name decides which CounterMagnet subclass is made, so one function serves many
// counters.
CounterMagnet* Amount(std::string_view templateName, std::int64_t amount) {
  auto* effect = FlyInEffect::Spawn<CounterMagnet>(templateName);
  if (effect) effect->value = "+" + ToNumberString(amount);
  return effect;
}

MagnetItem* Stuff(std::int32_t stuffRefID, std::int64_t count, bool withRarity) {
  auto stuff = Designs().Stuff->Item(stuffRefID);
  // The design is checked before spawning, so an unknown id creates no object.
  auto* effect = stuff ? SpawnGoods<MagnetItem>("Magnet Item", count) : nullptr;
  if (!effect) return nullptr;
  // Undefined makes MagnetItem::Appear() return Hold::None, which is how the pause is left out.
  auto rare = withRarity ? stuff->Rare() : Kivra::Blueprint::StuffRare::Undefined;
  // The id is passed on as the crop id too, which MagnetItem uses in the alliance town.
  effect->SetItemTexture(ResourceHelper::GetItemIconTextureByName(stuff->Name()), stuff->Type(), rare, stuffRefID);
  return effect;
}

MagnetEquipment* Equipment(std::int32_t equipmentRefID, std::int32_t count, bool withNewIcon) {
  auto equipment = Designs().Equipment->Item(equipmentRefID);
  auto* effect = equipment ? SpawnGoods<MagnetEquipment>("Magnet Equipment", count) : nullptr;
  if (!effect) return nullptr;
  auto iconOf =
      withNewIcon ? ResourceHelper::GetEquipmentIconTextureByIdNew : ResourceHelper::GetEquipmentIconTextureById;
  // With a count of 0 the icon is not looked up, but the grade is still passed.
  effect->SetEquipmentTexture(count != 0 ? iconOf(equipmentRefID) : nullptr, static_cast<int>(equipment->Grade()));
  return effect;
}

// No design is looked up, so an unknown id still gives an effect. With a count of 0 the template
// keeps its own picture.
MagnetFurniture* Furniture(std::int32_t furnitureRefID, std::int32_t count) {
  auto* effect = SpawnGoods<MagnetFurniture>("Magnet Furniture", count);
  if (effect && count != 0) effect->SetFurnitureTexture(ResourceHelper::GetFurnitureIconTextureById(furnitureRefID));
  return effect;
}

MagnetFieldDeco* Artifact(std::int32_t artifactRefID, std::int32_t count) {
  return Decoration(Designs().Artifact->Item(artifactRefID), count,
                    count != 0 ? ResourceHelper::GetFieldDecoIconTextureById(artifactRefID) : nullptr);
}

MagnetFieldDeco* Specialty(std::int32_t specialtyRefID, std::int32_t count) {
  return Decoration(Designs().Specialty->Item(specialtyRefID), count,
                    count != 0 ? ResourceHelper::GetSpecialtyTextureById(specialtyRefID) : nullptr);
}

MagnetTicket* Ticket(std::int32_t ticketRefID, std::int32_t count) {
  auto ticket = Designs().Ticket->Item(ticketRefID);
  auto* effect = ticket ? SpawnGoods<MagnetTicket>("Magnet Ticket", count) : nullptr;
  // An effect exists here only if the ticket was found, so `*ticket` is valid.
  if (effect) effect->SetItemTexture(ResourceHelper::GetTicketIconTextureByTicketRef(*ticket), ticket->Type());
  return effect;
}

}  // namespace FlyIns
