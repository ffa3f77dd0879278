/*
 * Handles a touch on a plot of land in the player's own town. UpdateTarget offers the action
 * there, and Run goes through its conditions in a fixed order: the past-due check for NFT land,
 * the level, the field points and house grade, and last a pending opening. The first condition
 * that fails ends the run, and a plot that passes them all opens the SiteWidget.
 */
#include "game/data/DataManager.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/actions/SiteActions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/facility/FieldPointLockWidget.h"
#include "game/ui/screens/facility/SiteWidget.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"

#include <algorithm>

ActionState SiteActionSelect::UpdateTarget(const InputTarget& target) {
  bool isMine = target.idType() == IdentifierType::Site && DataManager::Instance().IsInMyTown();
  return Offer(target, DefaultIf(isMine));
}

void SiteActionSelect::Run() {
  DataManager& data = DataManager::Instance();
  bool isLand = data.Town->IsNftLand();
  if (isLand && WidgetManager::Instance().CheckNFLPastDue()) return;
  engine::SceneObject* target = context->target();
  auto site = context->identity() ? SiteManager::Instance().Ctrls.Find(context->identity()->ID()) : nullptr;
  if (!target || !site) return;

  const auto& design = *site->Data->SiteRef;
  if (!SiteManager::GetSiteLevelEnough(design)) return ActionHelper::PlayTouchVFX(target);

  auto house = data.GetHouse();
  // Without a house the grade is 0, so on NFT land any CastleLevLimit above 0 then blocks the
  // plot.
  int grade = house && house->HouseRef ? house->HouseRef->Grade() : 0;
  // The house grade counts just on NFT land: with a CastleLevLimit of 3, grade 2 is refused there
  // and grade 3 passes, while in other towns the grade is ignored.
  if (!SiteManager::GetSiteFieldPointEnough(design) || (isLand && grade < design.CastleLevLimit())) {
    SceneHelper::SelectVFX::Play(target);
    if (auto* lock = WidgetManager::Instance().Show<FieldPointLockWidget>(target)) {
      lock->SetLimit(design.FieldPointLimit(), StringUtil::GetUIString("FieldProp_Site"), design.CastleLevLimit());
    }
    return ActionHelper::ShakeHeadAt(target);
  }

  // A request to open this land waits for its answer, or the opening is about to be shown.
  if (site->Data->IsLocked() || std::ranges::count(TownData::NowTowOpenSite(), site->Data->SlotId))
    return UIManager::Instance().DeselectObject();
  ActionHelper::PlayTouchVFX(target);
  UIManager::Instance().ChangeToGUIView<SiteWidget>([site](SiteWidget& view) {
    view.target = site->GetSceneObject();
    view.siteData = site->Data;
  });
}
