#include "game/interaction/actions/ServiceActions.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/NamePlateData.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/net/requests/AccountRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/town/NamePlateWidget.h"
#include "game/world/decorations/NamePlateController.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Level.h"

using ServicePermit = Kivra::Blueprint::PermitActionType;

static constexpr int kFameRankingFromLevel = 6;

void RouletteActionSelect::Touch(engine::SceneObject* target) {
  if (!IsInMyTown()) return ActionHelper::PlayTouchVFX(target);
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Roulette, target, target, "FieldProp_Roulette")) return;
  ActionHelper::PlayTouchVFX(target);
  OpenView("Roulette/RouletteWidget");
}

void TownNameActionSelect::Touch(engine::SceneObject*) { OpenView("TownName Widget"); }

void NamePlateActionSelect::Touch(engine::SceneObject* target) {
  UIManager::Instance().DeselectObject();
  auto plate = NamePlateManager::Instance().Ctrls.Find(context->identity()->ID().id);
  if (!plate) return;
  if (IsInMyTown()) {
    OpenView("NamePlate Widget", GUIViewOption::Default,
             [plate](WidgetBase& screen) { screen.GetComponent<NamePlateWidget>()->ctrl = plate; });
  } else {
    ShowPropTooltip(plate->Data->ArtifactRef->ID(), target, IdentifierType::FieldDeco);
  }
  SceneHelper::SelectVFX::PlayOnce(target);
}

void FameStatueSelect::Touch(engine::SceneObject* target) {
  if (IsInMyTown() && DataManager::Instance().MyAvatar->Level >= kFameRankingFromLevel) {
    OpenView("Ranking Widget", GUIViewOption::Default,
             [](WidgetBase& screen) { screen.GetComponent<RankingWidget>()->SetFameRankingMode(); });
  }
  ActionHelper::PlayTouchVFX(target);
}

void AchievementSelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  OpenView("Achieve Widget");
}

void MasterWorkHouseSelect::Touch(engine::SceneObject* target) {
  WidgetManager& widgets = WidgetManager::Instance();
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Master, target, target, "Master_WorkHouseTitle"))
    return widgets.AlertWithString(AlertMessageType::Info, StringUtil::GetUIString("Master_WorkHouseNoUnlcokTips"));
  ActionHelper::PlayTouchVFX(target);
  if (!widgets.CheckNFLPastDue()) OpenView("Master/MasterWorkHouseWidget");
}

void PackingSelect::Touch(engine::SceneObject* target) {
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Packing, target, target, "Title_Packaging_Factory_01")) return;
  ActionHelper::PlayTouchVFX(target);
  if (OpenView("Packing Widget")) NetworkHelper::GetContractInfoReq();
}
