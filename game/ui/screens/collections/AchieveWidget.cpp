/*
 * Runs the frame of the achievements screen: which tabs the player may see and which of them are
 * marked as new. OnUpdateView sets up the tabs when the view is updated, and UpdateTabNew can also
 * be called alone after a claim, as AchieveSlot does.
 */
#include "game/ui/screens/collections/AchieveWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/props/AchievementProps.h"
#include "schema/design/Level.h"

#include <string>

using Kivra::Blueprint::PermitActionType;

static const engine::Declares<AchieveWidget, PopupBaseType1> declaredAchieveWidget("AchieveWidget", [](auto& type) {
  for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &AchieveWidget::OnClickClose);
});

void AchieveWidget::Start() { SetupViewTransform(object->At("Child")); }

void AchieveWidget::OnUpdateView() {
  for (auto [tab, permit] : {std::pair{"Furniture", PermitActionType::FurnitureCollection},
                             {"Equipment", PermitActionType::ClothCollection}}) {
    // A player exactly at the permitted level keeps the tab. Below it, both the tab and its page
    // are hidden.
    if (Me().Level >= BlueprintStorage::Instance().GetActionPermitLevel(permit)) continue;
    for (std::string part : {"Tabs/", "Views/"}) viewTransform->At(part + tab)->SetActive(false);
  }
  UpdateTabNew();
  // Comes after the loop, so that hidden tabs leave no gap.
  viewTransform->At<engine::Grid>("Tabs")->Reposition();
}

void AchieveWidget::UpdateTabNew() {
  const MyAvatarData& me = Me();
  viewTransform->At("Tabs/Achieve/Off/New")->SetActive(ChallengeBuild::HasAchievements());
  viewTransform->At("Tabs/Equipment/Off/New")->SetActive(me.EnableRewardClothCollection());
  viewTransform->At("Tabs/Furniture/Off/New")->SetActive(me.EnableRewardFurnitureCollection());
}

// Rewards may have been claimed here, so the main screen has to work out its mark again.
void AchieveWidget::OnBeginShrink() { MainHUDWidget::SetDirtyNewIcon(); }
