/*
 * Builds and switches the tabs in which a player picks hair, faces and colours. SlotsOf turns a
 * list of designs into slots, ShowParts or ShowColors makes a copy of a template for each slot in
 * a row of the open tab, and a touch hands that copy to the caller's callback. Rows are looked up
 * by currentPartIndex, so a tab has to be opened before its rows are filled or marked. The
 * functions in looks collect the designs on offer and put a chosen part on the player's character.
 */
#include "game/ui/screens/avatar/LookTabs.h"

#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/ColorExtensions.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Avatar.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <fmt/format.h>

static const engine::Declares<LookTabs> declaredLookTabs("LookTabs", [](auto& type) {
  type.Field("topExpanded", &LookTabs::topExpanded);
  type.Field("bottomExpanded", &LookTabs::bottomExpanded);
  type.Field("itemSlot", &LookTabs::itemSlot);
  type.Field("colorSlot", &LookTabs::colorSlot);
});

void LookTabs::Shape(int tab, bool isOpen) {
  engine::SceneObject* part = object->At(std::to_string(tab));
  part->At("View")->SetActive(isOpen);
  part->At("Frame/Top")->SetLocalPosition({0, isOpen ? topExpanded : topShrinked, 0});
  part->At("Frame/Bottom")->SetLocalPosition({0, isOpen ? bottomExpanded : bottomShrinked, 0});
}

void LookTabs::DeactivatePart(int tab) { Shape(tab, false); }

// Closes the old tab before it opens the new one. In the reverse order, a call for the tab that is
// already open would leave it closed.
void LookTabs::ActivatePart(int tab) {
  DeactivatePart(currentPartIndex);
  Shape(tab, true);
  currentPartIndex = tab;

  // Places the tabs by their frames. Their full size would include slots that are scrolled out of view.
  constexpr float kGap = 18;
  // y runs downwards from 0. With the header's values and tab 0 open, tab 0 lies at -140 and its
  // frame ends at -280. After the gap the next frame starts at -298, so the closed tab 1 lies at
  // -322 (24 lower) and tab 2 at -384.
  float y = 0;
  for (engine::SceneObject* part : object->Children()) {
    y -= part->At("Frame/Top")->LocalPosition().y;
    part->SetLocalPosition({0, y, 0});
    y += part->At("Frame/Bottom")->LocalPosition().y - kGap;
  }
}

engine::SceneObject* LookTabs::FindGrid(std::string_view row) const {
  return object->Find(fmt::format("{}/View/{}/Panel/Grids", currentPartIndex, row));
}

// Replaces the whole row: the old slots go, and each new one is a copy of `original` with the
// slot's name, by which Mark and NumberOf recognise it later. `draw` fills in what differs between
// parts and colours.
void LookTabs::Fill(std::string_view row, const engine::Template& original, const std::vector<Slot>& slots,
                    const std::function<void(engine::SceneObject&, const Slot&)>& draw, const OnTouch& onTouch) {
  engine::SceneObject* grid = FindGrid(row);
  if (!grid) return;
  TransformExtensions::RemoveChildren(grid);
  for (const Slot& slot : slots) {
    engine::SceneObject* made = engine::SceneObject::Instantiate(original.Root(), grid);
    GOHelper::SetLayerRecursively(made, grid->Layer());
    made->SetName(slot.name);
    made->At("Selected")->SetActive(slot.isSelected);
    draw(*made, slot);
    // The handler keeps its own copy of onTouch, because a touch comes long after this call has
    // returned. It can hold the plain pointer, as the trigger is part of the slot it points to.
    made->GetComponentInChildren<engine::EventTrigger>(true)->onClick.Add([made, onTouch] { onTouch(made); });
  }
  // Done once, when the grid has all its slots. The scroll view is reset after the layout, not
  // before it.
  grid->GetComponent<engine::Grid>()->Reposition();
  grid->Parent()->GetComponent<engine::ScrollView>()->ResetPosition();
}

// SlotsOf leaves isBought false, so a caller that wants the green background has to set it in the
// slots first.
void LookTabs::ShowParts(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch) {
  auto draw = [](engine::SceneObject& made, const Slot& slot) {
    made.At<engine::TextureWidget>("Icon")->texture = slot.icon;
    made.At<engine::Sprite>("BG")->spriteName = std::string(slot.isBought ? haveItemBG : noItemBG);
  };
  Fill(row, *itemSlot, slots, draw, onTouch);
}

void LookTabs::ShowColors(std::string_view row, const std::vector<Slot>& slots, const OnTouch& onTouch) {
  auto draw = [](engine::SceneObject& made, const Slot& slot) { made.At<engine::Sprite>("Color")->color = slot.color; };
  Fill(row, *colorSlot, slots, draw, onTouch);
}

// Changes only the marks, so the slots stay as they are, unlike after a new Fill. A name that no
// slot has clears every mark in the row.
void LookTabs::Mark(std::string_view row, std::string_view slotName) {
  engine::SceneObject* grid = FindGrid(row);
  if (!grid) return;
  for (engine::SceneObject* slot : grid->Children()) slot->At("Selected")->SetActive(slot->Name() == slotName);
}

