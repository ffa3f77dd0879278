/*
 * Carries out touches on the town's service objects, from the roulette to the artifact mixer. Most
 * handlers check the player's level or the town, play the touch effect and open a view. Views that
 * need data get it through an initializer that fills in the screen's component. The handlers for
 * name plates, treasure boxes and the mixer look their data up first and stop if there is none.
 */
#include "game/interaction/actions/ServiceActions.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/NamePlateData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/actions/SiteActions.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/ArtifactMixerRequests.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/boxes/TreasureBoxWidget.h"
#include "game/ui/screens/collections/AchieveWidget.h"
#include "game/ui/screens/lands/LandSkillWidget.h"
#include "game/ui/screens/lands/TownNameWidget.h"
#include "game/ui/screens/masters/MasterWorkHouseWidget.h"
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"
#include "game/ui/screens/mixer/ArtifactMixerStateWidget.h"
#include "game/ui/screens/mixer/ArtifactMixerWidget.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/ui/screens/placing/TooltipOutdoorProp.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/town/NamePlateWidget.h"
#include "game/ui/screens/wheels/RouletteWidget.h"
#include "game/world/decorations/NamePlateController.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/finds/TreasureBoxController.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/props/ArtifactMixer.h"
#include "schema/design/Artifact.h"
#include "schema/design/Level.h"
#include "schema/design/Ticket.h"
#include "schema/wire/ArtifactMixer.h"
#include "schema/wire/TreasureBox.h"

using ServicePermit = Kivra::Blueprint::PermitActionType;

// The first level at which the statue opens the ranking: level 6 does, level 5 gets the effect
// alone.
static constexpr int kFameRankingFromLevel = 6;

void RouletteActionSelect::Touch(engine::SceneObject* target) {
  // A visitor gets only the touch effect, before any level check.
  if (!IsInMyTown()) return ActionHelper::PlayTouchVFX(target);
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Roulette, target, target, "FieldProp_Roulette")) return;
  ActionHelper::PlayTouchVFX(target);
  OpenView(RouletteWidget::kID);
}

void BrokenBridgeActionSelect::Touch(engine::SceneObject* target) {
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Bridge, target, target, "FieldProp_Bridge")) return;
  // The bridge has no view, so a player of sufficient level sees just the effect.
  ActionHelper::PlayTouchVFX(target);
}

void TownNameActionSelect::Touch(engine::SceneObject*) { TownNameWidget::Open(); }

void NamePlateActionSelect::Touch(engine::SceneObject* target) {
  UIManager::Instance().DeselectObject();
  // The plate is found by the instance in the identity. The old selection has already been
  // cleared, even if no plate turns up.
  auto plate = NamePlateManager::Instance().Ctrls.Find(context->identity()->ID().id);
  if (!plate) return;
  if (IsInMyTown()) {
    // The initializer captures the plate by value, so it does not depend on this method's local
    // variable.
    OpenView(NamePlateWidget::kID, GUIViewOption::Default,
             [plate](WidgetBase& screen) { screen.GetComponent<NamePlateWidget>()->ctrl = plate; });
  } else {
    // Visitors cannot open the plate's screen and get a tooltip for its artifact.
    TooltipOutdoorProp::ShowAt(plate->Data->ArtifactRef->ID(), target, IdentifierType::FieldDeco);
  }
  SceneHelper::SelectVFX::PlayOnce(target);
}

void FameStatueSelect::Touch(engine::SceneObject* target) {
  if (IsInMyTown() && Me().Level >= kFameRankingFromLevel) {
    OpenView(RankingWidget::kID, GUIViewOption::Default,
             [](WidgetBase& screen) { screen.GetComponent<RankingWidget>()->SetFameRankingMode(); });
  }
  // Reached in every case, so the statue responds even where no ranking opens.
  ActionHelper::PlayTouchVFX(target);
}

void AchievementSelect::Touch(engine::SceneObject* target) {
  BeginnerGuide::OnClickAchievement();
  ActionHelper::PlayTouchVFX(target);
  OpenView(AchieveWidget::kID);
}

