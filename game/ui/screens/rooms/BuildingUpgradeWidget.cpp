/*
 * Runs an upgrade in two steps. BuildingUpgradeWidget compares the current grade with the next
 * one, and its OK button passes a copy of the next grade to the BuildingUpgradeReqWidget on
 * requirementView. That second popup shows the cost, lets the player buy missing materials, and
 * sends the request through BuildingGrade::SendUpgrade(). Both keep the building's type and id
 * rather than a pointer, and the second looks the building up again on each click that needs it.
 */
#include "game/ui/screens/rooms/BuildingUpgradeWidget.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/buildings/BuildingData.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/shared/ChanceShopCounter.h"
#include "schema/design/ChanceShop.h"

static const engine::Declares<BuildingUpgradeWidget, PopupBaseType1> declaredBuildingUpgradeWidget(
    "BuildingUpgradeWidget", [](auto& type) {
      type.Field("grid", &BuildingUpgradeWidget::grid);
      type.Field("sizeView", &BuildingUpgradeWidget::sizeView);
      type.Field("standView", &BuildingUpgradeWidget::standView);
      type.Field("riverFishView", &BuildingUpgradeWidget::riverFishView);
      type.Field("seaFishView", &BuildingUpgradeWidget::seaFishView);
      type.Field("requirementView", &BuildingUpgradeWidget::requirementView);
      type.Operation("OnClickOK", &BuildingUpgradeWidget::OnClickOK);
      type.Operation("OnClickClose", &BuildingUpgradeWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BuildingUpgradeWidget::OnClickClose);
    });

static const engine::Declares<BuildingUpgradeReqWidget, PopupBaseType1> declaredBuildingUpgradeReqWidget(
    "BuildingUpgradeReqWidget", [](auto& type) {
      type.Field("materialView", &BuildingUpgradeReqWidget::materialView);
      type.Field("coinView", &BuildingUpgradeReqWidget::coinView);
      type.Field("gradeView", &BuildingUpgradeReqWidget::gradeView);
      type.Operation("OnClickOK", &BuildingUpgradeReqWidget::OnClickOK);
      type.Operation("OnClickCrystal", &BuildingUpgradeReqWidget::OnClickCrystal);
      type.Operation("OnClickClose", &BuildingUpgradeReqWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BuildingUpgradeReqWidget::OnClickClose);
      type.Operation("OnPressMaterialItem", &BuildingUpgradeReqWidget::OnPressMaterialItem);
    });

void BuildingUpgradeWidget::Start() { SetupViewTransform(object->At("Child")); }

void BuildingUpgradeWidget::SetTargetInfo(IdentifierType type, std::int64_t id, std::int32_t refID) {
  targetBuildingType = type;
  buildingId = id;
  buildingRefId = refID;
}

void BuildingUpgradeWidget::OnUpdateView() {
  // ShowRows() only switches rows on, so all of them must be off first, or rows of a building
  // shown earlier would remain.
  for (engine::SceneObject* row : grid->object->Children()) row->SetActive(false);
  auto current = BuildingGrade::Of(targetBuildingType, buildingRefId);
  auto next = BuildingGrade::After(targetBuildingType, buildingRefId);
  // At the last grade `next` is empty: the rows stay hidden and the other parts of the view are
  // not touched.
  if (!current || !next) return;
  viewTransform->At<engine::TextureWidget>("Before/Icon")->texture = current->Icon();
  viewTransform->At<engine::Label>("Before/Label")->text = current->Name;
  viewTransform->At<engine::TextureWidget>("After/Icon")->texture = next->Icon();
  viewTransform->At<engine::Label>("After/Label")->text = next->Name;
  viewTransform->At<engine::Label>("Desc")->text = next->Desc;
  ShowRows(*current, *next);
  ShowButton(*next);
  // Comes after ShowRows(), because only then is it settled which rows are visible and need a
  // place.
  grid->Reposition();
}

