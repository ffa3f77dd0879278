/*
 * Sells hair, faces and colours, and shows them on the character before they are paid for.
 * UpdateDataSource() fills the lists and sets both `chosen` and `worn` to the stored look. A tap
 * then goes through Choose(), which changes `chosen` and the price, and ChangeHairPart() or
 * ChangeFacePart() dresses the character. SendPacket() sends `chosen` if it differs from `worn`. A
 * slot's name is a place in its list, so a row has to be filled again whenever its list changes.
 * isTrying_ marks a look that must come off if the screen closes without a submit.
 */
#include "game/ui/screens/avatar/BeautyShopWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/PartRules.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "schema/design/Avatar.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <algorithm>

static const engine::Declares<BeautyShopWidget, PopupBaseSlideH> declaredBeautyShopWidget(
    "BeautyShopWidget", [](auto& type) {
      type.Field("table", &BeautyShopWidget::table);
      type.Field("button", &BeautyShopWidget::button);
      type.Operation("OnClickPart", &BeautyShopWidget::OnClickPart);
      type.Operation("OnClickSubmit", &BeautyShopWidget::OnClickSubmit);
      type.Operation("OnClickClose", &BeautyShopWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BeautyShopWidget::OnNavigateBack);
    });

static bool IsBeautyBought(std::int32_t partID) { return std::ranges::count(Me().OutfitBeautyBoughtList, partID); }

// Returns the design's index in the list, or -1.
static int PlaceOfDesign(const auto& designs, std::int32_t id) {
  // With IDs 5, 8 and 9 in the list, ID 8 gives 1 and ID 6 gives -1, which SlotsOf() takes as no
  // mark.
  auto found = std::ranges::find(designs, id, [](const auto& design) { return design->ID(); });
  return found == designs.end() ? -1 : static_cast<int>(found - designs.begin());
}

void BeautyShopWidget::Start() { SetupViewTransform(object->At("Child")); }

void BeautyShopWidget::OnUpdateView() {
  // Has to come first, because the rows and the price are both worked out from the lists and from
  // `chosen`.
  UpdateDataSource();
  ActivatePart(0);
  UpdatePrice();
}

void BeautyShopWidget::OnBeginShrink() {
  // The exchange clears the flag, so the stored look is put back once. After a submit the flag is
  // already false, and the new look stays on until the answer.
  if (std::exchange(isTrying_, false)) Jobs::DressPlayerAsStored();
}

// Runs at each update of the view and drops any choice not yet sent, since `chosen` starts again
// from the stored look.
void BeautyShopWidget::UpdateDataSource() {
  const auto& tables = Designs();
  const CharacterAppearenceData& look = *Me().Appearence;
  hairs = faces = {};
  for (const auto& [id, part] : tables.Equipment->Records()) {
    bool isOnSale = part->BeautyShop() != 0 || part->MagicShop() != 0;
    bool suits = part->Gender() == Kivra::Blueprint::Gender::Both || part->Gender() == look.Gender;
    // A part needs one of the two shops, a fitting gender and a level within reach. With a limit
    // of 10, a player at level 9 does not see it and one at level 10 does.
    if (!isOnSale || !suits || part->LevLimit() > Me().Level) continue;
    EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(*part);
    if (socket == EquipmentSocket::Hair) hairs.push_back(part);
    if (socket == EquipmentSocket::Face) faces.push_back(part);
  }

  hues.clear();
  hairColorPresets.clear();
  for (const auto& [id, color] : tables.HairColor->Records()) {
    // Every colour joins the shades of its group, including the pure hue that stands for the group
    // in the hue row. Shades() relies on this.
    hairColorPresets[color->HueGroup()].push_back(color);
    if (color->PureHue()) hues.push_back(color);
  }
  std::ranges::stable_sort(hues, std::greater(), [](const auto& color) { return color->HueSortKey(); });
  for (auto& [group, shades] : hairColorPresets) {
    std::ranges::stable_sort(shades, std::greater(), [](const auto& color) { return color->SortKey(); });
  }
  faceColorPresets = looks::SkinColors();

  // Starting equal makes the price 0 and leaves nothing to send until the player picks something.
  chosen = worn = {.hair = looks::IDOf(look.GetEquipmentBySocket(EquipmentSocket::Hair, true)),
                   .hairColor = look.HairColorRefID,
                   .face = looks::IDOf(look.GetEquipmentBySocket(EquipmentSocket::Face, true)),
                   .skinColor = look.SkinColorRefID};
  removeHeadAcc = false;
  auto color = tables.HairColor->Item(worn.hairColor);
  // Finds the hue whose group holds the worn colour, so that the brightness row opens with the
  // right shades. The result is -1 if the colour is unknown or its group has no pure hue.
  auto hue =
      std::ranges::find_if(hues, [&](const auto& pure) { return color && pure->HueGroup() == color->HueGroup(); });
  currentHueIndex = hue == hues.end() ? -1 : static_cast<int>(hue - hues.begin());
}

