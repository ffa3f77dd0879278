// The strip of recipes on the factory screen, and the start of a production.

#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/factory/FactoryTooltipWidget.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Factory.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

using engine::SceneObject;

// Fills the strip with the factory's recipes, pages through it with the arrows, and starts a
// production when a recipe is dropped on the queue. ResetRecipeData() chooses and sorts
// recipeList, and SetRecipeView() gives each entry a slot named after its two-digit index, by
// which GetButton() finds it again. During a drag, ShowPossibleSlot() previews the recipe in the
// first free place of the queue. OnMakeStart() then leads through the checks and confirmations to
// SendMakeStart(), which needs the factory's lock.
static std::string RecipeSlotName(std::size_t index) { return fmt::format("{:02}", index); }

// Lists the recipes that the player can make, and the next one to be unlocked.
void FactoryWidget::ResetRecipeData() {
  if (!factoryData->FactoryRef) return;
  recipeList.clear();
  for (const auto& [id, recipe] : Designs().FactoryRecipe->Records()) {
    if (recipe->Factory() == DesignID()) recipeList.push_back(recipe);
  }
  // The ID settles ties between recipes of the same level, so the order is always the same.
  std::ranges::sort(recipeList, {}, [](const auto& recipe) { return std::pair(recipe->LevLimit(), recipe->ID()); });
  auto locked = std::ranges::find_if(recipeList, [](const auto& recipe) { return recipe->LevLimit() > Me().Level; });
  // Sorting by level puts all locked recipes at the end, so cutting after the first one keeps a
  // single preview. At level 5, limits of 1, 3, 6, 6 and 9 leave 1, 3 and the 6 with the lower ID.
  if (locked != recipeList.end()) recipeList.erase(locked + 1, recipeList.end());
}

engine::ScrollView* FactoryWidget::RecipeStrip() const {
  return recipesGrid->object->Parent()->GetComponent<engine::ScrollView>();
}

void FactoryWidget::SetRecipeView() {
  for (std::size_t i = 0; i < recipeList.size(); i++) {
    // Slots from an earlier call are found by name and filled again, so repeated calls do not pile
    // up copies.
    SceneObject* slot = recipesGrid->object->Find(RecipeSlotName(i));
    if (!slot) slot = SceneObject::Instantiate(recipeSlot->Root(), recipesGrid->object);
    slot->SetName(RecipeSlotName(i));
    slot->GetComponent<FactoryRecipeSlot>()->UpdateView(RecipeStrip(), recipeList[i], factoryData->Element);
  }
  recipesGrid->Reposition();
  for (auto* arrow : {"Arrow/L", "Arrow/R"})
    viewTransform->At(arrow)->SetActive(std::ssize(recipeList) > MinCountForArrow);
  UpdatePos();
}

// Up to three recipes stay in the middle. A longer strip begins at the left edge and can be scrolled.
void FactoryWidget::UpdatePos() {
  bool scrolls = recipeList.size() > 3;
  if (scrolls) recipesGrid->object->SetLocalPosition({-250, recipesGrid->object->LocalPosition().y, 0});
  RecipeStrip()->SetEnabled(scrolls);
}

SceneObject* FactoryWidget::GetButton(std::int32_t recipeID) const {
  auto found = std::ranges::find(recipeList, recipeID, &Kivra::Blueprint::FactoryRecipe::ID);
  return found == recipeList.end() ? nullptr : recipesGrid->object->Find(RecipeSlotName(found - recipeList.begin()));
}

// The clip offset at which the last recipe touches the right edge of the page. If cells were 150
// wide, ten recipes would give 1500 - 1030 = 470.
float FactoryWidget::LastPageOffset() const {
  return std::trunc(recipesGrid->cellWidth * static_cast<float>(recipeList.size()) - AutoDragX);
}

void FactoryWidget::SetRecipePosition(bool toTheRight) {
  constexpr float kSeconds = 0.4f;
  // Clicks are ignored until both tweens have finished, since each resets its own ID at the end. A
  // second pair would start from a half-moved strip.
  if (tweenPosID != 0 || tweenClipID != 0) return;
  RecipeStrip()->DisableSpring();
  engine::Ref<engine::Panel> panel = RecipeStrip()->GetPanel();
  float from = panel->ClipOffset().x;
  // Moves by one page but stops at the ends. With a last offset of 470, a step right from 0 goes
  // to 470 instead of 1030, and a step left from there goes back to 0.
  float to = toTheRight ? std::min(LastPageOffset(), std::trunc(from + AutoDragX))
                        : std::max(std::trunc(from) - AutoDragX, 0.0f);
  // The panel moves against its clip offset: as the offset grows to the right, the panel slides
  // left by the same amount. Both tweens need the same duration and easing, or the visible window
  // would drift during the movement.
  tweenPosID = engine::Tweens::MoveLocalX(panel->object, -to, kSeconds)
                   .Ease(engine::EaseType::easeInOutQuad)
                   .OnComplete([this] { tweenPosID = 0; })
                   .Id();
  auto clip = [panel](float x) { panel->SetClipOffset({x, panel->ClipOffset().y}); };
  tweenClipID = engine::Tweens::Value(panel->object, from, to, kSeconds, clip)
                    .Ease(engine::EaseType::easeInOutQuad)
                    .OnComplete([this] { tweenClipID = 0; })
                    .Id();
}

