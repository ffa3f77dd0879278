/*
 * Shows the next grade of a building and requests it when the player confirms. SetTargetInfo() has
 * to come before the view is updated, because OnUpdateView() derives the next grade from the
 * stored type and design each time. OnClickOK() looks the building up again by type and id and
 * closes the popup only if the request was sent.
 */
#include "game/ui/screens/rooms/BuildingOpenWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/rooms/BuildingGrade.h"

static const engine::Declares<BuildingOpenWidget, PopupBaseType1> declaredBuildingOpenWidget(
    "BuildingOpenWidget", [](auto& type) {
      type.Operation("OnClickOK", &BuildingOpenWidget::OnClickOK);
      type.Operation("OnClickClose", &BuildingOpenWidget::OnClickClose);
      type.Operation("OnNavigateBack", &BuildingOpenWidget::OnClickClose);
    });

void BuildingOpenWidget::Start() { SetupViewTransform(object->At("Child")); }

void BuildingOpenWidget::SetTargetInfo(std::int64_t id, std::int32_t refID, IdentifierType type) {
  buildingId = id;
  buildingRefId = refID;
  buildingType = type;
}

void BuildingOpenWidget::OnUpdateView() {
  auto next = BuildingGrade::After(buildingType, buildingRefId);
  // Without a next grade the view keeps what it showed before.
  if (!next) return;
  viewTransform->At<engine::TextureWidget>("Info/Icon")->texture = next->Icon();
  viewTransform->At<engine::Label>("Info/Name")->text = next->Name;
  // Only shops have a row for stands. Its label is written for the other types too, but stays
  // hidden.
  viewTransform->At("Info/Stand")->SetActive(buildingType == IdentifierType::Shop);
  viewTransform->At<engine::Label>("Info/Stand/Label")->text = NumberExtensions::ToNumberString(next->StandCount);
  viewTransform->At("Info/Coin")->SetActive(next->Price > 0);
  viewTransform->At<engine::Label>("Info/Coin/Qtys")->text = NumberExtensions::ToNumberString(next->Price);

  // Reaching the limit is enough: with a LevLimit of 10, level 9 is locked and level 10 is not. A
  // locked button loses its own text, because the lock with the required level is shown instead.
  bool isLocked = Me().Level < next->LevLimit;
  viewTransform->At<TButtonEnabler>("Button")->enableButton = !isLocked;
  viewTransform->At<engine::Label>("Button/Label")->text = isLocked ? "" : StringUtil::GetUIString("BTN_Construct");
  viewTransform->At("Button/LevelLock")->SetActive(isLocked);
  viewTransform->At<engine::Label>("Button/LevelLock/Label")->text = StringUtil::GetLevel(next->LevLimit);
}

// Sends no design, because the server knows the next grade of shops and the beauty shop.
void BuildingOpenWidget::OnClickOK() {
  if (!IsExpanded()) return;  // a second touch would buy the next grade as well
  // If the building is not found or is already locked, SendUpgrade() returns false and the popup
  // stays open, so the player can try again.
  if (BuildingGrade::SendUpgrade(BuildingGrade::FindBuilding(buildingType, buildingId), 0)) OnClickClose();
}

void BuildingOpenWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
