/*
 * Compares a list of needed goods with what the barn holds. Shortfall() does the central work:
 * IsHeld(), Price() and BuyShortfall() are all built on its result, so a change there reaches all
 * three. Show() and ShowTooltip() instead work by place, matching an index in the list with a
 * child of the same name. Nothing about the barn is stored, so answers can change between two
 * calls.
 */
#include "game/ui/screens/shared/MaterialList.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/requests/ShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Common.h"

namespace {

// The test for nullptr comes first, so callers may pass an empty place.
bool AsksForSomething(const MaterialList::Material& material) { return material && material->ItemRef() != 0; }

std::int64_t CountInBarn(const Kivra::MaterialItem& material) {
  return Me().Stuff->FindItemByRefID(material.ItemRef());
}

}  // namespace

// Later materials move up: if place 1 is empty, the material from place 2 gets place 1, and with
// it another slot in Show().
MaterialList MaterialList::WithoutGaps() const {
  MaterialList list = *this;
  std::erase_if(list.materials_, std::not_fn(AsksForSomething));
  return list;
}

// Asks for all missing goods, because with ForSale a missing item without a price would be left
// out and the list would count as held.
bool MaterialList::IsHeld() const { return Shortfall(Missing::All).empty(); }

// Builds new items that hold only the missing amount and leaves the list's own materials
// unchanged. With 10 needed and 3 in the barn, the new item has a count of 7.
std::vector<MaterialList::Material> MaterialList::Shortfall(Missing which) const {
  std::vector<Material> shortfall;
  for (const Material& material : materials_) {
    if (!AsksForSomething(material)) continue;
    std::int64_t missing = material->Count() - CountInBarn(*material);
    if (missing <= 0) continue;
    // The price is asked for the missing amount, not for the whole need.
    if (which == Missing::ForSale && DataHelper::CalcCrystalOnItemPrice(material->ItemRef(), missing) <= 0) continue;
    auto lack = std::make_shared<Kivra::MaterialItem>();
    lack->SetItemRef(material->ItemRef());
    lack->SetCount(static_cast<std::int32_t>(missing));
    shortfall.push_back(lack);
  }
  return shortfall;
}

// Sums over the goods for sale only, so an item without a price adds nothing. The result is 0 if
// nothing that can be bought is missing.
std::int32_t MaterialList::Price() const {
  std::int32_t crystals = 0;
  for (const Material& lack : Shortfall())
    crystals += DataHelper::CalcCrystalOnItemPrice(lack->ItemRef(), lack->Count());
  return crystals;
}

std::string MaterialList::HeldOfNeeded(std::int64_t held, std::int64_t needed) {
  std::string text = ToNumberString(held);
  // Holding exactly the needed amount is enough and stays uncoloured; 3 of 10 gives
  // "[FC321D]3[-]/10".
  if (held < needed) text = "[FC321D]" + text + "[-]";
  return text + "/" + ToNumberString(needed);
}

void MaterialList::Show(engine::SceneObject* view, std::string_view countLabel,
                        std::optional<engine::Color> outline) const {
  // Ends at the first number that has no child, so the children must be numbered from 0 without a
  // gap. Slots beyond the end of the list get nullptr and are hidden.
  for (std::size_t place = 0; engine::SceneObject* slot = view->Find(std::to_string(place)); ++place) {
    Material material = place < materials_.size() ? materials_[place] : nullptr;
    slot->SetActive(AsksForSomething(material));
    if (!slot->IsActiveSelf()) continue;
    slot->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(material->ItemRef());
    auto* count = slot->At<engine::Label>(countLabel);
    count->text = HeldOfNeeded(CountInBarn(*material), material->Count());
    if (outline) count->effectColor = *outline;
  }
}

void MaterialList::ShowTooltip(engine::SceneObject* slot) const {
  for (std::size_t place = 0; place < materials_.size(); ++place) {
    if (slot->Name() != std::to_string(place) || !AsksForSomething(materials_[place])) continue;
    TItem{TItemType::Stuff, materials_[place]->ItemRef()}.ShowTooltip(slot, {.offersShortCut = true});
  }
}

NetworkHelper::Context MaterialList::BuyShortfall(std::shared_ptr<LockableBase> lock, Missing which) const {
  // The lock is taken before the shortfall is computed, so a second touch during a purchase ends
  // here.
  if (!lock->TryLock()) return NetworkHelper::DroppedRequest();
  // `which` decides what is requested, but the price covers the goods for sale in both cases.
  return NetworkHelper::SendBarnMaterialItemBuy(Shortfall(which), Price())
      ->Unlock(lock)
      ->OnUnderflowCrystal(OfferCrystals());
}
