/*
 * Shows one recipe in a scrolling strip and lets the player pull a copy of it out. UpdateView()
 * must run first, because it stores the recipe, the strip and the element that the other methods
 * read; PressSlot(), ReleaseSlot(), ClickSlot() and OnDrag() do nothing while the recipe is
 * nullptr. PressSlot() opens the tooltip and notes where the strip stands. OnDrag() waits for a
 * pull downwards, then starts the drag component and sends the strip back to the noted position.
 */
#include "game/ui/screens/factory/FactoryRecipeSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/scroll/SpringPanel.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/effects/UIImageLight.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/factory/DragDropFactorySlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "schema/design/Factory.h"
#include "schema/design/Land.h"
#include "schema/wire/Common.h"
#include "schema/wire/Elf.h"

#include <algorithm>

static const engine::Declares<FactoryRecipeSlot> declaredFactoryRecipeSlot("FactoryRecipeSlot", [](auto& type) {
  type.Field("itemTexture", &FactoryRecipeSlot::itemTexture);
  type.Field("lockView", &FactoryRecipeSlot::lockView);
  type.Operation("PressSlot", &FactoryRecipeSlot::PressSlot);
  type.Operation("ReleaseSlot", &FactoryRecipeSlot::ReleaseSlot);
  type.Operation("ClickSlot", &FactoryRecipeSlot::ClickSlot);
  type.Operation("OnDragOut", &FactoryRecipeSlot::SlotDragOut);
  type.Operation("OnDrag", &FactoryRecipeSlot::OnDrag);
});

void FactoryRecipeSlot::UpdateView(engine::ScrollView* strip,
                                   std::shared_ptr<Kivra::Blueprint::FactoryRecipe> newRecipe,
                                   std::int32_t factoryElement) {
  // The new recipe must not be nullptr. It is stored first, because IsLocked(), CheckMaterials()
  // and UpdateElementView() read it from the member.
  recipe = std::move(newRecipe);
  element = factoryElement;
  scrollView = strip;
  GetComponent<engine::DragScrollView>()->scrollView = strip;
  GetComponent<DragDropFactorySlot>()->SetEnabled(false);
  object->SetActive(true);
  itemTexture->texture = ResourceHelper::GetStuffIconTextureById(recipe->ID());

  // CheckMaterials() stands before !isLocked so that it runs for locked recipes too. Otherwise
  // lastSeeds would still belong to the recipe that the slot showed before.
  bool isLocked = IsLocked(), isPossible = CheckMaterials() && !isLocked;
  lockView->SetActive(isLocked);
  lockView->At<engine::Label>("Label")->text = StringUtil::GetLevel(recipe->LevLimit());
  object->At("Arrow")->SetActive(!isLocked);
  object->At("Storage")->SetActive(!isLocked);
  object->At<engine::Label>("Storage/Mine")->text = ToNumberString(Me().Stuff->FindItemByRefID(recipe->ID()));
  object->At("BG/Possible")->SetActive(isPossible);
  object->At("BG/Impossible")->SetActive(!isPossible);
  UpdateElementView();
}

// Reaching the limit is enough: a recipe with limit 12 is open at level 12.
bool FactoryRecipeSlot::IsLocked() const { return Me().Level < recipe->LevLimit(); }

std::int64_t FactoryRecipeSlot::Holdings(std::int32_t itemRef) {
  const MyAvatarData& player = Me();
  std::int64_t inBarn = player.Stuff->FindItemByRefID(itemRef);
  // The two stores are not added up: with 3 in the barn and 20 in the silo, the result is 3.
  return inBarn != 0 ? inBarn : player.Seed->FindItemByRefID(itemRef);
}

bool FactoryRecipeSlot::CheckMaterials() {
  lastSeeds.clear();
  bool isHeld = true;
  // The loop uses &= and not &&, so it goes on after a material that is short, and lastSeeds gets
  // the crops among all three materials.
  for (const auto& material : {recipe->Material1(), recipe->Material2(), recipe->Material3()})
    isHeld &= CheckMaterial(material.get());
  return isHeld;
}

