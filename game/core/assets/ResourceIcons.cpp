/*
 * Turns the number of a design into the picture that stands for it in the interface. A lookup
 * takes the row from the design tables and hands its name, with the archive number where there is
 * one, to a loader that works by name. A number without a row gives the icon for missing ones, but
 * a row whose picture is absent gives what the loader returns, which can be nullptr. Tickets are
 * sorted by type first, and those for craft designs lead on to the icon of their product.
 */
#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

#include <fmt/format.h>

#include <algorithm>

using Kivra::Blueprint::TicketType;

namespace ResourceHelper {
namespace {

using Icon = std::shared_ptr<engine::Texture>;

// The ticket's own ID is also the key of its craft design, whose product is then looked up in the
// table that fits the ticket's type. The last return serves CraftDesign_E, because
// GetTicketIconTextureByTicketRef() calls this for the three CraftDesign types only. A further
// type needs its own line above it, or its product would be searched among the equipment.
Icon GetCraftDesignIcon(const Kivra::Blueprint::Ticket& ticket) {
  auto design = Designs().CraftDesign->Item(ticket.ID());
  if (!design) return GetMissingItemIconTexture();
  if (ticket.Type() == TicketType::CraftDesign_A) return GetFieldDecoIconTextureById(design->Product());
  if (ticket.Type() == TicketType::CraftDesign_F) return GetFurnitureIconTextureById(design->Product());
  return GetEquipmentIconTextureById(design->Product());
}

// Masters are hired with tickets of five grades, which have one icon each.
Icon GetMasterHireIcon(const Kivra::Blueprint::Ticket& ticket) {
  static constexpr std::pair<int, std::string_view> kGrades[] = {
      {10001, "R"}, {10002, "SR"}, {10003, "UR"}, {10004, "MR"}, {10005, "LR"}};
  // ID 10003 finds "UR" and loads "Master_Rental_Ticket_UR". An ID that is not in the table, such
  // as 10006, ends at std::end() and must not be dereferenced.
  auto grade = std::ranges::find(kGrades, ticket.ID(), [](auto& entry) { return entry.first; });
  if (grade == std::end(kGrades)) return GetMissingItemIconTexture();
  return GetItemIconTextureByName(fmt::format("Master_Rental_Ticket_{}", grade->second));
}

}  // namespace

// Stuff needs no archive number, because GetItemIconTextureByName() reads from the one item
// archive without a number.
Icon GetStuffIconTextureById(std::int32_t refID) {
  auto stuff = Designs().Stuff->Item(refID);
  return stuff ? GetItemIconTextureByName(stuff->Name()) : GetMissingItemIconTexture();
}

// The picture is named after the exterior, so artifacts with the same exterior and archive number
// share an icon.
Icon GetFieldDecoIconTextureById(std::int32_t refID) {
  auto deco = Designs().Artifact->Item(refID);
  return deco ? GetFieldDecoIconTextureByName(deco->BundleNumber(), deco->Exterior()) : GetMissingItemIconTexture();
}

Icon GetFurnitureIconTextureById(std::int32_t refID) {
  auto furniture = Designs().Furniture->Item(refID);
  if (!furniture) return GetMissingItemIconTexture();
  return GetFurnitureIconTextureByName(furniture->BundleNumber(), furniture->Name());
}

Icon GetEquipmentIconTextureById(std::int32_t refID) {
  auto equipment = Designs().Equipment->Item(refID);
  if (!equipment) return GetMissingItemIconTexture();
  return GetEquipmentIconTextureByName(equipment->BundleNumber(), equipment->Name());
}

Icon GetEquipmentIconTextureByIdNew(std::int32_t refID) {
  auto equipment = Designs().Equipment->Item(refID);
  if (!equipment) return GetMissingItemIconTexture();
  // The socket decides the type of the archive, so the same number and name can lead to another
  // archive than in GetEquipmentIconTextureById(), which reads CharacterEquipment.
  E_BUNDLE_TYPE type = GetBundleTypeBySocket(EquipmentExtensionMethods::GetSocket(*equipment));
  // This calls Load() directly, so the icon does not join those that the loaders by name keep in
  // memory. If it is missing, the caller gets nullptr and not the replacement icon.
  auto icon = Load<engine::Texture>(type, equipment->BundleNumber(), fmt::format("Icons/{}", equipment->Name()));
  if (!icon) engine::LogWarning("Cannot find equipment icon texture: Name={}", equipment->Name());
  return icon;
}

// Specialties have their own table, but their pictures are in the archives of the field
// decorations.
Icon GetSpecialtyTextureById(std::int32_t refID) {
  auto specialty = Designs().Specialty->Item(refID);
  if (!specialty) return GetMissingItemIconTexture();
  return GetFieldDecoIconTextureByName(specialty->BundleNumber(), specialty->Exterior());
}

Icon GetTicketIconTextureById(std::int32_t ticketRefID) {
  auto ticket = Designs().Ticket->Item(ticketRefID);
  return ticket ? GetTicketIconTextureByTicketRef(*ticket) : GetMissingItemIconTexture();
}

Icon GetTicketIconTextureByTicketRef(const Kivra::Blueprint::Ticket& ticket) {
  switch (ticket.Type()) {
    case TicketType::Dweller:
      return GetNpcIconTexture(ticket.Name());
    case TicketType::CraftDesign_A:
    case TicketType::CraftDesign_F:
    case TicketType::CraftDesign_E:
      return GetCraftDesignIcon(ticket);
    case TicketType::MasterHire:
      return GetMasterHireIcon(ticket);
    // These two types have one picture each, whatever the name of the ticket is.
    case TicketType::RouletteCoin:
      return GetItemIconTextureByName("AD_RouletteCoin");
    case TicketType::ElPay:
      return GetItemIconTextureByName("AD_EP");
    // A ticket with an empty name still gets a picture here, because GetItemIconTextureByName()
    // puts another name in its place.
    default:
      return GetItemIconTextureByName(ticket.Name());
  }
}

}  // namespace ResourceHelper
