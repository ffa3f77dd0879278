/*
 * Opens the order screens in the Village. Most are plain views; the extend and switch screens take
 * the current orders from the QuestManager.
 */
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/screens/orders/OrderPaymentWidgets.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Both extend screens are an OrderExtendWidget, and what sets them apart is the ID and whether the
// time order or the willow order is put into data.
const ScreenOpener kOrders[] = {
    {"Board Order Widget", AsView},
    {"DragonBoat Widget", AsView},
    {"Order Advert Widget", AsView},
    {"TimeOrder Supply Widget", AsView},
    {"TimeOrder Extend Widget",
     ViewWith<OrderExtendWidget>([](auto& view) { view.data = QuestManager::Instance().TimeOrderData; })},
    {"TimeOrder Switch Reward Widget", PopUpWith<TimeOrderSwitchRewardWidget>([](auto& screen) {
       screen.SetTimeOrder(QuestManager::Instance().TimeOrderData);
     })},
    {"WillowOrder Buy Widget", AsView},
    {"WillowOrder Supply Widget", AsView},
    {"WillowOrder Extend Widget",
     ViewWith<OrderExtendWidget>([](auto& view) { view.data = QuestManager::Instance().WillowOrderData; })},
};
const ScreenOpeners kOrdersScreens(OpenedIn::Village, kOrders);

}  // namespace