BeautyShopWidget::HairColors BeautyShopWidget::Shades() const {
  // An index of -1 falls back to the first hue. With no hues at all the result is an empty list.
  // The at() below finds its group, because each colour in `hues` was also added to
  // hairColorPresets.
  auto hue = looks::At(hues, std::max(currentHueIndex, 0));
  return hue ? hairColorPresets.at(hue->HueGroup()) : HairColors();
}

// -- Tabs and rows.

void BeautyShopWidget::OnClickPart(engine::SceneObject* tab) {
  int number = LookTabs::NumberOf(tab);
  if (IsExpanded() && number >= 0 && number != table->CurrentPartIndex()) ActivatePart(number);
}

void BeautyShopWidget::ActivatePart(int tab) {
  auto to = [this](auto operation) { return std::bind_front(operation, this); };
  table->ActivatePart(tab);
  if (tab == 0) {
    table->ShowParts("Item", PartSlots(hairs, chosen.hair), to(&BeautyShopWidget::OnSelectHair));
    // No hue is marked here; the exact colour is marked in the brightness row, which only the hair
    // tab fills.
    table->ShowColors("Color", LookTabs::SlotsOf(hues, -1), to(&BeautyShopWidget::OnSelectHairHue));
    ResetLayoutHairBrightness();
  } else {
    table->ShowParts("Item", PartSlots(faces, chosen.face), to(&BeautyShopWidget::OnSelectFace));
    table->ShowColors("Color", LookTabs::SlotsOf(faceColorPresets, PlaceOfDesign(faceColorPresets, chosen.skinColor)),
                      to(&BeautyShopWidget::OnSelectFaceColor));
  }
}

std::vector<LookTabs::Slot> BeautyShopWidget::PartSlots(const LookTabs::Parts& parts, std::int32_t chosenID) const {
  std::vector<LookTabs::Slot> slots = LookTabs::SlotsOf(parts, PlaceOfDesign(parts, chosenID));
  // SlotsOf() keeps the order of `parts`, so the same index fits both lists.
  for (std::size_t i = 0; i < slots.size(); i++) slots[i].isBought = IsBeautyBought(parts[i]->ID());
  return slots;
}

void BeautyShopWidget::ResetLayoutHairBrightness() {
  // Uses the shades of the current hue. If the chosen colour belongs to another group, its place
  // is -1 and nothing is marked.
  HairColors shades = Shades();
  table->ShowColors("Bright", LookTabs::SlotsOf(shades, PlaceOfDesign(shades, chosen.hairColor)),
                    std::bind_front(&BeautyShopWidget::OnSelectHairBrightness, this));
}

// -- Choices.

template <class List>
bool BeautyShopWidget::Choose(const List& list, const engine::SceneObject* slot, std::int32_t& chosenID) {
  // The shared first step of every choice. It returns false, with nothing changed, for a slot
  // outside the list, for the design already chosen or while the screen is sliding. `chosenID`
  // refers to a field of `chosen`, so UpdatePrice() already counts the new design.
  auto design = looks::At(list, LookTabs::NumberOf(slot));
  if (!IsExpanded() || !design || design->ID() == chosenID) return false;
  chosenID = design->ID();
  isTrying_ = true;
  UpdatePrice();
  return true;
}

void BeautyShopWidget::OnSelectHair(engine::SceneObject* slot) {
  if (!Choose(hairs, slot, chosen.hair)) return;
  ChangeHairPart();
  table->Mark("Item", slot->Name());
}

void BeautyShopWidget::OnSelectHairHue(engine::SceneObject* slot) {
  int place = LookTabs::NumberOf(slot);
  // Remembers the hue before Choose() runs, because the shades below depend on it and not on the
  // chosen colour.
  if (!IsExpanded() || std::exchange(currentHueIndex, place) == place) return;
  // Choosing a hue also chooses its pure colour. If that colour was chosen already, the hair stays
  // as it is, but the brightness row still has to be filled with the new group.
  if (Choose(hues, slot, chosen.hairColor)) ChangeHairPart();
  ResetLayoutHairBrightness();
}

void BeautyShopWidget::OnSelectHairBrightness(engine::SceneObject* slot) {
  // Shades() gives the same list in the same order as the row was filled from, so the slot's
  // number still fits.
  if (!Choose(Shades(), slot, chosen.hairColor)) return;
  ChangeHairPart();
  table->Mark("Bright", slot->Name());
}

void BeautyShopWidget::OnSelectFace(engine::SceneObject* slot) {
  if (!Choose(faces, slot, chosen.face)) return;
  ChangeFacePart();
  table->Mark("Item", slot->Name());
}

void BeautyShopWidget::OnSelectFaceColor(engine::SceneObject* slot) {
  if (!Choose(faceColorPresets, slot, chosen.skinColor)) return;
  ChangeFacePart();
  table->Mark("Color", slot->Name());
}

