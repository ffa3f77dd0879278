/*
 * Opens the newspaper from the post box and the stall screen from the road shop. Each Touch first
 * has RefuseBelowLevel check its own permit, and a refusal ends it before the touch effect and the
 * screen.
 */
#include "game/interaction/actions/TradeActions.h"

#include "game/core/GameManager.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Level.h"

void PostBoxActionSelect::Touch(engine::SceneObject* target) {
  constexpr auto kPermit = Kivra::Blueprint::PermitActionType::RoadShopAdvertPaper;
  if (ActionHelper::RefuseBelowLevel(kPermit, target, target, "FieldProp_AdPaper")) return;
  ActionHelper::PlayTouchVFX(target);
  AdPaperWidget::Open();
}

void RoadShopActionSelect::Touch(engine::SceneObject* target) {
  constexpr auto kPermit = Kivra::Blueprint::PermitActionType::RoadShop;
  Ground* ground = GameManager::Scene->GetGround();
  // The refusal is given the stall object of the ground if there is one; otherwise the touched
  // object stands in for it.
  engine::SceneObject* stall = ground && ground->roadShop ? ground->roadShop->object : target;
  if (ActionHelper::RefuseBelowLevel(kPermit, target, stall, "FieldProp_RoadShop")) return;
  ActionHelper::PlayTouchVFX(target);
  RoadShopWidget::Open();
}
