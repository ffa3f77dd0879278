/*
 * Lists the fish of the aquarium's interior data, split into sea and river. RefreshView first
 * sorts the data into the two lists, from which the tabs then take their counts and the list its
 * slots. A click on a slot reaches OnSellFish, which finds the fish by the slot's name and hands
 * it to the AquariumReleaseWidget. After a release, that widget calls RefreshView here.
 */
#include "game/ui/screens/aquarium/AquariumWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/aquarium/AquariumReleaseWidget.h"
#include "game/ui/screens/aquarium/AquariumSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"
#include "schema/wire/Fish.h"

#include <fmt/format.h>

static const engine::Declares<AquariumWidget, PopupBaseType1> declaredAquariumWidget("AquariumWidget", [](auto& type) {
  type.Field("expandView", &AquariumWidget::expandView);
  type.Field("slotPrefab", &AquariumWidget::slotPrefab);
  type.Operation("OnClickSeaTab", &AquariumWidget::OnClickSeaTab);
  type.Operation("OnClickRiverTab", &AquariumWidget::OnClickRiverTab);
  type.Operation("OnClickClose", &AquariumWidget::OnClickClose);
  type.Operation("OnNavigateBack", &AquariumWidget::OnClickClose);
});

void AquariumWidget::Start() { SetupViewTransform(object->At("Child")); }

AquariumWidget::Fishes& AquariumWidget::FishesOf(Habitat habitat) {
  // Whatever is not Sea lands in the river list, so UpdateDataSource checks for the two known
  // habitats before it calls this.
  return habitat == Habitat::Sea ? seaFishes : riverFishes;
}

void AquariumWidget::RefreshView() {
  UpdateDataSource();
  UpdateTabs();
  UpdateList();
}

void AquariumWidget::UpdateDataSource() {
  // Cleared before the early return below, so that a missing aquarium or interior leaves empty
  // lists and not old fish.
  seaFishes.clear();
  riverFishes.clear();
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  interiorData = aquarium ? aquarium->InteriorData : nullptr;
  if (!interiorData) return;
  for (const auto& fish : interiorData->FishList) {
    if (fish->Habitat() == Habitat::River || fish->Habitat() == Habitat::Sea) FishesOf(fish->Habitat()).push_back(fish);
  }
}

void AquariumWidget::UpdateTabs() {
  auto design = interiorData ? interiorData->BuildingInteriorRef : nullptr;
  for (Habitat habitat : {Habitat::Sea, Habitat::River}) {
    bool isActive = habitat == activeHabitat;
    // Without a design the capacity is 0. Five fish in a sea tank for 20 are shown as 5/20.
    int capacity = !design ? 0 : habitat == Habitat::Sea ? design->SeaFishTank() : design->RiverFishTank();
    // The tabs and the tanks are looked up by NameOf(habitat), so the objects in the layout have
    // to bear these names.
    engine::SceneObject* tab = viewTransform->At("Tabs")->At(NameOf(habitat));
    tab->At("Active")->SetActive(isActive);
    tab->At("Inactive")->SetActive(!isActive);
    tab->At<engine::Label>("Qty")->text = fmt::format("{}/{}", FishesOf(habitat).size(), capacity);
    viewTransform->At("R")->At(NameOf(habitat))->SetActive(isActive);
  }
}

void AquariumWidget::UpdateList() {
  engine::SceneObject* tank = viewTransform->At("R")->At(NameOf(activeHabitat));
  auto& grid = *tank->GetComponentInChildren<engine::Grid>(true);
  auto* scrollView = tank->GetComponent<engine::ScrollView>();
  TransformExtensions::RemoveChildren(grid.object);
  // The handler holds a Ref to the widget and checks it at the click, so a click that outlives the
  // widget does nothing.
  auto onClick = [view = engine::Ref(this)](engine::SceneObject* slot) {
    if (view) view->OnSellFish(slot);
  };
  for (const auto& fish : FishesOf(activeHabitat)) {
    // OnSellFish compares this name with std::to_string(FishNo()), so both places have to write
    // the number in the same way.
    engine::SceneObject* slot = QuestViews::AddCell(grid, *slotPrefab, std::to_string(fish->FishNo()));
    slot->GetComponent<AquariumSlot>()->UpdateSlot(*fish, scrollView, onClick);
    AquariumSlot::ShowHabitat(*slot, activeHabitat);
  }
  // The slots have to be in place before the scroll view works out its position and compares the
  // length of its content.
  grid.Reposition();
  // Keeps the place in the list, unless all fish fit into the view.
  scrollView->UpdatePosition();
  if (!scrollView->IsContentLonger()) scrollView->ResetPosition();

  viewTransform->At("NoFish")->SetActive(FishesOf(activeHabitat).empty());
  auto design = interiorData ? interiorData->BuildingInteriorRef : nullptr;
  viewTransform->At<engine::Label>("RewardDesc/Label")->text =
      StringUtil::GetUIString("Aqua_Reward_Desc", ToNumberString(design ? design->CoinLimit() : 0));
}

void AquariumWidget::OnClickSeaTab() { ChangeTab(Habitat::Sea); }

void AquariumWidget::OnClickRiverTab() { ChangeTab(Habitat::River); }

void AquariumWidget::ChangeTab(Habitat habitat) {
  // std::exchange stores the new tab and returns the old one, so a tap on the open tab ends here.
  // Otherwise the lists of the last UpdateDataSource are shown again without reading the data.
  if (std::exchange(activeHabitat, habitat) == habitat) return;
  UpdateTabs();
  UpdateList();
}

void AquariumWidget::OnSellFish(engine::SceneObject* sender) {
  if (!IsExpanded()) return;
  // Both lists are searched by number. If the fish has left them since the slot was made, nothing
  // happens.
  for (const Fishes* tank : {&riverFishes, &seaFishes}) {
    for (const auto& fish : *tank) {
      if (std::to_string(fish->FishNo()) != sender->Name()) continue;
      auto* question = expandView->GetComponent<AquariumReleaseWidget>();
      question->targetFish = fish;
      // Slots are made only for the active tab, so its habitat is also that of the fish.
      question->habitat = activeHabitat;
      // The release view may have shown another fish before. It is marked dirty once both fields
      // are set, so that it is drawn for this one.
      question->SetDirtyView();
      return question->Show();
    }
  }
}
