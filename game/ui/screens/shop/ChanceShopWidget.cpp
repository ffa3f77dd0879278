#include "game/ui/screens/shop/ChanceShopWidget.h"

#include "engine/scene/Declare.h"
#include "game/core/jobs/JobHelper.h"
#include "game/ui/screens/hud/HUDSupport.h"

static const engine::Declares<ChanceShopWidget, PopupBaseType1> declaredChanceShopWidget("ChanceShopWidget");

void ChanceShopWidget::Offer(std::int32_t chanceShopRef) {
  JobHelper::PushUI(true, [chanceShopRef] {
    HUDSupport::OpenView<ChanceShopWidget>(ChanceShopWidget::kID,
                                           [chanceShopRef](auto& view) { view.chanceShopRef = chanceShopRef; });
  });
}