// Shows the part on the character. 0 stands for the default part, which every character has.
static void TryOn(CharacterBase* character, EquipmentSocket slot, std::int32_t part) {
  if (part == 0) part = PartRules::DefaultPartID(slot, Me().Appearence->Gender);
  CharacterHelper::EquipEquipment(character, part, false);
}

// Changes only the character. The avatar's data changes with the server's answer.
void BeautyShopWidget::ChangeHairPart() {
  CharacterBase* character = Me().Character.Get();
  if (!character) return;
  auto hat = Me().Appearence->GetEquipmentBySocket(EquipmentSocket::HeadAcc, true);
  // A hat that clears the hair's socket would hide the new hair, so it is taken off. The hat is
  // read from the stored look, which still has it, so removeHeadAcc makes sure that it comes off
  // once and also tells SendPacket() to remove it for good.
  if (hat && Overlaps(static_cast<EquipmentSocket>(hat->ClearParts()), EquipmentSocket::Hair)) {
    if (!std::exchange(removeHeadAcc, true)) CharacterHelper::UnequipEquipment(character, hat->ID(), false);
  }
  character->SetHairColorRefID(chosen.hairColor);
  TryOn(character, EquipmentSocket::Hair, chosen.hair);
}

void BeautyShopWidget::ChangeFacePart() {
  CharacterBase* character = Me().Character.Get();
  if (!character) return;
  character->SetSkinColorRefID(chosen.skinColor);
  TryOn(character, EquipmentSocket::Face, chosen.face);
  // Puts the clothes on again, which also gives arms and legs the new skin colour.
  for (const auto& part : Me().Appearence->Outfit) {
    // Skips parts that do not cover the body, such as the hair and the face just put on.
    if (!Overlaps(EquipmentExtensionMethods::GetSocket(*part), EquipmentSocket::Body)) continue;
    CharacterHelper::EquipEquipment(character, part->ID(), false);
  }
}

// -- Paying.

void BeautyShopWidget::UpdatePrice() {
  // Adds up whatever differs from the worn look, starting from zero each time. With a new hair for
  // 300 hearts, a face bought before and a new hair colour for 50 hearts, the sum is 350 hearts.
  const auto& tables = Designs();
  heart = crystal = 0;
  for (auto part : {&Look::hair, &Look::face}) {
    auto design = tables.Equipment->Item(chosen.*part);
    // A part already worn or bought costs nothing. Colours have no such list, so addColor()
    // charges for any colour other than the worn one.
    if (!design || chosen.*part == worn.*part || IsBeautyBought(design->ID())) continue;
    heart += design->DisplayShopHeart();
    crystal += design->DisplayShopCrystal();
  }
  auto addColor = [this](const auto& color, std::int32_t wornID) {
    if (!color || color->ID() == wornID) return;
    heart += color->PriceHeart();
    crystal += color->PriceCrystal();
  };
  addColor(tables.HairColor->Item(chosen.hairColor), worn.hairColor);
  addColor(tables.SkinColor->Item(chosen.skinColor), worn.skinColor);

  auto show = [this](std::string_view path, std::int32_t price, std::int32_t held) {
    engine::SceneObject* tag = viewTransform->At(path);
    tag->SetActive(true);
    tag->At<engine::Label>("Label")->text = NumberExtensions::ToNumberString(price);
    // Compares each currency by itself, and holding exactly the price is enough.
    WidgetExtensions::SetFulfilled(tag->At<engine::Label>("Label"), held >= price);
  };
  show("Price/Crystal", crystal, Me().Money->Crystal());
  show("Price/Heart", heart, Me().Money->Heart());

  // The button stays usable when the player cannot pay; SendPacket() and the server deal with that
  // case.
  button->enableButton = true;
  TDoubleClickButton::SetPrice(button->object, crystal);
}

void BeautyShopWidget::SendPacket() {
  // If the player cannot pay, the servers refuse the new look, and the hat has to stay on.
  const auto& money = *Me().Money;
  // Both currencies must suffice. With a price of 350 hearts and 0 crystals, holding 350 hearts
  // and no crystals passes.
  bool isAffordable = money.Heart() >= heart && money.Crystal() >= crystal;
  if (removeHeadAcc && isAffordable) NetworkHelper::SendOutfitRemove(Kivra::Blueprint::Socket::HeadAcc);
  // Nothing is sent if the player has gone back to the worn look, which also leaves the bag
  // unlocked.
  if (chosen != worn) {
    LockStorage::ClothBag->TryLock();
    NetworkHelper::SendOutfitBeautyReplace(chosen.face, chosen.skinColor, chosen.hair, chosen.hairColor)
        ->Unlock(LockStorage::ClothBag);
  }
  looks::PlayMakeOverSound();
}

void BeautyShopWidget::OnClickSubmit() {
  if (!IsExpanded()) return;
  // Must run before the screen closes, because it reads the choices and prices of this visit.
  SendPacket();
  isTrying_ = false;  // an answer dresses the character, also after a failure
  UIManager::Instance().ChangeToBasicState();
}