void BuildingUpgradeWidget::ShowRows(const BuildingGrade& current, const BuildingGrade& next) const {
  // `row` has a deduced type, which is why the calls to At need the `template` keyword.
  auto compare = [](const auto& row, const std::string& before, const std::string& after) {
    row->SetActive(true);
    row->template At<engine::Label>("Before/Label")->text = before;
    row->template At<engine::Label>("After/Label")->text = after;
  };
  if (targetBuildingType == IdentifierType::House) {
    compare(sizeView, current.Size, next.Size);
  } else if (targetBuildingType == IdentifierType::Shop) {
    compare(standView, std::to_string(current.StandCount), std::to_string(next.StandCount));
  } else if (targetBuildingType == IdentifierType::Aquarium) {
    compare(riverFishView, std::to_string(current.RiverFishTank), std::to_string(next.RiverFishTank));
    compare(seaFishView, std::to_string(current.SeaFishTank), std::to_string(next.SeaFishTank));
  } else {
    // The remaining types have no figures to compare, so the stand row appears with both values
    // blank.
    compare(standView, "", "");
  }
}

void BuildingUpgradeWidget::ShowButton(const BuildingGrade& next) const {
  bool isShop = targetBuildingType == IdentifierType::Shop;
  // The beauty shop is not locked by level here, whatever its LevLimit is.
  bool isLocked = targetBuildingType != IdentifierType::BeautyShop && Me().Level < next.LevLimit;
  engine::SceneObject* button = viewTransform->At("Button");
  button->GetComponent<TButtonEnabler>()->enableButton = !isLocked;
  button->At("LevelLock")->SetActive(isLocked);
  // A shop's lock shows the bare number, such as "12", while the other types use the text from
  // GetLevel().
  button->At<engine::Label>("LevelLock/Label")->text =
      isShop ? std::to_string(next.LevLimit) : StringUtil::GetLevel(next.LevLimit);
  button->At("Label")->SetActive(!isLocked);
  // A price of 0 means that materials are needed, so no coins are shown. A shop shows its price
  // even while it is locked; the other types show it only once the level is reached.
  button->At("Coin")->SetActive(next.Price != 0 && (isShop || !isLocked));
  button->At<engine::Label>("Coin/Qtys")->text = NumberExtensions::ToNumberString(next.Price);
}

// Keeps the button from taking a second touch for 0.8 seconds. The reference is passed by value,
// so it stays valid while the routine waits, and it is tested again afterwards because the button
// may be gone by then.
engine::Routine BuildingUpgradeWidget::Rest(engine::Ref<engine::SceneObject> button) {
  button->GetComponent<engine::Collider2D>()->SetEnabled(false);
  co_yield engine::WaitForSeconds(0.8f);
  if (button) button->GetComponent<engine::Collider2D>()->SetEnabled(true);
}

void BuildingUpgradeWidget::OnClickOK(engine::Component* button) {
  StartRoutine(Rest(button->object));
  auto current = BuildingGrade::Of(targetBuildingType, buildingRefId).value_or(BuildingGrade());
  // If there is no next grade, a default BuildingGrade with ID 0 is passed on, and
  // BuildingUpgradeReqWidget::OnClickOK() refuses it.
  auto next = BuildingGrade::After(targetBuildingType, buildingRefId).value_or(BuildingGrade());
  const auto& quest = QuestManager::Instance().MainQuestData;
  // A shop whose current design is a Dummy needs the main quest to have come far enough. With a
  // QuestLimit of 40, quest 39 brings the alert and quest 40 does not. No main quest counts as 0.
  if (targetBuildingType == IdentifierType::Shop && current.Dummy && (quest ? quest->refId : 0) < next.QuestLimit) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_NeedClearQuest");
  }
  requirementView->SetActive(true);
  auto* requirement = requirementView->GetComponent<BuildingUpgradeReqWidget>();
  // The target must be set before the popup expands, because the popup may still hold the grade of
  // another building.
  requirement->SetTargetInfo(targetBuildingType, buildingId, next, current.Name);
  requirement->Expand(nullptr);
}

void BuildingUpgradeWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

// ---- What the upgrade costs

void BuildingUpgradeReqWidget::Awake() { SetupViewTransform(object->At("Child")); }

void BuildingUpgradeReqWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

// Takes the grade and the name by value and moves them into the popup, so they do not depend on
// the caller. SetDirtyView() then asks for the view to be updated with them.
void BuildingUpgradeReqWidget::SetTargetInfo(IdentifierType type, std::int64_t id, BuildingGrade nextGrade,
                                             std::string name) {
  targetBuildingType = type;
  buildingId = id;
  next = std::move(nextGrade);
  currentName = std::move(name);
  SetDirtyView();
}

void BuildingUpgradeReqWidget::OnUpdateView() {
  // A grade costs either coins or materials, and a Price other than 0 decides for coins.
  bool takesCoins = next.Price != 0;
  coinView->SetActive(takesCoins);
  materialView->SetActive(!takesCoins);
  if (takesCoins) {
    coinView->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetItemIconTextureByName("Coin");
    coinView->At<engine::Label>("Qtys")->text = NumberExtensions::ToNumberString(next.Price);
  } else {
    next.Materials.Show(materialView.Get());
    viewTransform->At<engine::Label>("CrystalBtn/Qtys")->text =
        NumberExtensions::ToNumberString(next.Materials.Price());
  }
  // With a coin price the OK button is there even if the player has too few coins, because
  // OnClickOK() checks that. Missing materials replace it with the crystal button, so only one of
  // the two buttons is visible.
  bool isReady = takesCoins || next.Materials.IsHeld();
  viewTransform->At("Button")->SetActive(isReady);
  viewTransform->At("CrystalBtn")->SetActive(!isReady);
  gradeView->At<engine::Label>("Before")->text = currentName;
  gradeView->At<engine::Label>("After")->text = next.Name;
}

void BuildingUpgradeReqWidget::OnClickOK() {
  auto building = BuildingGrade::FindBuilding(targetBuildingType, buildingId);
  // The building is looked up anew, since it may have been locked or have disappeared while the
  // popup was open.
  if (!IsExpanded() || next.ID == 0 || !building || building->IsLocked()) return;
  UIManager& ui = UIManager::Instance();
  // A grade paid in materials has a Price of 0, so it passes this test without any coins. With a
  // price of 500 and 300 coins, the coin shop opens and no request is sent.
  if (Me().Money->Coin() < next.Price) {
    return ui.ShowCoinShopWidget(GOAction<>::New(object)->OnLive([this] { OnUpdateView(); }));
  }
  // The popups close only after the request was sent. Otherwise they stay, and the player can try
  // again.
  if (!BuildingGrade::SendUpgrade(building, next.ID)) return;
  Hide();
  ui.DeselectObject();
  ui.ChangeToBasicState();
}

// Buys what is missing and then goes on as if OK had been touched, so one touch both buys and
// upgrades. The view is updated first, because the materials are now held. OnClickOK() repeats its
// own checks, and the upgrade is not sent if one of them fails.
void BuildingUpgradeReqWidget::OnClickCrystal() {
  auto building = BuildingGrade::FindBuilding(targetBuildingType, buildingId);
  if (!IsExpanded() || !building) return;
  next.Materials.BuyShortfall(building)->OnSuccess(object, [this] {
    OnUpdateView();
    OnClickOK();
  });
}

void BuildingUpgradeReqWidget::OnPressMaterialItem(engine::Component* slot) {
  next.Materials.ShowTooltip(slot->object);
}

// The test for IsExpanded() keeps a repeated touch from being counted twice. Only closing the
// house's cost popup counts for the chance shop, and a successful house upgrade resets that
// counter.
void BuildingUpgradeReqWidget::OnClickClose() {
  if (!IsExpanded()) return;
  Shrink();
  if (targetBuildingType == IdentifierType::House)
    ChanceShopCounter::CountClosing(Kivra::Blueprint::ChanceShopAction::HouseUpgrade);
}