// Two digits are the minimum: 7 gives "07", 12 gives "12" and 100 gives "100". Up to 99 the names
// therefore sort like the places.
std::string LookTabs::NameAt(int place) { return fmt::format("{:02}", place); }

// No slot gives -1, just like a name without a number. looks::At answers -1 with nullptr, so the
// result can be passed on unchecked.
int LookTabs::NumberOf(const engine::SceneObject* slot) { return slot ? GUIUtil::NumberOf(*slot, -1) : -1; }

// The picture's source is chosen for each part, so a list may mix hair and faces. Whatever is not
// hair is looked up as a face.
std::vector<LookTabs::Slot> LookTabs::SlotsOf(const Parts& parts, int selected) {
  std::vector<Slot> slots;
  for (int place = 0; const auto& part : parts) {
    bool isHair = EquipmentExtensionMethods::GetSocket(*part) == EquipmentSocket::Hair;
    auto icon =
        (isHair ? ResourceHelper::GetHairTexture : ResourceHelper::GetFaceTexture)(part->BundleNumber(), part->Name());
    slots.push_back({.name = NameAt(place), .icon = icon, .isSelected = place == selected});
    place++;
  }
  return slots;
}

// Serves both colour types, which only need to offer GUIColor(). A design without one still gets a
// slot, in the default colour, so that a slot's number remains its index in `colors`.
static std::vector<LookTabs::Slot> SwatchesOf(const auto& colors, int selected) {
  std::vector<LookTabs::Slot> slots;
  for (int place = 0; const auto& color : colors) {
    slots.push_back({.name = LookTabs::NameAt(place), .isSelected = place == selected});
    if (color->GUIColor()) slots.back().color = ToEngineRGB(*color->GUIColor());
    place++;
  }
  return slots;
}

std::vector<LookTabs::Slot> LookTabs::SlotsOf(const std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>>& colors,
                                              int selected) {
  return SwatchesOf(colors, selected);
}

std::vector<LookTabs::Slot> LookTabs::SlotsOf(const std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>>& colors,
                                              int selected) {
  return SwatchesOf(colors, selected);
}

namespace looks {

// An index in this list is not the colour's ID, since colours that are not on offer are left out.
// At and IDOf lead from the index to the ID.
std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> SkinColors() {
  std::vector<std::shared_ptr<Kivra::Blueprint::SkinColor>> colors;
  for (const auto& [id, color] : Designs().SkinColor->Records()) {
    if (color->Shop()) colors.push_back(color);
  }
  return colors;
}

std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> FirstHairColors() {
  std::vector<std::shared_ptr<Kivra::Blueprint::HairColor>> colors;
  for (const auto& [id, color] : Designs().HairColor->Records()) {
    if (color->AvatarMaker()) colors.push_back(color);
  }
  return colors;
}

// A row's key is also the ID of its part. Rows without such a part are logged and skipped, so
// `action` never receives a null part.
void ForEachMakeItem(const std::function<void(const Kivra::Blueprint::AvatarMakeItem&,
                                              const std::shared_ptr<Kivra::Blueprint::Equipment>&)>& action) {
  const auto& tables = Designs();
  for (const auto& [key, row] : tables.AvatarMakeItem->Records()) {
    if (auto part = tables.Equipment->Item(key)) {
      action(*row, part);
    } else {
      engine::LogWarning("item not found: ItemRefID={}", key);
    }
  }
}

// Each button shows either "Checked" or "Off". A gender other than these two, such as Both, leaves
// both buttons off.
void UpdateGenderButtons(engine::SceneObject& buttons, Kivra::Blueprint::Gender gender) {
  using enum Kivra::Blueprint::Gender;
  for (auto [name, own] : {std::pair{"Male", Male}, {"Female", Female}}) {
    buttons.At(name)->At("Checked")->SetActive(gender == own);
    buttons.At(name)->At("Off")->SetActive(gender != own);
  }
}

void PlayMakeOverSound() { SoundManager::Instance().PlayUI(-1, "2D-Avatar-MakeOver", 0.7f, false); }

// Both checks come before the first change, so `look` is untouched when this returns false. Hair
// sets only the hair's colour and any other part only the skin's, so the other ID is ignored.
bool TryOn(CharacterAppearenceData& look, const std::shared_ptr<Kivra::Blueprint::Equipment>& part, int hairColorID,
           int skinColorID) {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !part) return false;
  if (EquipmentExtensionMethods::GetSocket(*part) == EquipmentSocket::Hair) {
    look.SetHairColor(hairColorID);
  } else {
    look.SetSkinColor(skinColorID);
  }
  look.SetEquipment(part);
  CharacterHelper::ApplyOutfit(look, player);
  return true;
}

int RandomPlace(std::size_t count) { return count == 0 ? -1 : engine::RandomRange(0, static_cast<int>(count)); }

}  // namespace looks
