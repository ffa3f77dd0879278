/*
 * Passes two kinds of news on to the screens that show them, for as long as this component lives.
 * News of a prize goes to the draw screen if there is one, and otherwise to the line notice; a
 * collected lucky bag opens its own screen.
 */
#include "game/ui/screens/draws/PrizeNews.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/events/LuckyBagNews.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/draws/GachaNewPickWidget.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/draws/LuckyBagEffectWidget.h"

static const engine::Declares<PrizeNews> declaredPrizeNews("PrizeNews");

void PrizeNews::Start() {
  DataManager::Instance()
      .gachaNewInfo
      .Subscribe([](const auto& news) {
        // LineNotiGachaWidget::ShowNews sets this value to null, and that change must not start
        // another notice.
        if (!news) return;
        auto* draw = WidgetManager::Instance().Get<GachaNewPickWidget>();
        draw ? draw->ShowLineNoti() : LineNotiGachaWidget::ShowNews();
      })
      .EndWith(this);
  LuckyBagNews::Collected.Subscribe([](const LuckyBagNews& bag) { LuckyBagEffectWidget::Open(bag.Title, bag.Set); })
      .EndWith(this);
}
