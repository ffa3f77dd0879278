/*
 * Draws the level, the gauge of experience and the prosperity. Update() compares what is shown
 * with the player's data and lets UpdateExp() move the gauge one step per frame while they differ;
 * ForceUpdate(), which Show() calls, sets level and gauge at once. Awake() has to come first,
 * because it fetches the labels and the gauge.
 */
#include "game/ui/screens/hud/parts/MainHUDStats.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FriendListData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/hud/HUDSupport.h"

#include <algorithm>

static const engine::Declares<MainHUDStats> declaredMainHUDStats("MainHUDStats");

void MainHUDStats::Awake() {
  SceneObject* gauge = GetExpTarget()->Parent();
  uiLevel = GetExpTarget()->At<engine::Label>("Value");
  uiExpSlider = gauge->GetComponent<engine::ProgressBar>();
  uiExpRate = gauge->At<engine::Label>("Rate");
  uiProRate = GetProsperityPointTarget()->At<engine::Label>("Rate");
}

void MainHUDStats::OnEnable() {
  if (auto& friends = DataManager::Instance().Friend) friends->SetFriendInteriorPoint();
}

void MainHUDStats::Update() {
  if (!HUDSupport::HasData() || HUDSupport::IsInNpcTown()) return;
  const MyAvatarData& me = Me();
  // A hidden gauge stands still, and Show() brings it up to date without an animation.
  if (GetExpTarget()->IsActiveSelf() && (currentLevel != me.FXLevel || currentExp != me.Stat->FxExp)) {
    UpdateExp(me.FXLevel, me.Stat->FxExp, me.Stat->FxMaxExp, true);
  }
  UpdateProsperityPoint();
}

void MainHUDStats::Show(bool exp, bool fieldPoint, bool interiorPoint) {
  GetExpTarget()->SetActive(exp);
  GetProsperityPointTarget()->SetActive(fieldPoint || interiorPoint);
  ResetFX();
  ForceUpdate();
}

void MainHUDStats::Hide() {
  GetExpTarget()->SetActive(false);
  GetProsperityPointTarget()->SetActive(false);
}

void MainHUDStats::ForceUpdate() {
  const MyAvatarData& me = Me();
  UpdateExp(me.FXLevel, me.Stat->FxExp, me.Stat->FxMaxExp, false);
}

void MainHUDStats::UpdateExp(std::int32_t targetLevel, std::int32_t targetExp, std::int32_t maxExp, bool progress) {
  // The speed follows the distance to the maximum, not to the target, and is at least 200 points
  // per second. At 500 of 1500 with a frame of 0.02 s, the step is 1000 / 10 * 0.02 * 200 = 400.
  double step = std::max((currentMaxExp - currentExp) / 10, 1.0) * engine::Clock::DeltaTime() * 200;
  if (!progress) {
    currentLevel = targetLevel;
    currentExp = targetExp;
    currentMaxExp = maxExp;
  } else if (currentLevel >= targetLevel) {
    // std::min() stops at the target, and takes a lower target at once.
    currentExp = std::min<double>(currentExp + step, targetExp);
  } else if (currentExp == currentMaxExp) {
    // The exact comparison works because std::min() below ends on currentMaxExp itself. Several
    // levels need just one filling: from 3 to 5, the gauge fills once and then shows level 5 at 0.
    currentLevel = targetLevel;
    currentExp = 0;
    currentMaxExp = maxExp;
  } else {
    currentExp = std::min<double>(currentExp + step, currentMaxExp);
  }
  uiLevel->text = std::to_string(currentLevel);
  // A maximum of 0 shows an empty gauge and avoids a division by 0.
  uiExpSlider->SetValue(currentMaxExp > 0 ? static_cast<float>(std::min(currentExp / currentMaxExp, 1.0)) : 0);
  uiExpRate->text = ToNumberString(currentExp) + "/" + ToNumberString(currentMaxExp);
}

void MainHUDStats::UpdateProsperityPoint() {
  std::int32_t prosperity = Me().Prosperity;
  // The initial -1 lets a prosperity of 0 be written too. While the display is hidden the new
  // value is not stored, so it is drawn once the display is visible.
  if (prosperity == currentProsperityPoint || !uiProRate->object->Parent()->IsActiveSelf()) return;
  currentProsperityPoint = prosperity;
  uiProRate->text = ToNumberString(prosperity);
}

void MainHUDStats::PlayExpFX() {
  if (GetExpTarget()->IsActive()) WidgetExtensions::PlayOnce(GetExpTarget()->At<engine::SpriteAnimation>("FX"));
}

void MainHUDStats::ResetFX() { GetExpTarget()->At("FX")->SetActive(false); }
