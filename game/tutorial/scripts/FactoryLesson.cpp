/*
 * Provides the steps from which a factory lesson is put together: finding the factory, starting a
 * recipe, speeding up the work and collecting the goods. Each step hands Guide a function that
 * points at the right thing for the moment and a condition that ends the step. The conditions read
 * the factory's data and not the touches, so a step also ends when the player gets there in
 * another way. While the data is locked a request is still open, and the steps wait for its
 * outcome before they decide.
 */
#include "game/tutorial/scripts/FactoryLesson.h"

#include "engine/widgets/Grid.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/design/BlueprintStorage.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Constant.h"
#include "schema/design/Factory.h"
#include "schema/wire/Common.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>
#include <vector>

namespace {

// Whether the player can finish the work at once, because it is free at their level or they have the crystals.
bool CanHurry(const FactoryData& factory) {
  const MyAvatarData& me = Me();
  // Up to and including this level the crystals are not looked at.
  if (me.Level <= ConstantOf(Kivra::Blueprint::ConstantType::FreePlayFactoryProductFinishNowLevel)) {
    return true;
  }
  auto queue = DataManager::Instance().FactoryProducts.Find(factory.FactoryID);
  // One product in the queue that the player can pay for is enough. Products without a finish time
  // are passed over, and a factory without a queue gives false.
  return queue && std::ranges::any_of(queue->Products, [&](const auto& product) {
           return product->FinishAt() > engine::DateTime() &&
                  DataHelper::CalcCrystalOnSkipFactoryProduct(product->FinishAt()) <= me.Money->Crystal();
         });
}

}  // namespace

FactoryLesson::FactoryLesson() : Lesson(LessonPlaces::kPupil) {}
engine::Routine FactoryLesson::Prepare() { return MeetOutdoors(NpcRefID_Wiz, LessonPlaces::kTeacher); }

bool FactoryLesson::IsUnwrapped(const Factory& factory) {
  return factory->Data->FactoryState == Kivra::FactoryState::Normal;
}

FactoryLesson::Factory FactoryLesson::FindFactory(std::int32_t factoryRef) {
  Factory found = FactoryManager::Instance().FindByRefID(factoryRef);
  // A factory in some other state, such as one still under construction, is treated as if there
  // were none.
  return found && (IsUnwrapped(found) || found->Data->IsWaitForBuildComplete()) ? found : nullptr;
}

engine::SceneObject* FactoryLesson::ObjectOf(const Factory& factory) {
  return factory->Object ? factory->Object->object : nullptr;
}

bool FactoryLesson::HasFinished(const Factory& factory) { return factory->Data->HasCompleteProduct(); }

bool FactoryLesson::CanPassPhase1(const Factory& factory) {
  // An open request counts as success here. Begin must therefore test the lock by itself before it
  // relies on this.
  return HasFinished(factory) || factory->Data->IsProcessing() || factory->Data->IsLocked();
}

bool FactoryLesson::HasMaterials(std::int32_t recipeRef) {
  auto recipe = Designs().FactoryRecipe->Item(recipeRef);
  if (!recipe) return false;
  // Counts both the barn and the silo.
  auto isHeld = [](const auto& material) {
    // A recipe may use fewer than three materials, and an empty place counts as held.
    return !material || Me().GetStuffCount(material->ItemRef()) >= material->Count();
  };
  std::vector materials{recipe->Material1(), recipe->Material2(), recipe->Material3()};
  return std::ranges::all_of(materials, isHeld) && LeavesSeeds(materials);
}

bool FactoryLesson::HasSomethingToDo(const Factory& factory, std::int32_t recipeRef) {
  return CanPassPhase1(factory) || HasMaterials(recipeRef);
}