bool FactoryRecipeSlot::CheckMaterial(const Kivra::MaterialItem* material) {
  // A recipe with fewer than three materials has nullptr in the unused places. These count as
  // held.
  if (!material) return true;
  if (DataHelper::IsEmptyCropAfterSupply(material->ItemRef(), material->Count(), 0))
    lastSeeds.push_back(material->ItemRef());
  return Holdings(material->ItemRef()) >= material->Count();
}

// Makes the recipe glow if the element of the land helps it.
void FactoryRecipeSlot::UpdateElementView() {
  auto land = Designs().LandFactoryRecipe->Item(recipe->ID());
  auto helps = [this](const auto& effect) {
    return static_cast<std::int32_t>(effect->ElementType()) == element && effect->Value() > 0;
  };
  // The light is set in both cases, because UpdateView() can give the slot another recipe. A
  // locked recipe, or one without an entry for lands, does not glow.
  GOHelper::GetOrAddComponent<UIImageLight>(itemTexture->object)
      ->SetEnabled(land && !IsLocked() && std::ranges::any_of(land->Effect(), helps));
}

void FactoryRecipeSlot::SwitchToDragView() {
  for (auto* name : {"BG", "Storage", "Arrow"}) {
    if (engine::SceneObject* part = object->Find(name)) part->SetActive(false);
  }
}

void FactoryRecipeSlot::PressSlot() {
  if (!recipe || UIManager::Instance().IsCinematicMode()) return;
  // The drag component stays off until OnDrag() has seen a pull that is long enough, so a short
  // touch does not pick up the recipe.
  GetComponent<DragDropFactorySlot>()->SetEnabled(false);
  startOffset = scrollView->object->LocalPosition();
  if (auto* screen = FactoryWidget::Find()) screen->ShowTooltipView(this);
}

void FactoryRecipeSlot::ReleaseSlot() {
  if (!recipe || UIManager::Instance().IsCinematicMode()) return;
  GetComponent<DragDropFactorySlot>()->SetEnabled(false);
  SlotDragOut();
}

void FactoryRecipeSlot::ClickSlot() {
  if (recipe && !IsLocked() && !UIManager::Instance().IsCinematicMode()) TooltipMessage::SayDrag(object);
}

// Called when the finger leaves the slot. Hides the tooltip, unless the finger drags a copy of the recipe, which the
// tooltip follows.
void FactoryRecipeSlot::SlotDragOut() {
  auto* screen = FactoryWidget::Find();
  if (screen && !isPickingUp_ && !screen->IsRecipeDragging()) screen->HideTooltipView();
}

void FactoryRecipeSlot::OnDrag() {
  constexpr float kPickUpDistance = 50, kSpringStrength = 8;
  const engine::InterfaceTouch* touch = engine::InterfaceInput::Current();
  auto* screen = FactoryWidget::Find();
  if (!recipe || !touch || !screen || IsLocked() || screen->IsRecipeDragging()) return;
  auto* item = GetComponent<DragDropFactorySlot>();
  // Down is negative. With 2 pixels per point, a way of -80 pixels is -40 and still too short,
  // while -120 is -60 and picks the recipe up. Sideways movement does not count.
  if (item->IsEnabled() || touch->total.y / engine::InterfaceRoot::PixelsPerPoint(*object) >= -kPickUpDistance) return;

  // While this is set, SlotDragOut() keeps the tooltip open, even if it is called during the calls
  // below, before the screen reports a dragged recipe.
  isPickingUp_ = true;
  item->SetEnabled(true);
  item->OnPress(true);
  item->StartDragging();
  isPickingUp_ = false;
  // Moves the strip back, because the finger may have pushed it aside on its way down.
  scrollView->currentMomentum = {};
  engine::SpringPanel::Begin(scrollView->object, startOffset, kSpringStrength);
}
