#include "game/ui/screens/shop/NewAllShopWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<NewAllShopWidget, PopupBaseType1> declaredNewAllShopWidget("NewAllShopWidget");

void NewAllShopWidget::SetTapPage(int, bool) { engine::Pending("NewAllShopWidget.SetTapPage"); }

void NewAllShopWidget::SetTab(Kivra::Blueprint::MultiShopType, Kivra::Blueprint::TicketShopType) {
  engine::Pending("NewAllShopWidget.SetTab");
}

engine::SceneObject* NewAllShopWidget::GetBattleTicke() const {
  engine::Pending("NewAllShopWidget.GetBattleTicke");
  return nullptr;
}