void FactoryWidget::EnableArrow() {
  constexpr float kNearEnough = 30;
  if (std::ssize(recipeList) <= MinCountForArrow) return;
  float offset = RecipeStrip()->GetPanel()->ClipOffset().x;
  // An arrow is disabled within 30 units of its end. With a last offset of 470, the left one works
  // from 30 upwards and the right one up to 440.
  viewTransform->At<engine::Button>("Arrow/L")->SetEnabled(offset >= kNearEnough);
  viewTransform->At<engine::Button>("Arrow/R")->SetEnabled(offset <= LastPageOffset() - kNearEnough);
}

// ---- Dragging a recipe

void FactoryWidget::ShowTooltipView(FactoryRecipeSlot* slot) {
  if (!slot->recipe) return;
  tooltipView->selectedSlot = slot;
  tooltipView->Show();
}

void FactoryWidget::HideTooltipView() { tooltipView->Hide(); }

void FactoryWidget::UpdateTooltipPos(SceneObject* target) {
  if (tooltipView->IsExpanded()) tooltipView->UpdateTooltipPos(target);
}

void FactoryWidget::OnDragStartFactorySlot() {
  // Also keeps Sweep() from collecting finished products that the finger crosses on its way to the
  // queue.
  isRecipeDragging = true;
  if (UIManager::Instance().IsTutorialMode() && !factoryData->IsProcessing())
    WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
}

void FactoryWidget::OnDragReleaseFactorySlot() {
  isRecipeDragging = false;
  HideTooltipView();
}

// productList includes the product in work, so that one takes up capacity too.
bool FactoryWidget::IsQueueFull() const { return std::ssize(productList) >= factoryData->Capacity; }

engine::TextureWidget* FactoryWidget::FirstFreeIcon() const {
  // Places count from 0, so the size of the list is the first free place: two products fill 0 and
  // 1, and 2 is free. Capacity is not considered here, which is why ShowPossibleSlot() asks
  // IsQueueFull() first.
  FactoryProductSlot* slot = SlotAt(productList.size());
  return slot ? slot->object->At<engine::TextureWidget>("Child/Icon") : nullptr;
}

void FactoryWidget::ShowPossibleSlot(SceneObject* recipe) {
  auto* slot = recipe ? recipe->GetComponent<FactoryRecipeSlot>() : nullptr;
  // With showMakePossible set, further calls during the same hover return at once.
  if (showMakePossible || IsQueueFull() || !slot || !slot->recipe || !FirstFreeIcon()) return;
  // The recipe's ID also serves as the stuff ID for the picture.
  FirstFreeIcon()->texture = ResourceHelper::GetStuffIconTextureById(slot->recipe->ID());
  FirstFreeIcon()->object->SetLocalScale(engine::Vector3::One() * FactoryProductSlot::kIconScale);
  showMakePossible = true;
}

void FactoryWidget::HidePossibleSlot() {
  // Finds the previewed slot again only while productList keeps its length, so the preview should
  // be hidden before a new product is added to the list.
  if (auto* icon = FirstFreeIcon()) icon->texture = nullptr;
  showMakePossible = false;
}

void FactoryWidget::OnMakeStart(FactoryRecipeSlot* slot) {
  if (factoryData->IsLocked()) return;
  if (IsQueueFull()) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_Factory_Full");
  if (!slot || !slot->recipe) return;
  // The player's materials may have changed since the strip was drawn.
  slot->CheckMaterials();
  // The check above has just refreshed lastSeeds. If it lists anything, the player must confirm
  // before the production goes on.
  if (slot->lastSeeds.empty()) return MakeStart(*slot);
  // The action is bound to the slot's object because the callback holds a bare pointer to the
  // slot.
  auto goOn = GOAction<>::New(slot->object)->OnLive([this, slot] { MakeStart(*slot); });
  WidgetManager::Instance().CropSeedConfirm(slot->lastSeeds, goOn, nullptr, GetComponent<engine::Panel>()->depth);
}

void FactoryWidget::MakeStart(FactoryRecipeSlot& slot) {
  // The ID is copied so that the payment callback does not need the slot, which may be gone by the
  // time the player decides.
  std::int32_t recipeID = slot.recipe->ID();
  // Checked again, because the player may have spent time on the seed confirmation. If materials
  // are missing, the production is sent only through the payment dialog's callback.
  if (slot.CheckMaterials()) return SendMakeStart(recipeID);
  WidgetManager::Instance().CrystalPayment(
      MaterialList::Of(*slot.recipe).WithoutGaps().Materials(),
      GOAction<>::New(object)->OnLive([this, recipeID] { SendMakeStart(recipeID); }), nullptr,
      GetComponent<engine::Panel>()->depth);
}

void FactoryWidget::SendMakeStart(std::int32_t recipeID) {
  // While another request holds the lock, the start is dropped, not queued.
  if (!factoryData->TryLock()) return;
  NetworkHelper::SendFactoryProductAdd(*factoryData, recipeID)->Unlock(factoryData)->OnSuccess(object, [this] {
    ChangeFactoryStatus();
  });
}