// Works in two stages: a wrapped factory is opened first, then the player is shown how to drag the
// recipe into the first slot. The step ends when something is being made, or when the materials or
// the factory's object are gone.
engine::Routine FactoryLesson::Begin(Factory factory, std::int32_t recipeRef) {
  if (!IsUnwrapped(factory)) {
    auto find = [factory] { return factory->GetSceneObject(); };
    // Being unwrapped is not enough, since the second stage needs the object to look at and point
    // to.
    co_yield LeadTo(find, [=] { return !find() || (IsUnwrapped(factory) && ObjectOf(factory)); });
  }
  if (SceneObject* object = ObjectOf(factory)) Camera().SetLookAtTarget(object);
  // Runs however the routine ends, so that no mark or touch limit outlives the step.
  Undo unmark([] {
    SceneHelper::HideFactoryTutorialTarget();
    UIManager::Instance().ClearExclusiveTouchTarget();
  });
  auto findRecipe = [recipeRef] {
    FactoryWidget* screen = FactoryWidget::Find();
    return screen ? screen->GetButton(recipeRef) : nullptr;
  };
  // Looks the slot up afresh on each call, because the screen may have been closed and opened
  // again in between.
  auto findSlot = [] {
    FactoryWidget* screen = FactoryWidget::Find();
    return std::vector{engine::Ref<SceneObject>(screen ? screen->GetSlot(0) : nullptr)};
  };
  std::function<void()> guide = [&] {
    if (factory->Data->IsLocked()) return StopAnim();  // the servers may still refuse
    if (IsShown(FactoryWidget::kID)) {
      // No animation yet means that the screen has just opened, so the mark on the factory in the
      // town has to go first.
      if (!HasAnim()) SceneHelper::HideFactoryTutorialTarget();
      UIManager::Instance().ClearExclusiveTouchTarget();
      return Demonstrate({.Screen = std::string(FactoryWidget::kID), .Button = findRecipe, .Goals = findSlot});
    }
    // From here on the screen is closed. The drag animation belongs to it and is stopped before
    // the factory is marked again.
    if (HasAnim()) StopAnim();
    CloseMenusBefore(ObjectOf(factory));
    // Marks the factory only if it is not marked already, since the guide runs again and again.
    if (FindPointedAt() != ObjectOf(factory)) SceneHelper::ShowFactoryTutorialTarget(*factory);
    UIManager::Instance().SetExclusiveTouchTarget(ObjectOf(factory));
  };
  Condition isOver = [=] {
    // The lock is tested before the rest. After a drop the factory is locked and the step goes on;
    // if the servers accept, the work is processing and the step ends; if they refuse, the lock
    // goes and the player is guided again while the materials last.
    return !ObjectOf(factory) || (!factory->Data->IsLocked() && (CanPassPhase1(factory) || !HasMaterials(recipeRef)));
  };
  co_yield Guide(guide, isOver);
  StopAnim();
  co_yield BackToTown();
}

engine::Routine FactoryLesson::GuideOnScreen(Factory factory, std::function<SceneObject*(FactoryWidget&)> findPart,
                                             Condition isOver) {
  if (SceneObject* object = ObjectOf(factory)) Camera().SetLookAtTarget(object);
  co_yield engine::WaitForSeconds(1);
  std::function<void()> guide = [&] {
    FactoryWidget* screen = FactoryWidget::Find();
    if (screen && screen->IsExpanded()) {
      if (SceneObject* part = findPart(*screen)) Gate(*part);
    } else if (!IsShown(FactoryWidget::kID) && UIManager::Instance().IsBasicState()) {
      FactoryWidget::Open(factory->ID().No());
    }
  };
  co_yield Guide(guide, isOver);
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
}

engine::Routine FactoryLesson::Hurry(Factory factory, std::string tag) {
  Condition isOver = [factory] {
    if (HasFinished(factory) || !ObjectOf(factory)) return true;
    // Once unlocked, the step goes on only while there is work under way that the player can pay
    // to finish. Spending the crystals elsewhere ends it too.
    return !factory->Data->IsLocked() && !(factory->Data->IsProcessing() && CanHurry(*factory->Data));
  };
  // Tested before the talk, so the wizard does not explain a button that the player cannot use.
  if (isOver()) co_return;
  co_yield Talk(Take(NpcRefID_Wiz), tag, false);
  co_yield engine::WaitForSeconds(1.5f);
  co_yield GuideOnScreen(factory, [](FactoryWidget& screen) { return screen.bottomView->At("Crystal"); }, isOver);
}

engine::Routine FactoryLesson::Collect(Factory factory) {
  Condition isOver = [factory] {
    if (!ObjectOf(factory)) return true;
    if (factory->Data->IsLocked()) return false;  // if the servers refuse, the product comes back
    if (!HasFinished(factory)) return true;
    // Only the first finished product is measured. If its recipe yields 3, there must be room for
    // 3; without a recipe, room for 1 is enough.
    std::int32_t product = factory->Data->GetCompleteProductList().front()->ItemRef();
    auto recipe = Designs().FactoryRecipe->Item(product);
    return !Me().Stuff->CanInsertToStorage(recipe ? recipe->Quantity() : 1);
  };
  auto findProduct = [](FactoryWidget& screen) -> SceneObject* {
    const auto& finished = screen.completeGrid->object->Children();
    // The grid may be empty for a moment, and null makes the guide point at nothing until it
    // fills.
    return finished.empty() ? nullptr : finished.front();
  };
  if (!isOver()) co_yield GuideOnScreen(factory, findProduct, isOver);
  co_yield BackToTown();
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
}
