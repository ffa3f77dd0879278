#include "game/jobs/trade/GachaJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/MyGacha.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shop/GachaNewPickWidget.h"
#include "schema/wire/Gacha.h"

namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes) {
  DataManager::Instance().MyAvatar->GachaList = GachaController::NewMyGachaList(changes);
  co_return;
}

engine::Routine ApplyGachaNewPickList(std::int32_t cardID, std::int32_t count, std::vector<std::int32_t> contents,
                                      std::vector<std::shared_ptr<MyGacha>> adGachaList) {
  auto fill = [=](GachaNewPickWidget& view) {
    view.cardID = cardID;
    view.count = count;
    view.contents = contents;
    view.adGachaList = adGachaList;
  };
  engine::Ref<GachaNewPickWidget> screen = WidgetManager::Instance().Get<GachaNewPickWidget>();
  if (!screen) {
    UIManager& ui = UIManager::Instance();
    ui.ChangeToBasicState();
    if (ui.HudCanOpenUI())
      ui.ChangeToGUIView<GachaNewPickWidget>(GachaNewPickWidget::kID, GUIViewOption::Default, fill);
    co_return;
  }
  co_yield engine::WaitForSeconds(0.3f);
  if (!screen) co_return;
  fill(*screen);
  screen->UpdateView();
}

engine::Routine ApplyGachaLotteryType() {
  GachaController::IsLottery = false;
  co_return;
}

engine::Routine ApplyGachaViewChange() {
  co_yield engine::WaitForSeconds(2);
  co_yield ApplyDiscount();
}

engine::Routine ApplyDiscount() {
  DataManager::Instance().MyAvatar->GachaChangedAt.Touch();
  co_return;
}

}  // namespace Jobs
