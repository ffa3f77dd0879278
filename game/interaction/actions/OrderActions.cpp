/*
 * Handles a tap on the two places where orders are dealt with. Each handler runs a level check
 * that ends the tap when it returns true, then plays the touch effect and opens a view. The board
 * also depends on whose town it stands in and on the state of the current order.
 */
#include "game/interaction/actions/OrderActions.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/services/adverts/RewardAds.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/ui/screens/orders/OrderAdvertWidget.h"
#include "game/world/props/OrderBoard.h"
#include "schema/design/Level.h"

void DeliveryPotActionShipStuff::Touch(engine::SceneObject* target) {
  constexpr auto kPermit = Kivra::Blueprint::PermitActionType::BoatOrder;
  if (ActionHelper::LockBelowLevel(kPermit, target, target, "FieldProp_DeliveryPot")) return;
  ActionHelper::PlayTouchVFX(target);
  OpenView(DragonBoatWidget::kID);
}

void OrderBoardActionSelect::Touch(engine::SceneObject* target) {
  if (!IsInMyTown()) return ActionHelper::PlayTouchVFX(target);
  constexpr auto kPermit = Kivra::Blueprint::PermitActionType::BoardOrder;
  OrderBoard* prop = OrderBoard::Find();
  if (ActionHelper::RefuseBelowLevel(kPermit, target, prop ? prop->object : target, "FieldProp_OrderBoard")) return;

  BeginnerGuide::OnClickBoardOrder();
  ActionHelper::PlayTouchVFX(target);
  const BoardOrderData& board = *Me().BoardOrder;
  // The list opens if any one of these holds, for example when there is no delivered order. The
  // branches below are thus reached only with a delivered order on an idle, unlocked board.
  if (!board.GetDeliveredOrder() || !board.IsIdle() || board.IsLocked()) {
    OpenView(BoardOrderWidget::kID);
  } else if (RewardAds::Find()->IsReadyInterAd()) {
    OpenView(OrderAdvertWidget::kID);
  } else {
    RewardAds::CollectDeliveredOrder(0);
  }
}