void MasterWorkHouseSelect::Touch(engine::SceneObject* target) {
  WidgetManager& widgets = WidgetManager::Instance();
  // A refused touch also shows a tip, in addition to what the level check does.
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Master, target, target, "Master_WorkHouseTitle"))
    return widgets.AlertWithString(AlertMessageType::Info, StringUtil::GetUIString("Master_WorkHouseNoUnlcokTips"));
  ActionHelper::PlayTouchVFX(target);
  // The effect has already played when this check keeps the view closed.
  if (!widgets.CheckNFLPastDue()) OpenView(MasterWorkHouseWidget::kID);
}

void PackingSelect::Touch(engine::SceneObject* target) {
  if (ActionHelper::RefuseBelowLevel(ServicePermit::Packing, target, target, "Title_Packaging_Factory_01")) return;
  ActionHelper::PlayTouchVFX(target);
  OpenView(PackingWidget::kID);
  // The contract data is requested after the view has been opened, so the view cannot count on
  // having it at once.
  NetworkHelper::GetContractInfoReq();
}

void LandSkillSelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  OpenView(LandSkillWidget::kID);
}

void TreasureBoxSelect::Touch(engine::SceneObject* target) {
  const DataManager& data = DataManager::Instance();
  auto* found = data.TreasureBoxes.Find(context->identity()->refID);
  if (!found) return;
  // Copies the entry, so the code below no longer depends on the pointer into the collection.
  auto box = *found;
  const auto& today = Me().TreasureBox;
  // With a maximum of 5, a count of 4 goes on and a count of 5 is refused with the maximum in the
  // message. Without a record for the player, no limit is applied here.
  if (today && today->DailyOpenCount() >= today->MaxDailyOpenCount()) {
    std::string most = std::to_string(today->MaxDailyOpenCount());
    return WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                                     StringUtil::GetUIString("Box_Opened_02", most));
  }
  // The box in the world may have no controller; the widget opens all the same.
  if (auto controller = TreasureBoxManager::Instance().Ctrls.Find(box->InstanceID)) controller->OpenBox();
  TreasureBoxWidget::Open(box);
  ActionHelper::PlayTouchVFX(target);
}

void ArtifactMixerSelect::Touch(engine::SceneObject* target) {
  auto mixer = ArtifactMixer::FindData();
  if (!mixer) return UIManager::Instance().DeselectObject();  // only the home land has a mixer
  // The three mixer screens share this initializer, so each must carry an ArtifactMixerScreen
  // component.
  auto fill = [mixer](WidgetBase& screen) { screen.GetComponent<ArtifactMixerScreen>()->mixerData = mixer; };
  if (IsInMyTown()) {
    // While a request waits for its answer, it is not known yet which screen to open.
    if (mixer->IsLocked()) return ActionHelper::PlayTouchVFX(target);
    // A state other than Idle or Processing opens nothing and only plays the effect.
    if (mixer->State == Kivra::ArtifactMixerState::Idle)
      OpenView(ArtifactMixerWidget::kID, GUIViewOption::Default, fill);
    // While processing, CanReward chooses between the reward and the progress screen.
    if (mixer->State == Kivra::ArtifactMixerState::Processing)
      OpenView(mixer->CanReward.Value() ? ArtifactMixerRewardWidget::kID : ArtifactMixerStateWidget::kID,
               GUIViewOption::Default, fill);
  } else if (!mixer->CanHelp.Value()) {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_ArtifactMixer_Cannot_Help");
  } else if (Me().UpdateToken(Kivra::Blueprint::TokenType::ArtifiactMixerHelp) <= 0) {
    // The token count is brought up to date by the condition itself, so it is read only after
    // CanHelp has allowed the help.
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_ArtifactMixer_not_enough_token");
  } else if (mixer->TryLock()) {
    // The lock is held until the request releases it. A further touch in the meantime fails at
    // TryLock and sends nothing.
    NetworkHelper::SendArtifactMixerHelp(mixer->ArtifactMixerNo)->Unlock(mixer);
  }
  ActionHelper::PlayTouchVFX(target);
}
