/*
 * Offers an advert in return for a multiplied order reward, and collects the normal reward if the
 * player closes the screen instead. OnUpdateView() fills in the texts from the ratio held by
 * RewardAds. Both ways out leave through ChangeToBasicState(), and going back counts as closing,
 * so it collects the normal reward too.
 */
#include "game/ui/screens/orders/OrderAdvertWidget.h"

#include "engine/scene/Declare.h"
#include "game/core/jobs/JobHelper.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Advert.h"

static const engine::Declares<OrderAdvertWidget, PopupBaseType1> declaredOrderAdvertWidget(
    "OrderAdvertWidget", [](auto& type) {
      type.Operation("OnClickPlayAd", &OrderAdvertWidget::OnClickPlayAd);
      type.Operation("OnClickClose", &OrderAdvertWidget::OnClickClose);
      type.Operation("OnNavigateBack", &OrderAdvertWidget::OnNavigateBack);
    });

void OrderAdvertWidget::Start() { SetupViewTransform(object->Find("Child")); }

void OrderAdvertWidget::OnUpdateView() {
  RewardAds* ads = RewardAds::Find();
  if (!ads || !ads->boardOrderInterAd) return;
  // The same ratio goes into the description and both reward values, so the three texts cannot
  // disagree.
  std::string times = std::to_string(ads->boardOrderInterAd->RewardRatio());
  QuestViews::Write(viewTransform.Get(), "Desc/Label", StringUtil::GetUIString("InterstitialAd_AdDesc", times));
  QuestViews::Write(viewTransform.Get(), "Reward/Coin/Value", "X" + times);
  QuestViews::Write(viewTransform.Get(), "Reward/Exp/Value", "X" + times);
}

void OrderAdvertWidget::OnClickPlayAd() {
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  // The job looks RewardAds up again instead of keeping a pointer from the time of the click.
  JobHelper::Push([] {
    if (RewardAds* ads = RewardAds::Find()) ads->PlayInterstitialAd();
  });
}

void OrderAdvertWidget::OnClickClose() {
  if (!IsExpanded()) return;
  RewardAds::CollectDeliveredOrder(0);
  UIManager::Instance().ChangeToBasicState();
}
